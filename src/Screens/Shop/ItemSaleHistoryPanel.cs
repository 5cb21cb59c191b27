/*
 * Draws an item's price history as a graph and, below it, a short list of its sold or still listed
 * sales. UpdateUI starts over for an item: it forgets earlier answers, draws the graph, empties
 * the list and asks the server for both kinds of sale. An answer is noted in a dictionary, and the
 * list is rebuilt from what MarketManager holds only when the answer is for the kind on show. The
 * buttons reach the same rebuild through SaleHistoryOptionPressed.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What an item has cost recently, and who sells and has sold it.</summary>
public sealed class ItemSaleHistoryPanel : Component
{
    private const int MaxRows = 3;

    public LineGraphUI lineGraph = null!;
    public Button pastButton = null!, currentButton = null!;
    public SceneObject saleListContainer = null!;
    public Template saleHistoryCell = null!;
    public EmptyList noSales = null!;

    /// <summary>The kinds of sales that were answered, some with a failure.</summary>
    private readonly Dictionary<SaleHistoryListFilter, string?> answers = [];

    private int itemDesignId;
    private SaleHistoryListFilter currentFilter = SaleHistoryListFilter.None;

    public void UpdateUI(List<QVHistory> history, int itemDesignId)
    {
        this.itemDesignId = itemDesignId;
        answers.Clear();
        var min = history.Min(static day => day.Value);
        var max = history.Max(static day => day.Value);
        // The guide gets the ends cut to whole numbers, while the points below use the exact ones.
        // Points lie between 0 and 1 on both axes: prices of 10, 15 and 20 give (0, 0), (0.5, 0.5)
        // and (1, 1).
        lineGraph.UpdateGuide((int)min, (int)max, "Last {0} days".Filled(history.Count),
            "Market Price History".Translate(), Sprites.Current.Find("icon.gem"));
        // A price that never changes is a line through the middle.
        lineGraph.GenerateGraph([.. history.Select((day, at) => new Vector2((float)at / (history.Count - 1),
            min == max ? 0.5f : (float)(day.Value - min) / (max - min)))]);
        // Comes before the requests, because their handler reads currentFilter. A choice left from
        // the previous item would otherwise decide which answer is shown first.
        SaleHistoryOptionPressed(SaleHistoryListFilter.None);
        Load(SaleHistoryListFilter.Past);
        LoadCurrent();
    }

    /// <summary>Loads the current offers, and again after the player has added one.</summary>
    public void LoadCurrent() => Load(SaleHistoryListFilter.Current);

    public void SaleHistoryOptionPressed(SaleHistoryListFilter filter)
    {
        currentFilter = filter;
        // Either button works only while the other kind is shown. Under None both are disabled,
        // until the answer for past sales selects that kind.
        pastButton.Interactable = filter == SaleHistoryListFilter.Current;
        currentButton.Interactable = filter == SaleHistoryListFilter.Past;
        pastButton.IsSelected = filter == SaleHistoryListFilter.Past;
        currentButton.IsSelected = filter == SaleHistoryListFilter.Current;
        saleListContainer.DestroyChildren();
        // MarketManager may hold sales of both kinds for the item, so they are narrowed by status
        // and cut to MaxRows here as well.
        var sales = filter == SaleHistoryListFilter.None
            ? []
            : MarketManager.Instance.GetSalesForItemDesign(itemDesignId)
                .Where(sale => sale.SaleStatus == StatusOf(filter)).Take(MaxRows).ToList();
        foreach (var sale in sales) saleHistoryCell.Make<SaleHistoryCell>(saleListContainer).UpdateUI(sale);
        noSales.Object.Active = sales.Count == 0;
        // A missing key means not answered yet, a null value means success, and a text is the
        // failure to show.
        noSales.Tell(answers.TryGetValue(filter, out var failure), failure, "No Listings".Translate());
    }

    /// <summary>
    /// None would count as Listed here, so callers settle that case before they ask.
    /// </summary>
    private static SaleStatus StatusOf(SaleHistoryListFilter filter) =>
        filter == SaleHistoryListFilter.Past ? SaleStatus.Sold : SaleStatus.Listed;

    private void Load(SaleHistoryListFilter filter) =>
        MarketManager.Instance.ListSaleItemsFromServer(itemDesignId, StatusOf(filter), skip: 0, MaxRows,
            new QVSDownloadCompletionHandler(Object, (message, success, _, _) =>
            {
                // Past sales are shown first, unless the player has chosen.
                var shown = currentFilter == SaleHistoryListFilter.None ? SaleHistoryListFilter.Past : currentFilter;
                answers[filter] = success ? null : message;
                // If the current offers answer first while nothing is chosen, shown is Past and
                // the answer is only noted. The list appears once the past sales have answered,
                // even if they failed.
                if (filter == shown) SaleHistoryOptionPressed(filter);
            }));
}

public enum SaleHistoryListFilter { None = -1, Past = 0, Current = 1 }

/// <summary>One sale of an item.</summary>
public sealed class SaleHistoryCell : Component
{
    public Label titleText = null!, amountText = null!;
    public Slot currencyIconImage = null!;

    public void UpdateUI(QVSale sale)
    {
        // Only a completed sale names a buyer; any other status gets the wording of an open offer.
        titleText.Text = sale.SaleStatus == SaleStatus.Sold
            ? "{0} sold {1} to {2}".Filled(Markup.Plain(sale.SellerShipName), sale.Quantity,
                Markup.Plain(sale.BuyerShipName))
            : "{0} is selling {1} on market".Filled(Markup.Plain(sale.SellerShipName), sale.Quantity);
        amountText.Text = sale.CurrencyValue.ToFormattedString(roundUp: true);
        currencyIconImage.Show(new QVResourceGroup(sale.CurrencyType, sale.CurrencyValue).GetSpriteForReward(),
            Color.Of(74, 106, 148));
    }
}
