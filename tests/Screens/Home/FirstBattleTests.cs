/*
 * Plays one battle twice, first live and then from the battle log, and demands the same outcome at
 * the same last frame. The steps build on each other: the laser is needed for the order, the order
 * for the victory, and the finished battle for the log line. What happens is read from the game's
 * managers and controllers, while most steps are clicks on button texts.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

/// <summary>
/// A whole battle by clicks against the real server: search,
/// accept, orders, victory, rewards, log, replay, the same end.
/// </summary>
public sealed class FirstBattleTests : IDisposable
{
    private readonly HomeGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Looked up at each use, so it is the ship the manager holds at that moment.
    /// </summary>
    private static QVMainShip Ship => ShipManager.Instance.PlayerShip!;

    [Fact]
    public void From_the_search_to_the_replay()
    {
        BuildLaser();
        // Counted after the laser is paid for, so that the later sum contains just the battle's
        // reward.
        var minerals = Ship.TotalMinerals;

        game.Click("Battle");
        WaitFor("InspectScene");
        var battle = Fight("Attack");
        Assert.False(battle.isReplay);
        Order();
        var (outcome, endFrame) = End();
        Assert.Equal(OutcomeType.AttackerWon, outcome);
        Home("Continue");
        Assert.Equal(minerals + battle.AttackerWinMineralsResult, Ship.TotalMinerals);
        Assert.Equal(battle.WinTrophyResult, UserManager.Instance.user.Trophy);

        // Single also fails when the log holds a second battle.
        var line = BattleManager.Instance.GetPvPBattleList().Single();
        Assert.Equal((OutcomeType.AttackerWon, battle.BattleId), (line.OutcomeType, line.BattleId));
        game.Hud.BattleLogButtonClicked();
        game.Settle();
        game.Click("replayButton");
        WaitFor("InspectScene");
        Assert.True(Fight("GO!").isReplay);
        // The replay gets no order from the test; it has to repeat the recorded one to end on the
        // same frame.
        Assert.Equal((outcome, endFrame), End());
    }

    /// <summary>The battle button itself leads there while the ship is unarmed.</summary>
    private void BuildLaser()
    {
        foreach (var text in (string[])["Battle", "Yes", "Mining Laser", "200"]) game.Click(text);
        game.Click(new System.Numerics.Vector2(775, 358));
        game.Pass(TimeSpan.FromSeconds(61));
    }

    private QVBattle Fight(string start)
    {
        game.Click(start);
        WaitFor("BattleScene");
        // The battle is read once it is running, not as soon as its scene has loaded.
        game.Game.Until(static () => BattleFrameController.battleRunning);
        return BattleManager.Instance.currentBattle!;
    }

    /// <summary>Aims at the enemy's only weapon: without it the enemy is harmless.</summary>
    private void Order()
    {
        game.Game.Frames(20);
        var frames = BattleController.CurrentBattleFrameController!;
        var laser =
            frames.attackingShipEntity.battleRooms.First(static room => room.RoomDesign?.RoomType == RoomType.Laser);
        // First throws if either ship has no laser, so a missing weapon shows up here and not as a
        // lost battle.
        frames.AddCommand(laser,
            frames.defendingShipEntity.Rooms.First(static room => room.RoomDesign?.RoomType == RoomType.Laser),
            BattleCommandType.SetTarget, 0);
    }

    private (OutcomeType, int) End()
    {
        var report = BattleManager.Instance.currentBattleReport!;
        // Stops after 10,000 frames of 0.05, which makes 500 in all. A battle still undecided then
        // returns Playing, and the caller's comparison fails.
        for (var i = 0; i < 10_000 && report.battleOutcome == OutcomeType.Playing; i++) game.Game.Frame(0.05);
        return (report.battleOutcome, report.lastFrame);
    }

    private void Home(string button)
    {
        game.Game.Frames(300);
        game.Click(button);
        WaitFor("MainScene");
        game.ArriveAtHome();
    }

    private void WaitFor(string scene)
    {
        game.Game.Until(() => Scenes.Current.ActiveName == scene);
        // The scene's name changes before its buttons can be relied on, hence the extra frames.
        game.Game.Frames(60);
    }
}
