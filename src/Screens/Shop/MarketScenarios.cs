/*
 * Stages the market tab and the sell panel with made-up data. For the market, Prepare puts the
 * completed research and the offers in place, and Change then dresses the panel. The filter and
 * search scenarios inherit those offers and replace only Change, so the fleet names of the base
 * aren't set there. The two selling scenarios assign the static SellItemMenuPanel.itemForSale
 * before they open the panel, because the panel doesn't show itself without an item.
 */
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Offers of others, and one of the player's own.</summary>
public class MarketOpen() : ChatOpen(ChatMenuTab.Market)
{
    /// <summary>The player's own offers come without a name.</summary>
    private const string Own = "";

    protected override void Prepare()
    {
        // Only the full list yields this research. A lookup by id finds nothing, since find
        // returns null for every id.
        Designs.Current.Add<QVResearch>(find: static _ => null, all: static () =>
        [
            new QVResearch { ResearchDesignId = MarketChatTab.GateResearch, ResearchState = ResearchState.Completed }
        ]);
        Offer("Oba", "item:392x1", "mineral:3200");
        Offer("Grandma Bolt", "item:376x2", "vorazir:95");
        Offer("Pell", "item:70x2", "mineral:600");
        Offer("Moth", "item:71x1", "gas:4200");
        // This offer has to stay last, because Change leaves out exactly the last message when it
        // hands out fleets.
        Offer(Own, "item:376x2", "vorazir:40");
    }

    /// <summary>All but the last belong to fleets.</summary>
    protected override void Change(ChatMenuPanel panel)
    {
        var list = panel.tabPanels[(int)ChatMenuTab.Market].Get<MarketChatTab>()!.chatList!;
        foreach (var (at, offer) in list.Messages.SkipLast(1).Index())
        {
            offer.AllianceName = "Friends of the Court";
            // The remainder keeps badge numbers within 1 to 10, so the four offers here get badges
            // 1 to 4, and an eleventh would get badge 1 again.
            offer.AllianceSpriteId = IdOf($"fleet.badge.{at % 10 + 1}");
        }
        list.Redraw();
    }

    private void Offer(string who, string goods, string price) => Say(MessageType.Market, who, "Selling", message =>
    {
        message.ActivityType = ActivityType.MarketListed;
        message.Argument = goods;
        message.ActivityArgument = price;
        message.SaleId = message.MessageId;
        message.MessageDate = SharedManager.CurrentTime().AddMinutes(-40);
    });
}

public sealed class MarketFilters : MarketOpen
{
    protected override void Change(ChatMenuPanel panel) =>
        panel.tabPanels[(int)ChatMenuTab.Market].Get<MarketChatTab>()!.ShowFilterPanel(MarketFilterType.SubType);
}

/// <summary>What was typed stands out in the names that were found.</summary>
public sealed class MarketSearch : MarketOpen
{
    protected override void Change(ChatMenuPanel panel)
    {
        var tab = panel.tabPanels[(int)ChatMenuTab.Market].Get<MarketChatTab>()!;
        tab.ShowFilterPanel(MarketFilterType.ItemDesign);
        tab.searchField.Text = "ar";
    }
}

/// <summary>The panel to sell an item, with what it has cost recently.</summary>
public sealed class SellItem : HomeOfACaptain
{
    public override int Frames => 260;

    protected override void Play()
    {
        var ship = ShipManager.Instance.PlayerShip!;
        // First throws if the ship holds no tradable item in stock, so the captain's ship must
        // have one.
        SellItemMenuPanel.itemForSale =
            ship.QVMainItems.First(static item => item is { QuantityAvailable: > 0, ItemDesign.IsTradable: true });
        var design = SellItemMenuPanel.itemForSale.ItemDesign!;
        var panel = MenuPanelController.OpenMenuPanel(nameof(SellItemMenuPanel), Home.GetMenuPanel())!
            .Get<SellItemMenuPanel>()!;
        // Fourteen days of varied but repeatable prices: day 0 gives 30, day 5 gives 30 + 25 % 23
        // = 32, and day 8 gives 30 + 64 % 23 = 48, the highest.
        panel.saleHistoryPanel.UpdateUI([.. Enumerable.Range(0, 14).Select(day => new QVHistory
        {
            HistoryId = day, Argument = design.ItemDesignId, Value = 30 + day * day % 23
        })], design.ItemDesignId);
        panel.ToggleSaleHistoryPanel();
    }
}

/// <summary>The captain of a small ship can't ask for minerals yet, and reads which level that needs.</summary>
public sealed class SellItemForMinerals : HomeScenario
{
    protected override void Play()
    {
        SellItemMenuPanel.itemForSale =
            ItemScenario.Hold(Designs.All<ItemDesign>().First(static design => design.IsTradable).ItemDesignId,
                count: 3);
        // The currency is chosen after opening, since ShowMenu sets it back to Vorazir.
        MenuPanelController.OpenMenuPanel(nameof(SellItemMenuPanel), Home.GetMenuPanel())!.Get<SellItemMenuPanel>()!
            .SetSaleType(CurrencyType.Mineral);
    }
}
