using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Decides how many steps run with each picture.</summary>
public sealed partial class BattleFrameController
{
    private const int MaxStepsPerPass = 99999;
    private const double NeverTooSlow = 9999999;

    /// <summary>
    /// The factor on the battle's speed: 1 for players, and more for quick replays, for battles that were cut off and
    /// for checks.
    /// </summary>
    [NotState] public double frameSizeModifier { get; private set; } = 1;
    [NotState] public double frameTime { get; private set; } = 1.0 / FRAME_SIZE;

    /// <summary>The seconds that a picture may take. After a slower one, steps leave out what is only seen.</summary>
    [NotState] private double fpsThreshold = NeverTooSlow;
    [NotState] private double battleTimeElapsed, lastTimeElapsed, frameTimeRemainder;
    private DateTime lastFrameUpdate;

    public void SetupFrameHandler()
    {
        frameTimeRemainder = 0;
        lastTimeElapsed = 0;
        battleTimeElapsed = 0;
        UpdateFrameSizeModifier(SpeedAtStart);
        battleRunning = true;
        BattleSyncTestController.syncTestRunning = true;
    }

    /// <summary>A battle that is only verified runs faster than one that is played.</summary>
    private static double SpeedAtStart
    {
        get
        {
            if (!Configuration.BattleVerificationMode || Configuration.IsSyncTestBuild) return 1;
            return Configuration.IsBattleVerificationUser ? 100 : 5;
        }
    }

    public void UpdateFrameSizeModifier(double factor)
    {
        frameSizeModifier = factor;
        frameTime = debugMode ? 0 : 1 / (FRAME_SIZE * factor);
        fpsThreshold = Configuration.BattleOptimizerEnabled ? 2 * frameTime : NeverTooSlow;
    }

    private bool IsSeenMoving => battleRunning && !battlePause && !isUnseen && !debugMode && !forwardFrameByFrameFlag;

    protected override void OnFrame()
    {
        if (!battleRunning || replayPause || battlePause) return;
        glide.BeginPicture(currentFrame);
        battleTimeElapsed += Clock.Current.Delta;
        FrameHandler();
        var open = (battleTimeElapsed - lastTimeElapsed + frameTimeRemainder) / frameTime;
        glide.EndPicture(currentFrame, open, IsSeenMoving);
        Battle.Hud.UpdateBattleUI(_timeLimit, currentFrame - 1);
        if (!forwardFrameByFrameFlag) return;
        forwardFrameByFrameFlag = false;
        replayPause = true;
    }

    /// <summary>
    /// Runs the steps that are due. New time counts once it makes a whole step by itself, and what is left of it goes
    /// to the remainder.
    /// </summary>
    private void FrameHandler()
    {
        if (forwardFrameByFrameFlag)
        {
            UpdateNextFrame();
            return;
        }
        frameSkipping = fpsThreshold < Clock.Current.RealDelta;
        for (var steps = 0; steps < MaxStepsPerPass && battleRunning && !battlePause; steps++)
        {
            if (Battle.syncTest.OrNull()?.PauseToCompare() == true) return;
            var passed = battleTimeElapsed - lastTimeElapsed;
            if (frameTime <= passed)
            {
                UpdateNextFrame();
                frameTimeRemainder += passed - frameTime;
                lastTimeElapsed = battleTimeElapsed;
            }
            else if (frameTime <= frameTimeRemainder)
            {
                UpdateNextFrame();
                frameTimeRemainder -= frameTime;
            }
            else return;
        }
    }
}
