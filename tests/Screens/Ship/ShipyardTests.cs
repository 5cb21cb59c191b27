using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

public sealed class ShipyardTests : IDisposable
{
    private readonly HomeGame game = new();

    public void Dispose() => game.Dispose();

    private static QVMainShip Ship => ShipManager.Instance.PlayerShip!;

    [Fact]
    public void The_next_ship_can_be_ordered_and_rushed_and_then_arrives()
    {
        game.Give("mineral:3000|vorazir:50");
        var yard = Open();
        Assert.Equal("Lv.2 Heron", yard.nameText.Text);
        var (minerals, balance) = (Ship.TotalMinerals, UserManager.Vorazir);
        game.Hand.Click(yard.buyButton.Object);
        Yes();
        game.Game.Until(static () => Ship.UpgradeShipDesignId == 2);
        Assert.Equal(minerals - 2000, Ship.TotalMinerals);
        game.Game.Until(() => !yard.IsAlive());

        // From afar its time is shown below the hull, near by among the notices.
        var bar = World.Current.Find<ShipUpgradeTimer>()!;
        foreach (var scale in (float[])[1.5f, 1])
        {
            game.Home.EnvelopCanvasOverShip(scale, 0.1f);
            game.Game.Frames(90);
            Assert.Equal((scale > 1, scale == 1), (bar.plate.Active, game.Hud.shipUpgradePanel.Active));
        }

        // The bar of a chosen room would cover it.
        game.Hud.selectedObject = game.Room(RoomType.Bridge).Object;
        game.Hud.LookAtShipUpgrade();
        Assert.Null(game.Hud.selectedObject);

        game.Game.Frames(60);
        // The ship is higher up, and its price is above the tabs.
        Assert.InRange(game.Seen(bar.priceButton).Y, 60, 700);
        game.Click(game.Seen(bar.priceButton));
        var question = World.Current.Find<OptionPanel>()!;
        Assert.Contains("Speed up the ship upgrade by", question.content.Text);
        game.Click(question.okButton.Object);
        game.Game.Until(static () => ShipManager.Instance.PlayerShip?.ShipDesignId == 2);
        game.Game.Until(static () => World.Current.Find<NewShipNotification>() is { nameText.Text: "Heron" });
        // Stored boost has paid.
        var cap = SettingsManager.Instance.settings.BoostGaugeMobile;
        Assert.Equal(balance, UserManager.Vorazir);
        Assert.True(UserManager.Instance.user.BoostSecondsAt(SharedManager.CurrentTime(), cap) < cap);
        Assert.DoesNotContain(Ship.QVMainRooms, static room => room.RoomStatus == RoomStatus.Inventory);
    }

    /// <summary>The player hears it before paying for plans.</summary>
    [Theory]
    [InlineData(1, "Available at ship level 3")]
    [InlineData(3, null)]
    [InlineData(5, "These plans fit smaller ships only.")]
    public void Plans_say_which_ships_they_dont_fit(int shipDesignId, string? obstacle)
    {
        const int Magpie = 392;
        Ship.ShipDesignId = shipDesignId;
        Assert.Equal(obstacle, ItemWarning.Of(Designs.Find<ItemDesign>(Magpie)));
        game.SkipComparison();
    }

    [Theory]
    [InlineData(2, true)]
    [InlineData(3, false)]
    public void A_player_who_orders_a_large_ship_needs_no_more_lessons(int shipDesignId, bool goesOn)
    {
        game.BeginLessons();
        game.Server.Trouble = static path =>
            path.EndsWith("/UpgradeShip", StringComparison.Ordinal) ? new Trouble(Instead: "<UpgradeShip />") : null;
        game.SkipComparison();
        Ship.ShipDesignId = shipDesignId;
        TutorialManager.CurrentStep = TutorialStep.ExpGoodLuck;
        TutorialManager.LaunchTutorial();
        Assert.True(TutorialManager.tutorialing);
        game.Home.ships.PurchaseShip(Designs.Find<ShipDesign>(shipDesignId + 1)!, null);
        game.Settle();
        Assert.Equal((goesOn, goesOn),
            (TutorialManager.tutorialing, TutorialManager.CurrentStep < TutorialStep.EndPhase));
    }

    [Fact]
    public void The_next_ship_arrives_while_the_player_is_on_the_map()
    {
        game.Give("mineral:3000");
        game.Hand.Click(Open().buyButton.Object);
        Yes();
        game.Game.Until(static () => Ship.UpgradeShipDesignId == 2);
        game.Settle();
        game.Click("Galaxy");
        game.Game.Until(static () => GalaxySceneView.Instance.OrNull() is { IsCurrent: true });
        game.Game.Frames(200);

        // A player who is looking at an opponent isn't torn away.
        GalaxySceneView.Instance!.StartPvPMatch();
        game.Game.Until(static () =>
            GalaxySceneView.Instance!.inspectUI.matchmakingStartBattleButton is { IsRunning: true, IsUsable: true });
        var begun = Ship.UpgradeStartDate;
        Ship.UpgradeStartDate = begun.AddDays(-1);
        game.Game.Frames(150);
        Assert.True(GalaxySceneView.Instance.OrNull()?.matches.IsUnderWay);
        Ship.UpgradeStartDate = begun;
        GalaxySceneView.Instance!.ExitInspect();

        game.Pass(TimeSpan.FromMinutes(10));
        game.Game.Until(static () => ShipManager.Instance.PlayerShip?.ShipDesignId == 2);
        game.ArriveAtHome();
    }

    [Fact]
    public void What_is_missing_is_offered_and_a_refusal_costs_nothing()
    {
        var yard = Open();
        var minerals = Ship.TotalMinerals;
        game.Hand.Click(yard.buyButton.Object);
        Yes();
        // The offer to buy the rest for premium currency.
        Assert.True(World.Current.Find<OptionPanel>()!.IsOpen());
        game.Click("No");
        Assert.True(yard.IsAlive());
        Assert.Equal((minerals, 0), (Ship.TotalMinerals, Ship.UpgradeShipDesignId));

        // A click on the price explains its currency.
        game.Click(World.Current.Find<CostButtonUI>()!.text.Object);
        Assert.Equal("Minerals", World.Current.Find<BPItemInfoPanel>()?.titleText.Text);
    }

    private ShipShopMenuPanel Open()
    {
        game.Hud.OpenPanel("ShopShipMenuPanel");
        game.Game.Frames(60);
        return MenuPanelController.GetVisibleMenuPanel()!.Get<ShipShopMenuPanel>()!;
    }

    private void Yes()
    {
        game.Click("Yes");
    }
}
