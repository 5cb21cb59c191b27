using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

/// <summary>The repair panel is in front of all menu panels, and leads to two of them.</summary>
public sealed class RepairTests : IDisposable
{
    private readonly HomeGame game = new();

    public RepairTests()
    {
        game.SkipComparison();
        Preferences.Current.SetInt("ConsentAcquired", 1);
        (Ship.Hp, Ship.UpdateDate) = (1, SharedManager.CurrentTime());
        AlertController.ShowShipRepairsPanel();
        game.Settle();
    }

    public void Dispose() => game.Dispose();

    private static QVMainShip Ship => ShipManager.Instance.PlayerShip!;
    private static ShipRepairsPanel Repairs => World.Current.Find<ShipRepairsPanel>(includeInactive: true)!;

    [Theory]
    [InlineData(true), InlineData(false)]
    public void The_advert_repairs_the_hull_only_if_it_is_watched(bool isWatched)
    {
        game.Hand.Click(Repairs.adsRepairButton.Object);
        game.Settle();
        Assert.False(Repairs.IsOpen());
        var advert = Assert.IsType<AdvertPanel>(MenuPanelController.GetVisibleMenuPanel());
        if (!isWatched) advert.Object.Destroy();
        game.Until(static () => !AdManager.IsAdShowing, 0.25);
        game.Settle();
        Assert.Equal((isWatched, !isWatched),
            (Ship.Hp > 1, AlertController.IsOptionalAlertOpen() && Repairs.OrNull()?.IsOpen() == true));
    }

    [Fact]
    public void The_hull_is_repaired_even_if_the_panel_was_closed()
    {
        game.Server.Trouble = static path => path.EndsWith("/SpeedUpShipHpFree", StringComparison.Ordinal)
            ? new Trouble(Instead: "<SpeedUpShipHpFree />", Before: TimeSpan.FromMilliseconds(200))
            : null;
        game.Hand.Click(Repairs.freeRepairButton.Object);
        game.Game.Frames(40);
        game.Hand.Key(Key.Return);
        Repairs.CloseButtonClicked();
        Assert.Equal(1, Ship.Hp);
        game.Settle();
        Assert.True(Ship.Hp > 1);
    }

    [Fact]
    public void The_repair_panel_never_opens_over_the_loading_scene()
    {
        Assert.True(Repairs.IsOpen());
        SharedManager.ForceRestart();
        game.Until(static () => Scenes.Current.ActiveName == "LoadingScene");
        Assert.Null(World.Current.Find<ShipRepairsPanel>());
    }

    [Fact]
    public void The_bank_opens_in_front()
    {
        UserManager.Vorazir = 0;
        game.Hand.Click(Repairs.vorazirRepairButton.Object);
        for (var i = 0; i < 2; i++) game.Click("Yes");
        Assert.IsType<BankMenuPanel>(MenuPanelController.GetVisibleMenuPanel());
        Assert.False(AlertController.IsAnyAlertOpen);
    }
}
