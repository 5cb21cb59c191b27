using Quorvane.Engine;

namespace Quorvane.Game.Tests;

public sealed class OutcomeTests : FightFixture
{
    private BattleReport Report => BattleManager.Instance.currentBattleReport!;

    private void BeginFight(int bridge = 30)
    {
        var design = Design(RoomType.Bridge);
        design.Capacity = bridge;
        Begin(Design(RoomType.Reactor, made: 4), design);
        Frames.StartBattle();
    }

    [Theory]
    [InlineData(true, OutcomeType.AttackerWon)]
    [InlineData(false, OutcomeType.DefenderWon)]
    public void A_ship_that_loses_its_hull_loses_the_battle(bool isEnemy, OutcomeType outcome)
    {
        BeginFight();
        Run(99);
        Assert.True(Screen.Current.Window.KeepsAwake);
        Assert.Equal((true, true), (Own.IsAlive, Enemy.IsAlive));
        (isEnemy ? Enemy : Own).TakeDamage(Hull * 100);
        Game.Frames(10);
        Assert.True(Frames.battleAlreadyEnded);
        Assert.False(Screen.Current.Window.KeepsAwake);
        Assert.Equal((isEnemy, !isEnemy), (Own.IsAlive, Enemy.IsAlive));
        Assert.Equal((outcome, 99), (Report.battleOutcome, Report.lastFrame));
    }

    [Fact]
    public void Time_runs_out_in_a_draw()
    {
        BeginFight();
        Frames.CurrentBattle!.FrameLimit = 80;
        Frames.InitFrameController(Frames.CurrentBattle, Own, Enemy, null);
        Run(81);
        Assert.Equal((OutcomeType.Draw, 80), (Report.battleOutcome, Report.lastFrame));
    }

    /// <summary>The same chance on both sides: the seed and the frame decide.</summary>
    [Theory]
    [InlineData(10, OutcomeType.AttackerRetreated)]
    [InlineData(13, OutcomeType.DefenderWon)]
    public void The_seed_and_the_frame_decide_whether_an_escape_succeeds(int frames, OutcomeType outcome)
    {
        BeginFight();
        Assert.Equal(50, Own.GetEscapeProbability(Enemy));
        Run(frames);
        Frames.AddCommand(Own, null, BattleCommandType.Escape, 0, updateServer: false);
        Run(3);
        Game.Frames(64 * 4);
        Assert.Equal((outcome, frames + 1), (Report.battleOutcome, Report.lastFrame));
    }

    /// <summary>A player who saw the first one fail could take it back with another.</summary>
    [Theory]
    [InlineData(20)]
    [InlineData(5)]
    public void Of_two_escapes_in_a_log_the_first_one_counts(int second)
    {
        BeginFight();
        Frames.CurrentBattle!.Commands =
            $"<UserCommands><Commands><Command CommandType=\"Escape\" Frame=\"10\" /><Command CommandType=\"Escape\" Frame=\"{second}\" /></Commands></UserCommands>";
        Frames.PreloadBattle();
        Assert.Equal(10, Frames.Ending.escapeFrame);
    }

    [Fact]
    public void A_ship_without_power_cant_flee()
    {
        BeginFight();
        Room(1).TakeDamage(300, 0, false);
        Assert.Equal(0, Own.GetEscapeProbability(Enemy));
    }

    [Fact]
    public void Orders_survive_being_written_to_the_log_and_read_back()
    {
        BeginFight();
        Run(4);
        Frames.AddCommand(Room(1), null, BattleCommandType.SetPower, 2, updateServer: false);
        Frames.AddCommand(Room(1), Room(101), BattleCommandType.SetTarget, 0, updateServer: false);
        var log = Frames.ManualCommandsString;
        Assert.Equal("<UserCommands><Commands><Command Index=\"1\" CommandType=\"SetPower\" Parameter=\"2\" Frame=\"6\" RoomId=\"1\" />" +
            "<Command Index=\"2\" CommandType=\"SetTarget\" Frame=\"6\" RoomId=\"1\" CharacterId=\"0\" TargetRoomId=\"101\" /></Commands></UserCommands>", log);
        Frames.CurrentBattle!.Commands = log;
        Frames.PreloadBattle();
        Assert.Equal(log, Frames.ManualCommandsString);
        Assert.Same(Room(101), Own.manualCommands[1].target);
    }

    /// <summary>An ability acts at once, so a log without it would describe a different battle.</summary>
    [Fact]
    public void An_ability_is_logged_wherever_it_is_used()
    {
        var corridor = Design(RoomType.Corridor);
        (corridor.Rows, corridor.Columns) = (1, 1);
        Join(2, Person());
        Begin(Design(RoomType.Reactor, made: 4), corridor);
        Frames.AddCommand(Crew(1), Crew(1).TargetRoom, BattleCommandType.UseSpecialPower, 0, updateServer: false);
        Assert.Contains("UseSpecialPower", Frames.ManualCommandsString);
    }

    [Fact]
    public void A_room_that_fails_in_its_turn_loses_only_that_turn()
    {
        BeginFight();
        Room(1).Commands = null!;
        Run(1);
        Assert.Equal(2, Frames.currentFrame);
        Game.ExpectError("Frame 1");
    }
}
