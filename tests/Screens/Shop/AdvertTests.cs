using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

public sealed class AdvertTests
{
    /// <summary>
    /// The display's button leads to the boost, and the posters pay for it, even for players who want no personalised
    /// ones. What the rooms held stays there: that is compared at the end.
    /// </summary>
    [Fact]
    public void A_boost_can_be_earned_by_watching_an_advert()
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
        game.Until(static () => World.Current.FindAll<FloatingGift>().Exists(static gift => gift.Object.Width < 30),
            frame: 0.25);
        game.Game.Frames(30, 0.1);
        game.Click(World.Current.FindAll<FloatingGift>().Find(static gift => gift.Object.Width < 30)!.button.Object);
        Assert.Equal(before + 1, UserManager.Vorazir);
    }

    [Fact]
    public void The_advert_ship_comes_to_the_middle_and_pays_by_letter()
    {
        using var game = new HomeGame();
        Preferences.Current.SetInt("ConsentAcquired", 1);
        game.Ask("/TestService/Fly?captain=Gant");
        game.ComeBackAfter(TimeSpan.Zero);
        MenuPanelController.CloseAllMenuPanels();
        game.Until(static () => World.Current.FindAll<AdBlimp>().Count > 0, frame: 0.25);
        game.Game.Frames(40, 0.1);
        var (blimp, display) = (World.Current.Find<AdBlimp>()!, World.Current.Find<FloatingGifts>()!.Object);
        Assert.InRange(blimp.Object.AnchoredPosition.Y, (blimp.Object.Height - display.Height) / 2,
            game.Camera.LowestRoom - blimp.Object.Height / 2);
        game.Hand.Click(blimp.Get<FloatingGift>()!.button.Object);
        game.Game.Frames(30, 0.025);
        Assert.NotEqual(display, blimp.Object.Parent);
        Assert.InRange(blimp.Object.AnchoredPosition.Length(), 0, 1);
        game.Until(static () => AdManager.IsAdShowing, frame: 0.05);
        game.Until(static () => !AdManager.IsAdShowing, frame: 0.05);
        Assert.False(blimp.IsAlive());
        Assert.True(MenuPanelController.AllowMenuPanelOpening);
        game.Click("OK");
        Assert.Contains("vorazir:3", game.Ask("/MessageService/ListSystemMessagesForUser3?fromMessageId=0&take=50"),
            StringComparison.Ordinal);
    }

    /// <summary>An advert elsewhere sends it away. A tap just then would leave the display in the dark.</summary>
    [Fact]
    public void An_advert_ship_that_is_leaving_can_no_longer_be_clicked()
    {
        using var game = new HomeGame();
        Preferences.Current.SetInt("ConsentAcquired", 1);
        game.Until(static () => World.Current.FindAll<AdBlimp>().Count > 0, frame: 0.25);
        game.Game.Frames(40, 0.1);
        var (blimp, display) = (World.Current.Find<AdBlimp>()!, World.Current.Find<FloatingGifts>()!.Object);
        blimp.DismissShip();
        game.Hand.Click(blimp.Get<FloatingGift>()!.button.Object);
        game.Game.Frames(20, 0.025);
        Assert.Equal(display, blimp.Object.Parent);
        game.Until(() => !blimp.IsAlive(), frame: 0.05);
        Assert.True(MenuPanelController.AllowMenuPanelOpening);
    }

    [Fact]
    public void Floating_gifts_disappear_once_the_days_limit_is_reached()
    {
        using var game = new HomeGame();
        game.Until(static () =>
            World.Current.FindAll<FloatingGift>().Exists(static gift => gift.Get<AdBlimp>() == null), frame: 0.25);
        var coin = World.Current.FindAll<FloatingGift>().Find(static gift => gift.Get<AdBlimp>() == null)!;
        var limit = SettingsManager.Instance.settings.ProBonoLimit;
        SettingsManager.Instance.settings.ProBonoLimit = UserManager.Instance.user.FreeVorazirReceivedToday;
        game.Game.Frames(30, 0.025);
        Assert.False(coin.IsAlive());
        SettingsManager.Instance.settings.ProBonoLimit = limit;
    }

    [Fact]
    public void A_room_is_ready_sooner_for_an_advert()
    {
        using var game = new HomeGame();
        Preferences.Current.SetInt("ConsentAcquired", 1);
        game.Ask("/TestService/Fly?captain=Zero");
        game.Give("mineral:9000|gas:9000");
        MenuPanelController.CloseAllMenuPanels();
        var (entity, next) = game.Home.playerShipEntity!.roomEntities.OfType<RoomMainEntity>()
            .SelectMany(static room => RoomUpgrades.Of(room.RoomDesign!).Select(design => (room, design)))
            .Where(static way => way.design.PlayerCost[0].quantity <= 9000)
            .MaxBy(static way => way.design.ConstructionTime);
        game.Home.rooms.StartRoomUpgrade(entity, null, next, null, null);
        game.Settle();
        game.Home.selection.Select(entity.Object);
        game.Game.Frames(30);
        var left = entity.Room!.ConstructionTimeRemaining;
        game.Click("Watch Ad");
        game.Until(static () => !AdManager.IsAdShowing, frame: 0.05);
        game.Settle();
        Assert.InRange(left - entity.Room.ConstructionTimeRemaining,
            SettingsManager.Instance.settings.RewardVideoTimeReduction,
            SettingsManager.Instance.settings.RewardVideoTimeReduction + 60);
        game.Click("OK");
        game.BothCountTheSame();
    }
}
