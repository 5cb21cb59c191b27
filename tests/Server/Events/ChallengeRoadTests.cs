using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>
/// On 5 March 2026, "Rush Hour" runs, "Take a Number" ends and "Not a Scratch" goes on until Saturday.
/// </summary>
public sealed class ChallengeRoadTests : IDisposable
{
    private const int RushHour = 22002, FourReminders = 22003, CleanSweep = 22001;

    private readonly TestServer server = new();
    private readonly TestPlayer player;

    public ChallengeRoadTests() => player = server.Captain("device-of-challenger");

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_challenge_leads_from_a_free_entry_to_five_rewards()
    {
        Assert.NotEqual("", Call("JoinChallenge2", 22001).Message);
        Assert.NotEqual("", Call("JoinChallenge2", 22005).Message); // A war game runs, but has no entry.
        var before = server.As(player, static ask => ask.Player.Credits);
        Assert.Equal(RushHour, Call("JoinChallenge2", RushHour).User.ChallengeDesignId);
        Assert.NotEqual("", Call("CollectReward", RushHour).Message);
        var battle = Call("CreateChallengeBattle2", RushHour).Record<QVBattle>("Battle");
        Assert.Equal(battle.BattleId, Call("CreateChallengeBattle2", RushHour).Record<QVBattle>("Battle").BattleId);
        Assert.Equal("", Load(battle, 100).Message);
        Assert.NotEqual("", Load(battle, null).Message);
        Assert.Equal("", player.Finish(battle, OutcomeType.DefenderWon).Message);
        Assert.Equal(1, server.As(player, static ask => ask.Player.ChallengeWins + ask.Player.ChallengeLosses));
        Assert.Equal(0, server.As(player, static ask => ask.Player.PVPAttackWins + ask.Player.PVPAttackLosses));
        Win(5);
        var won = Call("CollectReward", RushHour);
        Assert.Equal("vorazir:2|item:70|vorazir:3|item:131|vorazir:6", won["rewards"]);
        Assert.Equal((before + 11, 0, 1),
            (won.User.Credits, won.User.ChallengeDesignId, won.User.DailyChallengeWinStreak));
        Assert.NotEqual("", Call("CollectReward", RushHour).Message);
        Assert.NotEqual("", Call("JoinChallenge2", RushHour).Message);
    }

    /// <summary>Players without trophies find others, too.</summary>
    [Fact]
    public void Each_win_leads_to_a_different_opponent()
    {
        Call("JoinChallenge2", RushHour);
        var met = new HashSet<int>();
        for (var wins = 0; wins < 5; wins++)
        {
            Win(wins);
            met.Add(Call("CreateChallengeBattle2", RushHour).Record<QVBattle>("Battle").DefendingUserId);
            Call("CancelChallengeBattle", RushHour);
        }
        Assert.Equal(5, met.Count);
    }

    /// <summary>The next ship was seen, so it stays even if the trophies change in the meantime.</summary>
    [Fact]
    public void The_ship_that_a_series_shows_is_the_next_opponent()
    {
        player.Ask("/TestService/Fly", ("captain", "Zero"));
        var shown = Call("JoinChallenge2", FourReminders).User.ChallengeShipDesignIds;
        var met = new List<int>();
        for (var wins = 0; wins < 4; wins++)
        {
            Assert.Equal(wins + 1, shown.Count);
            server.As(player, static ask =>
            {
                ask.Player.Trophy += 150;
                ask.Save(ask.Player);
                return 0;
            });
            Call("CancelChallengeBattle", FourReminders);
            var battle =
                player.Accept(Call("CreateChallengeBattle2", FourReminders).Record<QVBattle>("Battle").BattleId);
            met.Add(battle.DefendingShipDesignId);
            Assert.Equal(met, shown);
            var after = player.Finish(battle, OutcomeType.AttackerWon).User;
            Assert.Equal(wins + 1, after.ChallengeWins);
            shown = after.ChallengeShipDesignIds;
            server.Pass(TimeSpan.FromHours(3)); // The ship is intact again.
        }
        // The next series begins with somebody new.
        Call("CollectReward", FourReminders);
        Assert.Empty(Call("JoinChallenge2", RushHour).User.ChallengeShipDesignIds);
    }

    /// <summary>Two series run side by side, and a tap leads from one to the other.</summary>
    [Theory]
    [InlineData(4, 1, 4, 1)]
    [InlineData(2, 3, 0, 0)]        // It was over.
    public void A_player_who_returns_from_another_series_can_go_on(int wins, int losses, int winsThen, int lossesThen)
    {
        Grow();
        Call("JoinChallenge2", RushHour);
        Win(wins, losses);
        Assert.Equal((0, 0), Joined(FourReminders));
        Win(1);
        Assert.Equal((winsThen, lossesThen), Joined(RushHour));

        (int, int) Joined(int challenge)
        {
            Assert.Null(
                player.Play<QVServerMessage?>(done => ChallengeManager.Instance.JoinChallenge(challenge, done)));
            Assert.Equal(challenge, player.Look(static () => UserManager.Instance.user.ChallengeDesignId));
            return player.Look(static () =>
                (UserManager.Instance.user.ChallengeWins, UserManager.Instance.user.ChallengeLosses));
        }
    }

    /// <summary>
    /// A player who sees a fight lost could turn to the other series until it is over, and come back free.
    /// </summary>
    [Fact]
    public void Leaving_in_the_middle_of_a_fight_counts_as_having_fought_it()
    {
        Grow();
        Call("JoinChallenge2", RushHour);
        var battle = Call("CreateChallengeBattle2", RushHour).Record<QVBattle>("Battle");
        Assert.Equal("", Load(battle, 100).Message);
        Call("JoinChallenge2", FourReminders);
        player.Finish(battle, OutcomeType.AttackerWon);
        Call("JoinChallenge2", RushHour);
        Assert.Equal(1, server.As(player, static ask => ask.Player.ChallengeWins + ask.Player.ChallengeLosses));
    }

    /// <summary>The offer stays while a war or a legendary day is fought.</summary>
    [Fact]
    public void Turning_to_the_challenge_during_another_fight_counts_as_having_fought_that_one()
    {
        Call("JoinChallenge2", RushHour);
        var offered = Call("CreateChallengeBattle2", RushHour).Record<QVBattle>("Battle");
        var running = server.As(player, ask =>
        {
            var other = Fights.Make(ask, offered.DefendingUserId, BattleType.PVE);
            other.OutcomeType = OutcomeType.Playing;
            Fights.Keep(ask, other);
            ask.Sortie.RunningBattleId = other.BattleId;
            ask.Save(ask.Sortie);
            return other.BattleId;
        });
        Load(offered, 100);
        Assert.NotEqual(OutcomeType.Playing,
            server.As(player, ask => ask.World.Find<QVBattle>(World.Shared, running)!.OutcomeType));
    }

    [Fact]
    public void Winning_every_fight_completes_the_task_even_if_the_rewards_arent_collected()
    {
        Grow();
        Call("JoinChallenge2", RushHour);
        Win(5);
        Assert.Equal(FourReminders, Call("JoinChallenge2", FourReminders).User.ChallengeDesignId);
        Assert.Equal(1, server.As(player,
            static ask => ask.Tasks.Find(static task => task.TaskDesignId == CleanSweep)?.ProgressValue));
    }

    /// <summary>
    /// Each win is paid once a round, however often somebody enters; what nobody collected comes by letter.
    /// </summary>
    [Fact]
    public void A_player_who_returns_in_the_next_round_finds_a_letter_and_enters_for_free()
    {
        Call("JoinChallenge2", RushHour);
        Win(2, losses: 3);
        Assert.Equal("vorazir:2|item:70", Call("CollectReward", RushHour)["rewards"]);
        server.As(player, static ask => ask.Give(new QVResourceGroup(CurrencyType.Vorazir, 100)));
        var before = server.As(player, static ask => ask.Player.Credits);
        Assert.Equal(before - 10, Joined().Credits);
        Win(3, losses: 3);
        server.Pass(TimeSpan.FromDays(14));
        player.LogIn();
        Assert.Equal("vorazir:3", Assert.Single(server.As(player, static ask => ask.World.All<QVMessage>(ask.PlayerId)),
            static message => message.ActivityType == ActivityType.Reward).ActivityArgument);
        Assert.Equal((before - 10, RushHour), (Joined().Credits, Joined().ChallengeDesignId));

        QVUser Joined()
        {
            Call("JoinChallenge2", RushHour);
            return server.As(player, static ask => ask.Player);
        }
    }

    /// <summary>
    /// A game that was closed before the fight leaves its opponent, who is much too strong for a beginning.
    /// </summary>
    [Fact]
    public void The_next_round_begins_with_its_own_opponent()
    {
        Call("JoinChallenge2", RushHour);
        var first = Offered();
        Call("CancelChallengeBattle", RushHour);
        Win(4);
        Assert.NotEqual(first, Offered());
        server.Pass(TimeSpan.FromDays(14));
        player.LogIn();
        Call("JoinChallenge2", RushHour);
        Assert.Equal(first, Offered());

        int Offered() => Call("CreateChallengeBattle2", RushHour).Record<QVBattle>("Battle").DefendingUserId;
    }

    /// <summary>Series of ships ask for a larger one.</summary>
    private void Grow() => server.As(player, static ask =>
    {
        ask.Ship.ShipDesignId = 2;
        ask.Save(ask.Ship);
        return 0;
    });

    private void Win(int wins, int losses = 0) => server.As(player, ask =>
    {
        (ask.Player.ChallengeWins, ask.Player.ChallengeLosses) = (wins, losses);
        ask.Save(ask.Player);
        return 0;
    });

    private TestPlayer.Answer Call(string action, int challenge) => player.Ask("/ChallengeService/" + action,
        call => call.With("challengeDesignId", challenge).CheckedByLogin().Token().Post());

    private TestPlayer.Answer Load(QVBattle battle, int? percentage) =>
        player.Ask("/ChallengeService/UpdateLoadingPercentage", call =>
        {
            call.With("battleId", battle.BattleId);
            if (percentage != null) call.With("loadingPercentage", percentage);
            return call.CheckedByLogin().Token().Post();
        });
}
