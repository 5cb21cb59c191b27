namespace Quorvane.Game;

/// <summary>What the player sells and buys on the market. Offers arrive as messages.</summary>
public sealed class MarketManager : SingletonManager<MarketManager>
{
    /// <summary>By item design.</summary>
    private readonly Dictionary<int, List<QVSale>> saleDict = [];

    /// <summary>The sale that is being bought; 0 for none. There is one at a time.</summary>
    public int PendingSaleId { get; private set; }

    /// <param name="currencyValue">For all pieces together.</param>
    public void SellItem(int itemId, int quantity, CurrencyType currencyType, int currencyValue,
        Action<QVServerMessage?>? endAction) =>
            Call("/MarketService/SellItem3").With("itemId", itemId).With("quantity", quantity)
                .With("currencyType", currencyType).With("currencyValue", currencyValue)
                .Checked(ServerCall.LoginToken, itemId, quantity, currencyType, currencyValue, ServerCall.Time,
                    Configuration.ChecksumKey).Token()
                .Then(() => ShipManager.Instance.PlayerShip?.GetItemByItemId(itemId)?.Quantity -= quantity)
                .Send(endAction);

    /// <param name="price">Is taken off the shown balance as the call is made.</param>
    /// <param name="allowConversion">Whether what is missing is bought with Vorazir.</param>
    public void PurchaseItem(int saleId, QVResourceGroup price, Action<QVServerMessage?>? endAction,
        bool allowConversion = false)
    {
        PendingSaleId = saleId;
        // The sale is released even if the panel that asked is gone.
        // Otherwise nothing else could be bought before the next login.
        Call("/MarketService/Purchase4").With("saleId", saleId)
            .Checked(ServerCall.LoginToken, saleId, ServerCall.Time, Configuration.ChecksumKey)
            .Converts("allowConversion", allowConversion).Token().Costs(price).Then(End).Failed(_ => End())
            .Send(endAction);

        void End() => PendingSaleId = 0;
    }

    public void ListSaleItemsFromServer(int itemDesignId, SaleStatus saleStatus, int skip, int take,
        QVSDownloadCompletionHandler? del) =>
            // Despite its name, "to" is the maximum number of sales. The server always begins with the newest.
            Call("/MarketService/ListSalesByItemDesignId").With("itemDesignId", itemDesignId)
                .With("saleStatus", saleStatus).With("from", skip).With("to", take).ReadList<QVSale>("Sales", sales =>
                    // Sales that were known in this state may be sold or over by now, so the new list replaces them.
                    saleDict[itemDesignId] = [.. sales, .. GetSalesForItemDesign(itemDesignId).Where(known =>
                            known.SaleStatus != saleStatus && !sales.Exists(sale => sale.SaleId == known.SaleId))])
                        .Send(del);

    /// <summary>All sales of an item that are known, whatever their status.</summary>
    public List<QVSale> GetSalesForItemDesign(int itemDesignId) =>
        saleDict.TryGetValue(itemDesignId, out var sales) ? sales : [];

    public override void ClearData()
    {
        saleDict.Clear();
        PendingSaleId = 0;
    }
}
