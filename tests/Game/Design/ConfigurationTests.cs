using Quorvane.Engine;

namespace Quorvane.Game.Tests;

public sealed class ConfigurationTests : DesignFixture
{
    [Fact]
    public void The_game_starts_with_the_players_last_settings()
    {
        Preferences.Current.SetInt("TargetFPS", 30);
        Preferences.Current.SetInt("UseMultiThreading", 1);
        Preferences.Current.SetInt("WindowMode", (int)WindowMode.Borderless);
        Preferences.Current.SetInt("WindowResolutionWidth", 1600);
        Preferences.Current.SetInt("WindowResolutionHeight", 900);
        PCConfiguration.ApplyGraphicSettings();
        Assert.False(Configuration.Instance.TestMode);
        Assert.Equal((30, WindowMode.Borderless, 1600, 900),
            (Game.Window.TargetRate, Game.Window.Mode, Game.Window.Width, Game.Window.Height));
        Assert.False(Configuration.ShouldUseMultiThreading);
        Assert.True(Configuration.LowerFPSEnabled);
        // Stored the other way round: a fresh install has it off.
        Assert.Equal(1, Preferences.Current.GetInt("BattleOptimizerEnabled"));
        Assert.False(Configuration.BattleOptimizerEnabled);
    }

    [Fact]
    public void The_window_stays_as_it_is_until_the_player_chooses()
    {
        _ = Configuration.Instance;
        Assert.Equal((60, WindowMode.Windowed, 1280), (Game.Window.TargetRate, Game.Window.Mode, Game.Window.Width));
        Game.Window.HasFocus = false;
        Game.Frame();
        Assert.False(Configuration.HasFocus);
    }

    [Theory]
    // the tutorial runs
    [InlineData(57, 1, UserType.Verified, "SaleType='Item' SaleEndDate='2026-03-09T00:00:00'", 0, false)]
    [InlineData(58, 1, UserType.Verified, "", 0, true)] // new players always see it
    [InlineData(58, 1, UserType.UserTypePaying, "", 0, false)]
    [InlineData(58, 1, UserType.Unverified, "", 0, false)] // a guest who has bought stays a guest
    [InlineData(58, 9, UserType.Verified, "SaleType='Item' SaleEndDate='2026-03-09T00:00:00'", 0, true)]
    // names are exact
    [InlineData(58, 9, UserType.Verified, "SaleType='item' SaleEndDate='2026-03-09T00:00:00'", 0, false)]
    [InlineData(58, 9, UserType.Verified, "SaleType='Item' SaleEndDate='2026-03-01T00:00:00'", 0, false)]
    [InlineData(58, 9, UserType.Verified,
        "SaleType='Item' SaleEndDate='2026-03-09T00:00:00' SaleOnceOnly='true' SaleStartDate='2026-02-01T00:00:00'", 0,
        false)]
    [InlineData(58, 9, UserType.Verified,
        "SaleType='Item' SaleEndDate='2026-03-09T00:00:00' SaleOnceOnly='true' SaleStartDate='2026-03-01T00:00:00'", 0,
        true)]
    [InlineData(58, 9, UserType.Verified,
        "SaleType='Room' SaleEndDate='2026-03-09T00:00:00' SaleItemMask='1' SaleQuantity='2'", 1, true)]
    [InlineData(58, 9, UserType.Verified,
        "SaleType='Room' SaleEndDate='2026-03-09T00:00:00' SaleItemMask='1' SaleQuantity='2'", 2, false)]
    [InlineData(58, 9, UserType.Verified, "SaleType='Room' SaleEndDate='2026-03-09T00:00:00' SaleQuantity='2'", 2,
        true)]
    public void Sales_are_shown_only_to_the_players_they_are_for(int tutorial, int daysOld, UserType type,
        string liveOps, int roomsOwned, bool isShown)
    {
        Game.Clock.SetDate(Monday);
        var user = UserManager.Instance.user;
        (user.TutorialStatus, user.CreationDate, user.UserType, user.LastPurchaseDate) =
            (tutorial, Monday.AddDays(-daysOld), type,
                type == UserType.Verified && liveOps.Length == 0 ? new QVUser().LastPurchaseDate : Monday.AddDays(-5));
        SettingsManager.Instance.liveOps = QVObject.Deserialize<LiveOps>($"<LiveOps {liveOps}/>");
        (CurrentPlayer.Instance, Player.Owned) = (Player, roomsOwned);
        Assert.Equal(isShown, Configuration.ShouldShowVorazirSale());
    }

    [Fact]
    public void Settings_survive_broken_values()
    {
        var settings = QVObject.Deserialize<Setting>("""
            <Setting AllianceBadgeSpriteIds=" 12 , x,13" Flags="384" SupportEmail=" "
              BankGroups='[{"a":"Packs","a_de":"Pakete","b":2,"d":1,"e":"offer"},{"a":"Daily","f":1}]'/>
            """);
        Assert.Equal([12, 13], settings.AllianceBadgeSpriteIds);
        Assert.Equal(50000, settings.VorazirMarketPriceCap);
        Assert.Contains('@', settings.SupportEmail);
        var group = settings.BankGroups[0];
        group.SetGroupNameForLanguage("fr");
        Assert.Equal(("Packs_2", ButtonMode.Rainbow), (group.GroupId, group.ButtonMode));
        group.SetGroupNameForLanguage("DE");
        Assert.Equal("Pakete_2", settings.BankGroups[0].GroupId);
        Assert.Equal(BackgroundMode.Daily, settings.BankGroups[1].BackgroundMode);

        settings.BankGroupsString = "[{";
        Assert.Empty(settings.BankGroups);
        Game.ExpectError("bank's groups");
    }

    [Fact]
    public void Cargo_without_a_quantity_is_left_out()
    {
        var today = new LiveOps { CargoItemsString = "item:5x2|item:6x0", SaleEndDate = Monday };
        Assert.Equal(5, Assert.Single(today.CargoItems).resourceId);
        Game.Clock.SetDate(Monday.AddSeconds(30));
        Assert.Equal(-30, today.SaleTimeRemaining);
    }

    [Theory]
    [InlineData("item:70x[USD/2]", "1200vorazir", 70, 5)]
    [InlineData("item:70x[USD/2]", "", 70, 1)]
    [InlineData("", "1200vorazir", 71, 3)]
    public void A_gift_for_the_fleet_can_grow_with_the_price(string text, string product, int item, int count)
    {
        var gift = new LiveOps
        {
            SaleType = SaleType.FleetGift, SaleArgument = 71, SaleQuantity = 3, SaleRewardString = text
        }.GoodsWith(product)!;
        Assert.Equal((CurrencyType.Item, item, count), (gift.resourceType, gift.resourceId, gift.quantity));
    }
}
