using Quorvane.Game;

namespace Quorvane.Server.Tests;

public sealed class MonthTests : IDisposable
{
    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_month_ends_once_for_everybody_also_when_nobody_looks_for_three()
    {
        var (leader, member, alone) = (server.Captain("device-of-leader"), server.Captain("device-of-member"), server.Captain("device-of-alone"));
        Join(leader, 7, 300);
        Join(member, 7, 200);
        Join(alone, 9, 100);
        var before = Balances(leader);
        server.Pass(TimeSpan.FromDays(21));                                  // 26 March: finals
        leader.LogIn();
        server.WaitForLots();
        Assert.Equal((1, 1), (Fleet(7).DivisionDesignId, Fleet(9).DivisionDesignId));
        Assert.Equal("{\"divisionDesignId\":1}", Assert.Single(Told(member)).Argument);
        server.As(leader, static ask =>
        {
            var fleet = Fleets.Find(ask.World, 9)!;
            fleet.Score = 50;
            Fleets.Keep(ask, fleet);
            return 0;
        });
        server.Pass(TimeSpan.FromDays(7));                                   // 2 April
        leader.LogIn();
        server.WaitForLots();
        Assert.Equal(0, Fleet(7).DivisionDesignId);
        Assert.Equal(["{\"divisionDesignId\":1,\"rank\":2}"], Told(member).Where(static message => message.ActivityArgument == "vorazir:100|points:60").Select(static message => message.Argument));
        Assert.Equal("{\"divisionDesignId\":1,\"rank\":1}", Told(alone).Single(static message => message.ActivityArgument == "vorazir:200|points:120").Argument);
        var after = Balances(leader);
        Assert.InRange(after.Credits - before.Credits, 100, 200);
        Assert.Equal(after.Points - before.Points, after.Championship);

        server.Pass(TimeSpan.FromDays(92));                                  // 3 July
        alone.LogIn();
        server.WaitForLots();
        Assert.Equal(4, Told(alone).Count(static message => message.ActivityType == ActivityType.Reward && message.ActivityArgument.StartsWith("vorazir:200", StringComparison.Ordinal) || message.ActivityArgument.StartsWith("vorazir:100|points:60", StringComparison.Ordinal) && message.Argument.Contains("\"divisionDesignId\":1,")));
    }

    /// <summary>A star battle is one of the day's three, and brings the fleet stars.</summary>
    [Fact]
    public void In_the_finals_fleets_fight_for_stars()
    {
        var (player, rival) = (server.Captain("device-of-player"), server.Captain("device-of-rival"));
        Join(player, 7, 30);
        Join(rival, 9, 20);
        Assert.NotEqual("", Search(player).Message);
        server.Pass(TimeSpan.FromDays(22));
        for (var i = 0; i < 3; i++)
        {
            var battle = player.Offer(isTournament: true);
            Assert.Equal((true, 5), (battle.IsStarBattle, battle.AttackerWinScoreResult));
            player.Accept(battle.BattleId);
            player.Finish(battle, OutcomeType.DefenderWon);
            server.As(player, ask =>
            {
                (ask.Ship.Hp, ask.Ship.UpdateDate, ask.Ship.ImmunityDate) = (ask.Ship.MaxHp / 100, ask.Now, ask.Now);
                ask.Save(ask.Ship);
                return 0;
            });
            var won = server.As(player, ask => ask.World.Find<QVBattle>(World.Shared, battle.BattleId)!.OutcomeType == OutcomeType.AttackerWon);
            Assert.Equal(Fleet(7).Score, server.As(player, static ask => ask.Player.AllianceScore));
            if (won) Assert.True(Fleet(7).Score > 0);
        }
        Assert.NotEqual("", Search(player).Message);
    }

    private static TestPlayer.Answer Search(TestPlayer player) => player.Ask("/BattleService/CreateStarBattle5", static call => call.With("clientHp", 600).Checked(ServerCall.Time, Configuration.ChecksumKey).Token().Post());

    private void Join(TestPlayer player, int fleet, int trophies) => server.As(player, ask =>
    {
        (ask.Player.AllianceId, ask.Player.AllianceMembership, ask.Player.Trophy) = (fleet, AllianceMembership.Ensign, trophies);
        ask.Save(ask.Player);
        Fleets.Keep(ask, new QVAlliance { AllianceId = fleet, AllianceName = "Fleet " + fleet });
        return 0;
    });

    private QVAlliance Fleet(int id) => server.As(server.Player("device-of-looker"), ask => Fleets.Find(ask.World, id)!);

    private (int Credits, int Points, int Championship) Balances(TestPlayer player) => server.As(player, static ask => (ask.Player.Credits, ask.Player.TournamentRewardPoints, ask.Player.ChampionshipScore));
    private List<QVMessage> Told(TestPlayer player) => server.As(player, static ask => ask.World.All<QVMessage>(ask.PlayerId)).FindAll(static message => message.MessageType == MessageType.Tournament);
}
