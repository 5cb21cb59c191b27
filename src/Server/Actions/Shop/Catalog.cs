using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>The offer of the day: a few pieces for all players together.</summary>
internal static class Catalog
{
    /// <summary>The stock that is left of a day's offer.</summary>
    internal sealed class CatalogStock : QVObject
    {
        public int CatalogStockId { get; set; }
        public int Left { get; set; }

        /// <summary>The time at which the last piece was sold.</summary>
        public DateTime SoldOutDate { get; set; }
    }

    /// <summary>The day's news, with the pieces that are really left of its offer.</summary>
    public static LiveOps Today(Ask ask)
    {
        var today = ask.World.Designs.Today(ask.Now);
        if (today.LimitedCatalogType != SaleType.None) today.LimitedCatalogQuantity = StockOf(ask, today).Left;
        return today;
    }

    [Action("/UserService/PurchaseCatalog2")]
    public static Reply Purchase(Ask ask)
    {
        ask.CheckByLogin();
        var today = Today(ask);
        if (today.LimitedCatalogType == SaleType.None || ask.Int("argument") != today.LimitedCatalogArgument)
            throw new Refusal("This isn't on offer today.");
        if (today.LimitedCatalogQuantity < 1) throw new Refusal("This offer is sold out.");
        if (ask.Player.LastCatalogPurchaseDate >= today.LimitedCatalogExpiryDate)
            throw new Refusal("You have already bought this today.");
        if (today.IsCatalogLimitReached) throw new Refusal(QVResourceGroup.ItemLimitObstacle);
        if (ask.Bool("allowConversion")) ask.BuyMissing(today.LimitedCatalogPrice);
        ask.Pay([today.LimitedCatalogPrice]);

        var stock = StockOf(ask, today);
        // New accounts cost nothing, so what they buy leaves the others their pieces.
        if (Market.IsTrusted(ask, ask.Player)) stock.Left--;
        if (stock.Left == 0) stock.SoldOutDate = ask.Now;
        ask.World.Save(World.Shared, stock);
        // The game compares this date with the offer's end, to know that the offer was bought.
        ask.Player.LastCatalogPurchaseDate = today.LimitedCatalogExpiryDate;
        ask.Save(ask.Player);
        Messages.Letter(ask, ask.PlayerId, "Your purchase of today's offer.", GoodsOf(today));
        ask.Push(ChannelNames.Catalog, new QVMessage
        {
            MessageType = MessageType.Catalog, ActivityArgument = $"{stock.Left}", MessageDate = ask.Now
        });
        return new Reply { ask.Player };
    }

    private static string GoodsOf(LiveOps today) => today.LimitedCatalogType switch
    {
        SaleType.Character => $"character:{today.LimitedCatalogArgument}",
        SaleType.Room => $"room:{today.LimitedCatalogArgument}",
        SaleType.Item => $"item:{today.LimitedCatalogArgument}x1",
        _ => throw new InvalidOperationException($"{today.LimitedCatalogType} can't be the offer of the day."),
    };

    /// <summary>Today's stock. Once sold out, it is refilled on the next full hour.</summary>
    private static CatalogStock StockOf(Ask ask, LiveOps today)
    {
        var day = (int)(ask.Now.Date - DateTime.UnixEpoch).TotalDays;
        var stock = ask.World.Find<CatalogStock>(World.Shared, day)
            ?? new CatalogStock { CatalogStockId = day, Left = today.LimitedCatalogQuantity };
        if (stock.Left < 1 && ask.Now >= stock.SoldOutDate.Date.AddHours(stock.SoldOutDate.Hour + 1))
            stock.Left = today.LimitedCatalogRestockQuantity;
        return stock;
    }
}
