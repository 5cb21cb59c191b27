using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>Battles from the search to the booked result, through the game's own calls.</summary>
public sealed class MatchTests : IDisposable
{
    private readonly TestServer server = new();
    public void Dispose() => server.Dispose();

    [Fact]
    public void A_battle_brings_what_the_server_found_and_not_what_was_claimed()
    {
        var player = server.Captain("device-of-one");
        var battle = Offer(player);
        Assert.Equal("Please Hold", battle.DefendingShipName);
        Assert.Equal(OutcomeType.Waiting, battle.OutcomeType);
        battle = Accept(player, battle.BattleId);

        // The first ship has no weapon: nobody can win with it, whatever the game says.
        var answer = Finish(player, battle, OutcomeType.AttackerWon);
        Assert.Equal(0, answer.User.Trophy);
        var line = Log(player).Single();
        Assert.Equal((OutcomeType.AttackerWon, line.ServerOutcomeType), (line.ClientOutcomeType, line.OutcomeType));
        Assert.NotEqual(OutcomeType.AttackerWon, line.OutcomeType);

        // A repeat pays nothing and brings the same.
        Assert.Equal(answer.User.Trophy, Finish(player, battle, OutcomeType.AttackerWon).User.Trophy);
        Assert.Single(Log(player));
    }

    [Fact]
    public void What_the_player_fought_is_what_the_server_finds()
    {
        var player = server.Captain("device-of-one");
        // Two lasers near the reactor: enough for the weakest captain.
        server.As(player, static ask =>
        {
            foreach (var (row, column) in ((int, int)[])[(3, 6), (5, 6)])
            {
                var laser = new QVMainRoom { RoomDesignId = 6, Row = row, Column = column, RoomStatus = RoomStatus.Normal, ShipId = ask.Ship.ShipId, Priority = -1 };
                ask.Save(laser);
                RuleActions.GivePower(ask, laser);
            }
            return true;
        });
        var battle = Accept(player, Offer(player).BattleId);

        var (result, orders) = player.Look(() =>
        {
            battle.AttackingQVShip = battle.DefendingQVShip = null;
            _ = new WorldDesigns(Path.Combine(Engine.AppFiles.Folder("content"), "world"));
            var live = new LiveRun(battle, 5);
            var end = live.ToEnd();
            var log = live.Commands;
            live.Close();
            return (end, log);
        });
        Assert.Contains("<Command", orders, StringComparison.Ordinal);
        Finish(player, battle, result.Outcome, orders);
        var line = Log(player).Single();
        Assert.Equal((result.Outcome, result.EndFrame), (line.OutcomeType, line.BattleEndFrame));
    }

    private static QVBattle Offer(TestPlayer player) => player.Play<QVBattle>(done =>
        BattleManager.Instance.CreateBattle(new QVSDownloadCompletionHandler(BattleManager.Instance.Object, (message, success, _, _) =>
        {
            Assert.True(success, message);
            done(BattleManager.Instance.currentBattle!);
        }), 600, false));

    private static QVBattle Accept(TestPlayer player, int id) => player.Play<QVBattle>(done =>
        BattleManager.Instance.AcceptBattle(new QVSDownloadCompletionHandler(BattleManager.Instance.Object, (message, success, _, _) =>
        {
            Assert.True(success, message);
            done(BattleManager.Instance.currentBattle!);
        }), id, 0));

    private static TestPlayer.Answer Finish(TestPlayer player, QVBattle battle, OutcomeType claimed, string orders = "<UserCommands><Commands></Commands></UserCommands>") =>
        player.Ask("/BattleService/FinaliseBattle15", call => call.With("battleId", battle.BattleId).With("clientOutcomeType", (int)claimed).With("clientEndFrame", 100)
            .Json(new BattleReportRequestApi { manualCommands = orders }).Token());

    private static List<QVBattle> Log(TestPlayer player) => player.Play<List<QVBattle>>(done =>
    {
        BattleManager.Instance.PvPBattlesUpdateDel.Add(BattleManager.Instance, () => done(BattleManager.Instance.GetPvPBattleList()));
        BattleManager.Instance.GetPvPBattles(25, 0);
    });
}
