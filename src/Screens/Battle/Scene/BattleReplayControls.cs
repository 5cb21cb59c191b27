/*
 * Runs a watched battle forward and moves the player through it. Begin sets the length of the way
 * and shows the bar only for a replay. Jumps meet in Seek, which steps the battle in RunTo as a
 * coroutine; going back first needs RestartReplay, because the battle is only ever stepped forward
 * here. The player's pause and a running search share BattleFrameController.replayPause, so a
 * search must be stopped before anyone reads or changes that flag.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Controls a replay: pause, single steps, speed, and jumps to any frame.</summary>
public sealed class BattleReplayControls : BattlePart, IBattleReplay
{
    private const int StepsPerPicture = 200;
    private const int FastSpeed = 3;

    public SceneObject bar = null!;
    public Image pauseIcon = null!;
    public Button stepButton = null!;
    public Slider way = null!;
    public SceneObject seeking = null!;
    public Label frameText = null!;
    public Button normalButton = null!;
    public Button fastButton = null!;

    /// <summary>For developers: a frame differs from the server's, and the battle stands still.</summary>
    public Button debugUnpauseButton = null!;

    private int last = 1, speed = 1;
    private int? shownFrame;
    private GameTask? search;

    /// <summary>The frame to which the handle was dragged. The replay goes there when the player lets go.</summary>
    private int? wished;

    private bool IsSeeking => search is { HasEnded: false };

    public void Begin(QVBattle battle)
    {
        bar.Active = battle.isReplay;
        if (!battle.isReplay) return;
        // The later of the two recorded ends counts: 0 and 2400 give 2400. With neither known, the
        // time limit stands in.
        var end = Math.Max(battle.BattleEndFrame, battle.ClientEndFrame);
        last = end > 0 ? end : battle.TimeLimit;
        way.Max = last;
        ShowSpeed();
        ShowPause();
    }

    public void ShowFrame(int frame)
    {
        if (frame == shownFrame || !bar.Active) return;
        shownFrame = frame;
        // While a dragged frame is waiting, the handle stays where the player put it.
        if (wished == null) way.SetSilently(frame);
        frameText.Text =
            string.Create(LocalizationStringExtension.NumberCulture, $"{"Frame".Translate()} {frame:#,0} / {last:#,0}");
    }

    /// <summary>Rebuilds the battle and runs it to a frame, a batch of steps at a time.</summary>
    public void RestartReplay(int startFrame)
    {
        BattleFrameController.replayIterationId++;
        // A search pauses the battle while it runs. It ends first, so that only the player's own pause is kept.
        search?.Stop();
        var wasPaused = BattleFrameController.replayPause;
        Scene.Rebuild();
        BattleFrameController.replayPause = wasPaused;
        ShowPause();
        Seek(startFrame);
    }

    public void Leave()
    {
        // The flag is static and would outlast this scene.
        BattleFrameController.replayPause = false;
        Scene.LoadNextScene(nameof(GameSceneName.MainScene), "Returning from battle...".Translate());
    }

    public void NextSyncTestBattle() => Scene.VerifyNextBattle();
    public void ShowUnpauseButton() => debugUnpauseButton.Object.Active = true;

    private void Unpause()
    {
        debugUnpauseButton.Object.Active = false;
        Frames.UnpauseBattle();
    }

    private void Restart() => RestartReplay(startFrame: 0);

    private void TogglePause()
    {
        // A search puts back the pause it found when it ends, which would undo a change made
        // meanwhile.
        if (IsSeeking) return;
        BattleFrameController.replayPause = !BattleFrameController.replayPause;
        ShowPause();
    }

    private void OneStep()
    {
        if (IsSeeking || !BattleFrameController.replayPause) return;
        // The pause has to be lifted for the step to run, so this works only from a paused replay.
        BattleFrameController.forwardFrameByFrameFlag = true;
        BattleFrameController.replayPause = false;
    }

    private void SetSpeed(int factor)
    {
        speed = factor;
        Frames.UpdateFrameSizeModifier(factor);
        ShowSpeed();
    }

    /// <summary>
    /// Only notes the goal, since a drag passes many frames and each jump may mean a rebuild.
    /// </summary>
    private void WayChanged(float value) => wished = (int)value;

    private void GoTo(int frame)
    {
        wished = null;
        // At frame 500, a wish for 800 runs on from here, but 500 or 200 rebuilds the battle, as
        // does any wish after its end.
        if (frame > Frames.currentFrame && !Frames.battleAlreadyEnded) Seek(frame);
        else RestartReplay(frame);
    }

    private void Seek(int frame)
    {
        // Stopped first, so that its pause is undone before the next search remembers the flag as
        // the player's.
        search?.Stop();
        search = Run(RunTo(frame));
    }

    private IEnumerator<Wait> RunTo(int frame)
    {
        var wasPaused = BattleFrameController.replayPause;
        BattleFrameController.replayPause = true;
        seeking.Active = true;
        try
        {
            while (IsUnderWay())
            {
                // At most 200 steps go between two pictures, so 450 steps take three rounds: 200,
                // 200 and 50.
                for (var i = 0; i < StepsPerPicture && IsUnderWay(); i++)
                {
                    // The last step is drawn: it shows what all the steps before it have left.
                    Frames.frameSkipping = Frames.currentFrame < Math.Min(frame, last);
                    Frames.UpdateNextFrame();
                }
                frameText.Text = string.Create(LocalizationStringExtension.NumberCulture,
                    $"{"Frame".Translate()} {Frames.currentFrame - 1:#,0} / {last:#,0}");
                yield return Wait.Frame;
            }
        }
        finally
        {
            // This also runs when the search is stopped halfway. What follows the block is only
            // for a search that got through.
            Frames.frameSkipping = false;
            seeking.Active = false;
            BattleFrameController.replayPause = wasPaused;
            Frames.UpdateFrameSizeModifier(speed);
        }
        foreach (var member in Own.Crew.Concat(Enemy.Crew).Where(static member => member.IsAlive))
        {
            member.SwitchFacing(member.flipped);
            member.UpdateCharacterStatusAnim();
        }
        Hud.UpdatePlayerStatusUI();
        Hud.UpdateEnemyStatusUI();
        Hud.UpdateBattleUI(Frames.CurrentBattle?.TimeLimit ?? 0, Frames.currentFrame - 1);

        // The goal itself is still run, so currentFrame ends one past it, and the displays
        // subtract 1.
        bool IsUnderWay() => Frames.currentFrame <= frame && BattleFrameController.battleRunning;
    }

    private void ShowPause() =>
        pauseIcon.Sprite = Sprites.Current.Find(BattleFrameController.replayPause ? "icon.play" : "icon.pause");

    private void ShowSpeed()
    {
        normalButton.IsSelected = speed == 1;
        fastButton.IsSelected = speed == FastSpeed;
    }

    protected override void OnFrame()
    {
        if (!bar.Active) return;
        stepButton.Interactable = BattleFrameController.replayPause && !IsSeeking;
        // Waits until no pointer is held; GoTo clears the wish, so it is followed once.
        if (wished is { } frame && !PointerRouter.Current.Held.Any()) GoTo(frame);
    }
}
