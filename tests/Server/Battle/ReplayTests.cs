/*
 * Creates battles on a test server through the game's own code, then asks the public paths as
 * various players to see who gets an answer and what it tells them. Fight stores a battle with
 * "one" as attacker. Watching and Answered then put the same question to the whole cast and return
 * the names that were answered, so one string states both who may see something and who may not.
 * xUnit constructs the class anew for each test, so the tests share no server or players.
 */
using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>Battles have consecutive numbers: a program could ask for all of them.</summary>
public sealed class ReplayTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly Dictionary<string, TestPlayer> all;

    /// <summary>
    /// The order matters: expected strings such as "one two staff" list names in the order they are
    /// added here.
    /// </summary>
    public ReplayTests() => all = ((string[])["one", "two", "friend", "mate", "applicant", "staff", "stranger"])
        .ToDictionary(static name => name, name => server.Captain("device-of-" + name));

    public void Dispose() => server.Dispose();

    [Fact]
    public void Only_players_who_were_in_a_battle_or_were_shown_it_can_watch_it()
    {
        var (one, two, friend) = (all["one"], all["two"], all["friend"]);
        // Saved so that later requests see the rank. It opens every battle checked below, but not
        // the war's log, where "staff" is refused.
        server.As(all["staff"], static ask =>
        {
            ask.Player.UserType = UserType.Administrator;
            ask.Save(ask.Player);
            return 0;
        });
        // The answer carries the fleet's id, which the next two players need to join the same one.
        // As a mere candidate, "applicant" is never expected in a result.
        var fleet = two.Ask("/TestService/Fleet", ("rank", AllianceMembership.Major)).User.AllianceId;
        foreach (var (name, rank) in ((string, AllianceMembership)[])
            [("mate", AllianceMembership.Ensign), ("applicant", AllianceMembership.Candidate)])
            all[name].Ask("/TestService/Fleet", ("rank", rank), ("allianceId", fleet));

        var battle = Fight(BattleType.PVP, two.Id);
        Assert.Equal("one two staff", Watching(battle));
        one.Ask("/UserService/AddFriend2", ("friendUserId", friend.Id));
        friend.Ask("/UserService/AcceptFriendRequest", ("friendUserId", one.Id));
        // Friendship alone opens nothing; only sharing the replay adds "friend" to the list.
        Assert.Equal("one two staff", Watching(battle));
        Assert.Equal("", one.Ask("/MessageService/ShareReplayFriend", ("ToUserId", friend.Id), ("Message", ""),
            ("battleId", battle)).Message);
        Assert.Equal("one two friend staff", Watching(battle));

        // Both fleets of a war see its log, and everything in it.
        var war = server.As(two, ask =>
        {
            // The attacking id only has to differ from the fleet's. So "one" can watch the battle
            // as its attacker, yet is refused the war's log.
            var engagement = new Engagement { AttackingAllianceId = fleet + 1, DefendingAllianceId = fleet };
            ask.World.Save(World.Shared, engagement);
            return engagement.EngagementId;
        });
        battle = Fight(BattleType.Engagement, two.Id, war);
        Assert.Equal("one two mate staff", Watching(battle));
        Assert.Equal("two mate", Answered("/BattleService/ListEngagementBattlesForEngagement", "engagementId", war,
            Engagement.StrangerObstacle));

        // A starbase has a log of its own. Players aboard can show it to the fleet.
        battle = Fight(BattleType.Raid, server.As(two, ask => Starbases.IdOf(ask, fleet)));
        Assert.Equal("one staff", Watching(battle));
        Assert.Equal("", two.LogIn(aboard: true).Message);
        Assert.Equal("one two staff", Watching(battle));
        Assert.Equal("", two.Ask("/MessageService/SendAllianceReplay", ("AllianceId", fleet), ("Message", ""),
            ("battleId", battle)).Message);
        Assert.Equal("one two mate staff", Watching(battle));
    }

    /// <summary>When a star's defender strikes back, the other side of the war is attacked.</summary>
    [Fact]
    public void A_wars_log_doesnt_reveal_when_somebody_else_has_watched_a_replay()
    {
        var (one, two) = (all["one"], all["two"]);
        var war = server.As(two, ask =>
        {
            var engagement = new Engagement
            {
                AttackingEngagementGroup = new() { EngagementGroupUsers = [new() { UserId = two.Id }] },
                DefendingEngagementGroup = new() { EngagementGroupUsers = [new() { UserId = one.Id }] },
            };
            ask.World.Save(World.Shared, engagement);
            return engagement.EngagementId;
        });
        var battle = Fight(BattleType.Engagement, two.Id, war);
        server.As(one, ask =>
        {
            Fights.Log(ask, Fights.Find(ask, battle), trophiesLost: 0);
            return 0;
        });
        Assert.Equal("", two.Ask("/BattleService/VerifyReplayBattle", call => call.With("battleId", battle)
            .With("defendingClientOutcomeType", 1).With("defendingClientEndFrame", 9)
            .Checked(ServerCall.Time, Configuration.ChecksumKey).Token()).Message);
        // Only "two" has reported an end frame, 9. The same battle in the same log must therefore
        // show 9 to "two" and still 0 to "one".
        Assert.Equal([0, 9], ((TestPlayer[])[one, two]).Select(reader => reader
            .Ask("/BattleService/ListEngagementBattlesForEngagement", ("engagementId", war)).Record<QVBattle>("Battle")
            .DefendingClientEndFrame));
    }

    /// <summary>
    /// The target is a player's or a starbase's id, and a war of 0 leaves the battle outside any
    /// war. Outcome, end date and war are set before Keep, so that they are stored with the battle.
    /// </summary>
    private int Fight(BattleType type, int against, int war = 0) => server.As(all["one"], ask =>
    {
        var battle = Fights.Make(ask, against, type);
        (battle.OutcomeType, battle.BattleEndDate, battle.AllianceWarId) = (OutcomeType.AttackerWon, ask.Now, war);
        Fights.Keep(ask, battle);
        return battle.BattleId;
    });

    private string Watching(int battle) =>
        Answered("/BattleService/GetBattle3", "battleId", battle, QVBattle.ReplayObstacle);

    /// <summary>Who gets an answer; all others get the same refusal.</summary>
    private string Answered(string path, string field, int id, string obstacle) => string.Join(' ', all.Where(player =>
    {
        var refusal = player.Value.Ask(path, (field, id)).Message;
        // This compares whole messages, not substrings. An unrelated error thus fails the test
        // instead of passing for a refusal.
        Assert.Contains(refusal, (string[])["", obstacle]);
        return refusal.Length == 0;
    }).Select(static player => player.Key));
}
