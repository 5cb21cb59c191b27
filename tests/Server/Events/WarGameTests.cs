using System.Globalization;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>"Not a Scratch" runs until Saturday, 7 March 2026.</summary>
public sealed class WarGameTests : IDisposable
{
    private const int Game = 22005, Best = 7000;

    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_war_game_ranks_everybody_and_pays_each_place_once()
    {
        var (one, two, idle, loser) = (server.Captain("device-of-one"), server.Captain("device-of-two"),
            server.Captain("device-of-idle"), server.Captain("device-of-loser"));
        foreach (var each in new[] { one, two, idle, loser }) server.As(each, static ask => Level(ask));
        var battle = Call(one, "CreateChallengeBattle2").Record<QVBattle>("Battle");
        one.Accept(battle.BattleId);
        Assert.Equal(1,
            one.Look(() => ChallengeManager.Instance.userChallengeLaddersDict[Game][one.Id].NumberOfAttempts));
        Assert.Equal("", one.Finish(battle, OutcomeType.AttackerWon).Message);
        var second = Call(two, "CreateChallengeBattle2").Record<QVBattle>("Battle");
        two.Accept(second.BattleId);
        loser.Accept(Call(loser, "CreateChallengeBattle2").Record<QVBattle>("Battle").BattleId);
        Score(one, 100);
        Score(two, 20);
        Assert.Equal("1", Call(one, "ListChallengeLadder")["Rank"]);
        var last = Call(two, "ListChallengeLadder");
        Assert.Equal($"{int.Parse(last["TotalUsers"]!, CultureInfo.InvariantCulture) - 1}", last["Rank"]);
        Assert.Equal("-1", Call(idle, "ListChallengeLadder")["Rank"]);
        // Only the player's own entry says more than its row.
        foreach (var own in (string[])[$" BattleId=\"{Best}\"", $" CompleteDate=\"{TestServer.Noon:yyyy-MM-dd}"])
            Assert.Equal([false, true], ((TestPlayer[])[idle, one]).Select(reader =>
                Call(reader, "ListChallengeLadder").Text.Contains(own, StringComparison.Ordinal)));

        server.Pass(TimeSpan.FromDays(3));
        one.LogIn();
        server.WaitForLots();
        server.Pass(TimeSpan.FromDays(1));
        two.LogIn();
        Assert.Equal("vorazir:40|item:71", Assert.Single(Letters(one)).ActivityArgument);
        // Players without a score get the lowest prize as well.
        foreach (var each in new[] { two, loser })
            Assert.Equal("vorazir:5", Assert.Single(Letters(each)).ActivityArgument);
        Assert.Empty(Letters(idle));
        server.Pass(TimeSpan.FromDays(14));
        one.LogIn();
        Assert.Empty(server.As(one, static ask => ask.World.All<Ladder>(World.Shared)));
    }

    /// <summary>In the language that this player reads.</summary>
    [Fact]
    public void A_player_without_a_name_is_listed_as_a_captain()
    {
        var player = server.Captain("device-of-one");
        player.Ask("/UserService/UpdateUserLanguageKey", ("languageKey", "de"));
        Assert.Equal("Kapitän", server.As(player, static ask =>
        {
            ask.Player.Name = "";
            return Ladders.EntryOf(ask, Designs.Find<ChallengeDesign>(Game)!).Username;
        }));
    }

    [Fact]
    public void The_fourth_attempt_costs_a_fee_and_those_before_are_against_three_captains()
    {
        var player = server.Captain("device-of-one");
        server.As(player, static ask => Level(ask));
        server.As(player,
            static ask => ask.Give(new QVResourceGroup(CurrencyType.Vorazir, 5 - ask.Player.Credits % 5 + 5)));
        var before = server.As(player, static ask => ask.Player.Credits);
        var opponents = new List<int>();
        for (var attempt = 0; attempt < 4; attempt++)
        {
            var battle = Call(player, "CreateChallengeBattle2").Record<QVBattle>("Battle");
            player.Accept(battle.BattleId);
            opponents.Add(battle.DefendingUserId);
            Assert.Equal("", player.Finish(battle, OutcomeType.AttackerWon).Message);
            server.As(player, static ask =>
            {
                (ask.Ship.Hp, ask.Ship.UpdateDate) = (ask.Ship.MaxHp / 100, ask.Now);
                ask.Save(ask.Ship);
                return 0;
            });
        }
        Assert.Equal(before - 5, server.As(player, static ask => ask.Player.Credits));
        Assert.Equal(3, opponents.Take(3).Distinct().Count());
    }

    [Fact]
    public void The_best_fight_counts_and_not_the_last()
    {
        const double best = 100.5;
        var player = server.Captain("device-of-one");
        player.Ask("/TestService/Fly", ("captain", "Brack"));
        Assert.InRange(Fight(), 1, 100);
        Score(player, best);
        Assert.Equal(best, Fight());

        double Fight()
        {
            var battle = Call(player, "CreateChallengeBattle2").Record<QVBattle>("Battle");
            player.Finish(player.Accept(battle.BattleId), OutcomeType.AttackerWon);
            return server.As(player, static ask =>
            {
                (ask.Ship.Hp, ask.Ship.UpdateDate) = (ask.Ship.MaxHp / 100, ask.Now);
                ask.Save(ask.Ship);
                return Ladders.EntryOf(ask, Designs.Find<ChallengeDesign>(Game)!).Score;
            });
        }
    }

    /// <summary>
    /// Neither trophies lost on purpose nor a small hull, which is free for a player who once had it, bring an easier
    /// captain. An offer waits for days: one for a smaller hull no longer holds.
    /// </summary>
    [Fact]
    public void Opponents_are_chosen_by_the_largest_hull_that_a_player_ever_had()
    {
        var (player, other) = (server.Captain("device-of-one"), server.Captain("device-of-two"));
        foreach (var each in new[] { player, other }) server.As(each, static ask => Level(ask));
        server.As(other, static ask =>
        {
            ask.Player.Trophy = 900;
            ask.Save(ask.Player);
            return 0;
        });
        var (offered, small) = Offer(player);
        Assert.Equal((small, 2), (Offer(other).Opponent, LevelOf(small)));

        server.As(player, static ask => Level(ask, 5));
        Assert.Equal("This opponent is gone.", player.Ask("/BattleService/AcceptBattle5",
            call => call.With("battleId", offered).Checked(ServerCall.LoginToken, offered, ServerCall.Time).Token()
                .Post()).Message);
        var large = Offer(player).Opponent;
        server.As(player, static ask => Level(ask));
        Assert.Equal((large, 5), (Offer(player).Opponent, LevelOf(large)));
        // A world may give more free attempts than it has captains.
        server.As(player, static ask =>
        {
            var design = Designs.Find<ChallengeDesign>(Game)!;
            design.Lives = 100;
            var entry = Ladders.EntryOf(ask, design);
            entry.NumberOfAttempts = 99;
            Ladders.Keep(ask, design, entry);
            return 0;
        });
        Assert.Equal(5, LevelOf(Offer(player).Opponent));

        int LevelOf(int captain) => server.As(player, ask => Ships.HighestLevel(ask.World.User(captain)!));
        (int Id, int Opponent) Offer(TestPlayer who) =>
            Call(who, "CreateChallengeBattle2").Record<QVBattle>("Battle") is var battle
                ? (battle.BattleId, battle.DefendingUserId)
                : default;
    }

    /// <summary>The place's prize would otherwise go to nobody.</summary>
    [Fact]
    public void A_player_who_deletes_the_account_loses_the_place_on_the_ladder()
    {
        var (gone, other) = (server.Captain("device-of-one"), server.Captain("device-of-two"));
        server.As(gone, static ask => Level(ask));
        gone.Accept(Call(gone, "CreateChallengeBattle2").Record<QVBattle>("Battle").BattleId);
        Assert.Equal(1, Entries());
        server.As(gone, static ask =>
        {
            Players.Delete(ask);
            return 0;
        });
        Assert.Equal(0, Entries());

        int Entries() => server.As(other, static ask =>
            ask.World.All<UserChallengeLadder>(Assert.Single(ask.World.All<Ladder>(World.Shared)).Owner).Count);
    }

    private static int Level(Ask ask, int level = 2)
    {
        var hull = DesignTables.ShipDesigns.All.First(design => design.ShipLevel == level).ShipDesignId;
        ask.Ship.ShipDesignId = hull;
        ask.Player.ShipDesignId = hull;
        ask.Player.UnlockedShipDesignIds.Add(hull);
        ask.Save(ask.Ship);
        ask.Save(ask.Player);
        return 0;
    }

    private void Score(TestPlayer player, double score) => server.As(player, ask =>
    {
        var ladder = Assert.Single(ask.World.All<Ladder>(World.Shared));
        var entry = ask.World.Find<UserChallengeLadder>(ladder.Owner, player.Id)!;
        (entry.Score, entry.BattleId, entry.CompleteDate) = (score, Best, ask.Now);
        ask.World.Save(ladder.Owner, entry);
        return 0;
    });

    private List<QVMessage> Letters(TestPlayer player) =>
        server.As(player, static ask => ask.World.All<QVMessage>(ask.PlayerId))
            .FindAll(static message => message.ActivityType == ActivityType.Reward);
    private static TestPlayer.Answer Call(TestPlayer player, string action) => player.Ask("/ChallengeService/" + action,
        static call => call.With("challengeDesignId", Game).CheckedByLogin().Token().Post());
}
