using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

public sealed class AdvertTests
{
    /// <summary>The display's button leads to the boost, and the posters pay for it, also for who wants none that fit. What the rooms held is given out: the end compares that.</summary>
    [Fact]
    public void A_boost_is_watched_for_by_clicks()
    {
        using var game = new HomeGame();
        Preferences.Current.SetInt("ConsentAcquired", 0);
        game.Ask("/TestService/Fly?captain=Zero");
        game.Give("mineral:1|gas:1");
        MenuPanelController.CloseAllMenuPanels();
        game.Pass(TimeSpan.FromMinutes(20));
        game.Click("Boost");
        game.Settle();
        game.Click("Watch Ad");
        game.Settle();
        game.Click("No, thanks");
        game.Settle();
        game.Hand.Key(Key.Escape);
        game.Until(static () => UserManager.Instance.user.BoostEndDate > SharedManager.CurrentTime(), frame: 0.05);
        Assert.False(AdManager.IsAdShowing);
    }

    [Fact]
    public void Coins_float_by_and_are_picked_up()
    {
        using var game = new HomeGame();
        var before = UserManager.Vorazir;
        game.Until(static () => World.Current.FindAll<FloatingGift>().Exists(static gift => gift.Object.Width < 30), frame: 0.25);
        game.Game.Frames(30, 0.1);
        World.Current.FindAll<FloatingGift>().Find(static gift => gift.Object.Width < 30)!.button.Click();
        game.Settle();
        Assert.Equal(before + 1, UserManager.Vorazir);
    }

    [Fact]
    public void A_room_is_ready_sooner_for_an_advert()
    {
        using var game = new HomeGame();
        Preferences.Current.SetInt("ConsentAcquired", 1);
        game.Ask("/TestService/Fly?captain=Zero");
        game.Give("mineral:9000|gas:9000");
        MenuPanelController.CloseAllMenuPanels();
        var (entity, next) = game.Home.playerShipEntity!.roomEntities.OfType<RoomMainEntity>().SelectMany(static room => RoomUpgrades.Of(room.RoomDesign!).Select(design => (room, design)))
            .Where(static way => way.design.PlayerCost[0].quantity <= 9000).MaxBy(static way => way.design.ConstructionTime);
        game.Home.rooms.StartRoomUpgrade(entity, null, next, null, null);
        game.Settle();
        game.Home.selection.Select(entity.Object);
        game.Game.Frames(30);
        var left = entity.Room!.ConstructionTimeRemaining;
        game.Click("Watch Ad");
        game.Until(static () => !AdManager.IsAdShowing, frame: 0.05);
        game.Settle();
        Assert.InRange(left - entity.Room.ConstructionTimeRemaining, SettingsManager.Instance.settings.RewardVideoTimeReduction, SettingsManager.Instance.settings.RewardVideoTimeReduction + 60);
        game.Click("Ok");
        game.BothCountTheSame();
    }
}
