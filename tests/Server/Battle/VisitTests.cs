using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>What a player finds in the log after having been away.</summary>
public sealed class VisitTests : IDisposable
{
    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Theory]
    [InlineData("Neeva", 6, 0, 0)]
    [InlineData("Neeva", 9, 0, 1)]
    [InlineData("Neeva", 200, 0, 3)]
    [InlineData("Hale", 200, 0, 0)] // Not before ship level 3.
    [InlineData("Neeva", 9, 12, 0)] // Players who have immunity are passed over.
    [InlineData("Neeva", 16, 12, 1)]
    public void Captains_attack_players_who_are_away(string ship, int hours, int peace, int attacks)
    {
        var player = Away(ship, hours, peace);
        player.LogIn();
        var log = player.BattleLog();
        Assert.Equal((attacks, attacks), (log.Count, log.DistinctBy(static battle => battle.AttackingUserId).Count()));
        Assert.All(log,
            battle => Assert.InRange(battle.BattleDate, TestServer.Noon.AddHours(7), TestServer.Noon.AddHours(hours)));
    }

    [Fact]
    public void A_week_away_costs_what_the_log_says_and_each_attack_can_be_watched_and_avenged()
    {
        var player = Away("Neeva", 24 * 7, 0, isArmed: false);
        server.As(player, static ask => ask.Give(new QVResourceGroup(CurrencyType.Mineral,
            ask.Ship.MineralCapacity - ask.Ship.TotalMinerals)).Count);
        var (full, trophies) = server.As(player, static ask => (ask.Ship.MineralCapacity, ask.Player.Trophy));
        player.LogIn();
        player.LogIn();
        var log = player.BattleLog();
        Assert.Equal(3, log.Count);
        Assert.All(log, static battle => Assert.Equal(OutcomeType.AttackerWon, battle.OutcomeType));
        var lost = log.Sum(static battle => battle.DefenderLoseMineralsResult);
        Assert.InRange(lost, 1, full / 10);
        Assert.Equal((full - lost, trophies - log.Sum(static battle => battle.WinTrophyResult), 3),
            server.As(player, static ask => (ask.Ship.TotalMinerals, ask.Player.Trophy, ask.Player.PVPDefenceLosses)));

        var replay = player.Replay(log[0].BattleId);
        var end = player.Look(() =>
        {
            BattlePlayer.ReadWorld();
            var run = new BattleRun(replay);
            var result = run.ToEnd();
            run.Close();
            return result;
        });
        Assert.Equal((log[0].OutcomeType, log[0].BattleEndFrame), (end.Outcome, end.EndFrame));
        Assert.Equal(log[0].AttackingUserId, player.Ask("/BattleService/RevengeBattle7", ("battleId", log[0].BattleId))
            .Record<QVBattle>("Battle").DefendingUserId);
    }

    /// <summary>An update has closed the earlier log.</summary>
    [Fact]
    public void Nobody_takes_goods_without_being_named_in_the_log()
    {
        var player = Away("Neeva", 20, 0);
        server.As(player, static ask => ask.World.Designs.Settings.ReplayAvailableDate = TestServer.Noon.AddHours(10));
        player.LogIn();
        // The server's clock runs on while a busy machine creates the player.
        Assert.InRange(Assert.Single(player.BattleLog()).BattleDate, TestServer.Noon.AddHours(15),
            TestServer.Noon.AddHours(15.1));
    }

    [Fact]
    public void A_shared_replay_can_be_watched_only_until_the_next_update()
    {
        var player = Away("Neeva", 9, 0);
        player.LogIn();
        var battle = Assert.Single(player.BattleLog());
        string Watch() => player.Ask("/BattleService/GetBattle3", ("battleId", battle.BattleId)).Message;
        Assert.Equal("", Watch());
        server.As(player, static ask => ask.World.Designs.Settings.ReplayAvailableDate = ask.Now);
        Assert.Equal(QVBattle.ReplayObstacle, Watch());
    }

    [Fact]
    public void Captains_in_the_players_fleet_neither_attack_nor_are_found_as_opponents()
    {
        var player = Away("Neeva", 200, 0);
        var mates = server.As(player, static ask =>
        {
            var (captains, fleet) = (ask.World.Captains, Fleets.Make(ask, "Mates", 0).AllianceId);
            var near = captains.Ranked.OrderBy(captain => Math.Abs(ask.World.User(captain)!.Trophy - ask.Player.Trophy))
                .Take(8).ToList();
            foreach (var member in near.Select(captain => ask.World.User(captain)!).Append(ask.Player))
            {
                member.AllianceId = fleet;
                ask.World.Save(member.Id, member);
            }
            return near;
        });
        player.LogIn();
        var found = player.BattleLog().ConvertAll(static battle => battle.AttackingUserId);
        Assert.Equal(3, found.Count);
        found.Add(player.Offer().DefendingUserId);
        found.Add(server.As(player, static ask => ask.World.Captains.Near(ask.Player, ask.Player.Trophy, [])));
        Assert.DoesNotContain(found, mates.Contains);
    }

    /// <summary>
    /// A legend is attacked like anybody, and by the common rules: a player who falls below the league has left it, and
    /// may take revenge.
    /// </summary>
    [Fact]
    public void Players_can_fall_out_of_the_legendary_league()
    {
        var player = Away("Zero", 9, 0, isArmed: false);
        server.As(player, static ask =>
        {
            (ask.Player.Trophy, ask.Player.HighestTrophy, ask.Player.LeagueType) = (1505, 1505, LeagueType.Legendary);
            ask.Save(ask.Player);
            return true;
        });
        player.LogIn();
        var battle = Assert.Single(player.BattleLog());
        Assert.Equal(OutcomeType.AttackerWon, battle.OutcomeType);
        Assert.Equal((1505 - battle.WinTrophyResult, 1505, LeagueType.Standard),
            server.As(player, static ask => (ask.Player.Trophy, ask.Player.HighestTrophy, ask.Player.LeagueType)));
        Assert.Equal(battle.AttackingUserId, player.Ask("/BattleService/RevengeBattle7", ("battleId", battle.BattleId))
            .Record<QVBattle>("Battle").DefendingUserId);
    }

    /// <summary>A player with a captain's ship, who comes back after some hours.</summary>
    private TestPlayer Away(string captain, int hours, int peace, bool isArmed = true)
    {
        var player = server.Captain("device-of-one");
        server.As(player, ask =>
        {
            ask.World.Captains.CopyShip(ask.World.Captains.Named(captain), ask.Ship);
            ask.Player.Trophy = 300;
            ask.Save(ask.Player);
            var ship = ask.ReadShip()!;
            ship.ImmunityDate = ask.Now.AddHours(peace);
            ask.Save(ship);
            foreach (var room in ship.QVMainRooms.Where(room => !isArmed
                    && room.RoomDesign!.CategoryType is CategoryType.Weapon or CategoryType.Defence).ToList())
                ask.World.Delete<QVMainRoom>(ask.PlayerId, room.RoomId);
            return true;
        });
        server.Pass(TimeSpan.FromHours(hours));
        return player;
    }
}
