using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// A battle that runs from its record alone, without a display. This is how the server judges battles that players have
/// fought. It needs a session of its own whose clock is moved by hand.
/// </summary>
public sealed class BattleRun
{
    private const double EndingStep = 0.1;
    private const int MaxEndingSteps = 1000;

    private readonly FrameLoop loop = new(new HeadlessWindow(1, 1));
    private readonly BattleController controller;

    public BattleRun(QVBattle battle)
    {
        battle.isReplay = true;
        controller = Templates.Current.Get("BattleController").Make<BattleController>();
        Frames.frameSkipping = true;
        Frames.isUnseen = true;
        controller.field.Build(battle);
        controller.effects.PrepareUnseen();
        Frames.StartBattle();
        // The start has switched it off.
        Frames.frameSkipping = true;
    }

    public BattleFrameController Frames => controller.frames;

    private bool CanStep => BattleFrameController.battleRunning && !Frames.battlePause;

    /// <summary>
    /// Runs one step or, once the outcome is decided, everything that follows from it. False once the battle is over.
    /// </summary>
    public bool Step()
    {
        if (CanStep) Frames.UpdateNextFrame();
        else WaitForOutcome();
        return !Frames.battleAlreadyEnded;
    }

    public BattleResult ToEnd()
    {
        while (Step()) { }
        return BattleResult.Reported;
    }

    public void Close()
    {
        Frames.StopBattleImmediate(clearBattleData: true);
        controller.Object.Destroy();
        loop.Frame();
    }

    /// <summary>Waits for what follows the loss of a ship, or an escape. A revived ship fights on.</summary>
    private void WaitForOutcome()
    {
        for (var i = 0; i < MaxEndingSteps && !CanStep && !Frames.battleAlreadyEnded; i++)
        {
            Clock.Current.Pass(EndingStep);
            loop.Frame();
        }
        // Each picture decides again whether steps are shown.
        Frames.frameSkipping = true;
        if (!Frames.battleAlreadyEnded && !BattleFrameController.battleRunning)
            throw new InvalidOperationException("The battle neither ends nor goes on.");
    }
}
