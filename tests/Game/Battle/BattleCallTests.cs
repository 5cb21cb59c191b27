using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Game.Tests;

/// <summary>What the game makes of the battle service's answers.</summary>
public sealed class BattleCallTests : DesignFixture
{
    private const string Ships = """AttackingShipXml="&lt;Ship/&gt;" DefendingShipXml="&lt;Ship/&gt;" """;

    private WebAnswer answer = "";

    private static BattleManager Battles => BattleManager.Instance;

    [Theory]
    [InlineData(3, true, "searchNumber=6&value=40")]
    [InlineData(1, false, "searchNumber=7&value=-1")]
    [InlineData(0, true, "searchNumber=0&value=40")]
    public void Tournament_searches_change_in_steps(int interval, bool isDynamic, string asked)
    {
        (FeatureManager.tournamentSearchParameterUpdateInterval, FeatureManager.tournamentDynamicSearch) =
            (interval, isDynamic);
        (BattleManager.starBattleSearches, BattleManager.starBattleBaseSearchValue) = (7, 40);
        answer = "<CreateStarBattle errorMessage=\"No\" />";
        using var server = Serve();
        Create(isTournament: true);
        Assert.Contains(asked, server.Calls.Single().Query, StringComparison.Ordinal);
    }

    [Fact]
    public void An_opponent_turned_down_before_the_answer_arrives_is_dropped()
    {
        answer = new WebAnswer(
            $"<CreateBattle><Battle BattleId=\"5\" {Ships}/><User Id=\"1\" Trophy=\"9\" /></CreateBattle>",
            After: TimeSpan.FromMilliseconds(50));
        using var server = Serve();
        var calls = 0;
        foreach (var leave in (Action[])
        [
            () => Battles.RejectBattle(4, null, markAsRejected: true), Battles.ClearBattleData
        ])
        {
            Battles.CreateBattle(new(Battles.Object, (_, _, _, _) => calls++), 100, false);
            leave();
            Game.Until(static () => !SimpleManager.IsAsking);
            Assert.Equal((0, null, 9), (calls, Battles.currentBattle, UserManager.Instance.user.Trophy));
        }
        Assert.Equal("CreateBattle Success", Create().Message);
        Assert.Equal(5, Battles.currentBattle!.BattleId);

        // If no answer arrives, the old opponent stays.
        answer = new WebAnswer("<Create", IsCutOff: true);
        Assert.False(Create().Success);
        Assert.Equal(5, Battles.currentBattle.BattleId);
    }

    [Theory]
    [InlineData("<CreateBattle errorMessage=\"Too late\" errorCode=\"999\" />", "Too late", 999)]
    [InlineData("<CreateBattle />", "XML Parse Error. Please check your Internet connection.",
        (int)ErrorCode.NonCriticalError)]
    public void A_search_without_a_battle_is_a_failure(string reply, string message, int code)
    {
        answer = reply;
        using var server = Serve();
        Assert.Equal((message, false, (ErrorCode)code), Create());
        Assert.Null(Battles.currentBattle);
    }

    [Fact]
    public void Past_battles_are_filed_by_their_kind_and_only_new_attacks_are_news()
    {
        Player.OwnShip = new QVShip { ShipId = 2 };
        Player.User.Id = 7;
        const string attack =
            "BattleType=\"PVP\" OutcomeType=\"AttackerWon\" DefendingUserId=\"7\" DefendingShipId=\"2\"";
        answer = $"""
            <List><Battle BattleId="1" {attack} BattleDate="2026-03-01T10:00:00" BattleEndDate="2026-03-01T10:02:00" /><Battle BattleId="2" BattleType="Mission" />
            <Battle BattleId="3" BattleType="Engagement" /><Battle BattleId="4" {attack} BattleDate="2026-03-02T10:00:00" BattleEndDate="2026-03-02T10:02:00" /></List>
            """;
        using var server = Serve();
        var calls = 0;
        Battles.PvPBattlesUpdateDel.Add(Game, () => calls++);
        Battles.GetPvPBattles(25, 0);
        Battles.GetPvPBattles(25, 0);
        Game.Until(() => calls == 2);
        Assert.Equal([4, 1], Ids(Battles.GetPvPBattleList()));
        Assert.Equal((2, 3),
            (Battles.GetMissionBattleList().Single().BattleId, Battles.GetEngagementBattleList().Single().BattleId));
        Assert.Equal([4, 1], Ids(Battles.GetUnseenStarlogBattles()));
        Preferences.Current.SetString("starlogLastSeenDate", "03/01/2026 10:02:00");
        Assert.Equal([4], Ids(Battles.GetUnseenStarlogBattles()));
        Assert.Equal([4], Ids(Battles.GetPvPBattlesFromDate(new DateTime(2026, 3, 2, 10, 2, 0), true, 25)));

        // The revenge comes first, and what it avenged is settled.
        var avenged = Battles.GetPvPBattleList()[0];
        (BattleManager.RevengeQvBattle, Battles.currentBattle) =
            (avenged, new QVBattle { BattleId = 1, BattleType = BattleType.PVP });
        Battles.UpdateBattleData();
        Assert.Equal([1, 4], Ids(Battles.GetPvPBattleList()));
        Assert.Equal((BattleType.PVPRevenge, BattleType.PVPLocked),
            (Battles.currentBattle.BattleType, avenged.BattleType));

        static int[] Ids(List<QVBattle> battles) => [.. battles.Select(static battle => battle.BattleId)];
    }

    [Fact]
    public void Nobody_fights_with_the_item_that_another_player_has_chosen()
    {
        (Battles.selectedBattleItem, AIManager.Instance.CopiedItem) =
            (new QVMainItem { ItemId = 5 }, new QVMainItem { ItemId = 6 });
        SimpleManager.NotifyPlayerDataArrived();
        Assert.Null(Battles.selectedBattleItem);
        Assert.False(AIManager.Instance.HasCopiedAI);
    }

    private WebStub Serve()
    {
        var server =
            new WebStub(call => call.Path.Contains("Reject", StringComparison.Ordinal) ? "<RejectBattle />" : answer);
        ServerAddress.Current = server.Url;
        return server;
    }

    private (string Message, bool Success, ErrorCode Code) Create(bool isTournament = false)
    {
        (string, bool, ErrorCode)? result = null;
        Battles.CreateBattle(new(Battles.Object, (message, success, code, _) => result = (message, success, code)), 100,
            isTournament);
        Game.Until(() => result != null);
        return result!.Value;
    }
}
