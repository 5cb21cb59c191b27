using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Tests;

public sealed class PlayerRecordTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly QVUser me = new() { Id = 1 };

    public PlayerRecordTests() => UserManager.Instance.user = me;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(UserType.Administrator, 0, true, true)]
    [InlineData(UserType.UserTypeModerator, 0, false, true)]
    [InlineData(UserType.Verified, 2429, true, true)]
    public void Staff_are_recognised_by_their_type_or_badge(UserType type, int icon, bool isAdmin, bool hasAccess)
    {
        var user = new QVUser { UserType = type, IconSpriteId = icon };
        Assert.Equal((isAdmin, hasAccess), (user.IsAdmin, user.HasSpecialDebugAccess));
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(-1, 0)]
    [InlineData(-365, 0)]
    public void Counters_from_another_day_read_as_zero(int days, int expected)
    {
        var user = new QVUser
        {
            UpdateDate = SharedManager.CurrentTime().Date.AddDays(days), ServerDailyRewardStatus = 1,
            DailyMissionsAttemptedString = "12,12,,40"
        };
        Assert.Equal((expected, expected == 1),
            (user.DailyRewardStatus, user.UserHasDailyRewardStatus(DailyRewardStatus.Box)));
        Assert.Equal(expected * 2, user.DailyMissionsAttempted.GetValueOrDefault(12));
        Assert.Equal(1, user.ServerDailyRewardStatus);
    }

    [Fact]
    public void Yesterdays_counters_dont_carry_over_when_a_reply_brings_a_new_day()
    {
        var today = SharedManager.CurrentTime();
        (me.UpdateDate, me.ServerDailyRewardStatus, me.DailyPVPAttacks) = (today.AddDays(-1), 1, 3);
        me.MapChallengeDataFromUser(new QVUser { Id = 1, ServerDailyRewardStatus = 8, UpdateDate = today });
        Assert.Equal((8, 0), (me.DailyRewardStatus, me.LegendaryBattlesToday));
    }

    /// <summary>A starbase has crew, and no captain.</summary>
    [Theory]
    [InlineData(false, 21), InlineData(true, 0)]
    public void A_ship_has_a_captain_and_a_starbase_has_none(bool isAboard, int captain)
    {
        UserManager.stationLogin = isAboard;
        var ship = new QVMainShip();
        ship.QVMainCharacters.Add(new QVMainCharacter { CharacterId = 1, CharacterDesignId = 21 });
        ShipManager.Instance.ResetPlayerShip(ship);
        _ = me.Captain;
        Assert.Equal(captain, me.CaptainCharacterDesignId);
    }

    [Theory]
    [InlineData("a@b.c", EmailVerificationStatus.IsEmailValid, "", false, false)]
    [InlineData("a@b.c", EmailVerificationStatus.IsEmailVerified, "", false, true)]
    [InlineData("", EmailVerificationStatus.IsEmailVerified, "", false, false)]
    [InlineData("", EmailVerificationStatus.None, "steam", false, true)]
    [InlineData("a@b.c", EmailVerificationStatus.IsEmailValid, "", true, true)]
    public void An_account_is_verified_by_address_platform_or_purchase(string email, EmailVerificationStatus status,
        string steamId, bool hasPurchased, bool isVerified)
    {
        var user = new QVUser { Email = email, EmailStatus = status, SteamId = steamId };
        if (hasPurchased) user.LastPurchaseDate = new DateTime(2026, 1, 1);
        Assert.Equal(isVerified, user.IsVerifiedAccount);
    }

    [Theory]
    [InlineData(1, 10)]
    [InlineData(2, 20)]
    [InlineData(4, 40)]
    [InlineData(9, 40)]
    public void The_price_of_a_search_depends_on_the_level_of_the_players_ship(int level, int cost)
    {
        SettingsManager.Instance.settings.CostStringToSearch = "mineral:10,mineral:20,mineral:30,mineral:40";
        Designs.Current.Add(id => new ShipDesign { ShipDesignId = id, ShipLevel = level });
        ShipManager.Instance.ResetPlayerShip(new QVMainShip { ShipDesignId = 3 });
        Assert.Equal(cost, me.CurrentBattleSearchCost!.quantity);
        Assert.Null(new QVUser { Id = 2 }.CurrentBattleSearchCost);
    }

    [Fact]
    public void A_refresh_changes_the_record_that_everyone_holds()
    {
        (me.RibbonSpriteId, me.AllianceScoreAtStartOfDay) = (7, 5);
        me.MapAllDataFromUser(new QVUser
        {
            Id = 1, Trophy = 30, AllianceMembership = AllianceMembership.Commander, AllianceScoreAtStartOfDay = 9
        });
        Assert.Equal((30, 7, 9, AllianceMembership.Commander),
            (me.Trophy, me.RibbonSpriteId, me.AllianceScoreAtStartOfDay, me.PendingAllianceMembership));
        me.MapAllDataFromUser(new QVUser { Id = 2, AllianceScoreAtStartOfDay = 50 });
        Assert.Equal(9, me.AllianceScoreAtStartOfDay);
        Assert.NotNull(me.UserSeason);
    }
}
