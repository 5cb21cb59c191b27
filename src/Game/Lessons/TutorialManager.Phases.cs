using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>How a step runs: its lines one after another, then whatever it asks for.</summary>
public static partial class TutorialManager
{
    private const double Settling = 1;

    /// <summary>The index of the current line before the first one has come.</summary>
    private const int BeforeFirstLine = -1;

    /// <summary>
    /// By the situation that the player has left: from any step between the first and the second the lessons
    /// go back to the third.
    /// </summary>
    private static readonly Dictionary<TutorialStep, (TutorialStep From, TutorialStep To, TutorialStep Then)> Drops =
        new()
        {
            [TutorialStep.PlaceMiningRoom] = (TutorialStep.PlaceMiningRoom, TutorialStep.PlaceMiningRoom,
                TutorialStep.None),
            [TutorialStep.WaitConstruction] = (TutorialStep.WaitConstruction, TutorialStep.WaitConstruction,
                TutorialStep.ShowWelcome),
            [TutorialStep.FirstBattleStart] = (TutorialStep.TapMissionButton, TutorialStep.BattleEnd,
                TutorialStep.CollectMineral),
            [TutorialStep.Aim] = (TutorialStep.Aim, TutorialStep.Aim, TutorialStep.ShowEnemyShip),
            [TutorialStep.DragCharacterToLaserRoom] = (TutorialStep.DragCharacterToLaserRoom,
                TutorialStep.DragCharacterToLaserRoom, TutorialStep.AssignJobOverview),
            [TutorialStep.MidBreak] = (TutorialStep.TapSecondMission, TutorialStep.AdvanceBattleIncreaseLaserPower,
                TutorialStep.SecondBattleTapMissionButton),
            [TutorialStep.AdvancedBattleIntro] = (TutorialStep.AdvancedBattleIntro, TutorialStep.AdvanceBattleMonitor,
                TutorialStep.MidBreak),
        };

    [PerSession] private static partial TutorialObject? currentPhaseObject { get; set; }
    [PerSession] private static partial TutorialPhase? phase { get; set; }
    [PerSession] private static partial int currentDescriptionIndex { get; set; }

    /// <summary>The last line is there, or the step is over: the next one may begin.</summary>
    [PerSession] private static partial bool isCurrentPhaseEnd { get; set; }

    /// <summary>A line that is only to be read waits for a tap, even if the next thing is already there.</summary>
    [PerSession] private static partial bool isUnread { get; set; }

    /// <summary>At most one step begins in a frame.</summary>
    [PerSession] private static partial bool updatedThisFrame { get; set; }

    /// <summary>A phase or a tip has just come up: a tap that was meant for something else doesn't count.</summary>
    [PerSession] private static partial bool freshInPhase { get; set; }

    /// <summary>What the step asks the player to press has gone: the step begins again once it is back.</summary>
    [PerSession] private static partial bool isTargetLost { get; set; }

    [PerSession] private static partial TutorialBlocker? blocker { get; set; }

    private static TutorialBlocker? Overlay() => blocker.OrNull();

    /// <summary>Begins a step, if it is the next one.</summary>
    public static bool RunTutorial(TutorialStep wanted, TutorialObject mark)
    {
        if (!TutorialPhases.All.TryGetValue(wanted, out var next) || !next.canBegin()) return false;
        // Steps in between that have nothing to teach now are passed over. One whose target was lost begins again.
        if (wanted == TutorialStep.TapBootCamp && step == TutorialStep.TapMissionButton)
            CurrentStep = TutorialStep.TapGalaxySystemNode;
        // A player who has turned an opponent down is still on the map.
        else if (wanted == TutorialStep.MidBreak && step == TutorialStep.SecondBattleTapMissionButton)
            CurrentStep = TutorialStep.TapSecondMission;
        else if (wanted >= TutorialStep.ExpGoodLuck && step == TutorialStep.ExpGoodLuck
                && UserManager.Instance.user.HasUserRegisterAccount)
            CurrentStep = TutorialStep.TapOption;
        else if (wanted == TutorialStep.AdvanceBattleMonitor && step == TutorialStep.AdvanceBattleIntroEnergyBar
                && BattleLessons.IsLaserFull)
            CurrentStep = TutorialStep.AdvanceBattleIncreaseLaserPower;
        else if (wanted == step && isTargetLost) CurrentStep = step - 1;
        var waitsForTap = isUnread && TutorialBlocker.blockersAreUp;
        if (!tutorialing || updatedThisFrame || wanted != step + 1 || !isCurrentPhaseEnd || waitsForTap) return false;
        if (PassOver(wanted))
        {
            BroadcastDoTutorial();
            return false;
        }
        if (wanted == TutorialStep.SecondBattleTapMissionButton && NeedsRepair) next = TutorialPhases.RepairFirst;
        if (wanted == TutorialStep.TapOption && MenuPanelController.IsMenuPanelOpen) next = TutorialPhases.Register;
        // The server hears of each step when the next one begins. The last ones have no next one, and are reported at
        // once.
        UserManager.Instance.UpdateTutorialStep(
            (int)(wanted is TutorialStep.EndPhase or TutorialStep.EndAITutorial ? wanted : step));
        updatedThisFrame = true;
        isCurrentPhaseEnd = false;
        isTargetLost = false;
        currentDescriptionIndex = BeforeFirstLine;
        currentPhaseObject = mark;
        phase = next;
        CurrentStep = wanted;
        isUnread = next.IsOnlyRead;
        if (next.panToObject) GameController.CurrentSceneController?.PanCameraToTarget(mark.Object);
        RevealTutorialObject();
        Settle(Settling);
        After(Wait.EndOfFrame, static () => updatedThisFrame = false);
        return true;
    }

    /// <summary>The player has done what a step asks for.</summary>
    public static void StepComplete(TutorialStep done)
    {
        if (!isKnown) return;
        if (tutorialing && done == step)
        {
            currentDescriptionIndex = BeforeFirstLine;
            isCurrentPhaseEnd = true;
            isUnread = false;
            isTargetLost = false;
            BroadcastDoTutorial();
            DetermineTutorialVisibility(done);
        }
        AnalyticsHelper.LogEvent("tutorial_progress", ("step", (int)done));
    }

    /// <summary>The player has left the situation of a step: its lesson begins again.</summary>
    public static void DropTutorialStep(TutorialStep dropStep)
    {
        if (!tutorialing) return;
        if (Drops.TryGetValue(dropStep, out var drop) && step >= drop.From && step <= drop.To) CurrentStep = drop.Then;
        isCurrentPhaseEnd = true;
        isUnread = false;
        isTargetLost = false;
        BroadcastDoTutorial();
        DetermineTutorialVisibility(step);
    }

    /// <summary>
    /// The target of the lesson is gone. Its dark screen goes, too, or the player couldn't press anything.
    /// </summary>
    internal static void TargetLost()
    {
        isTargetLost = true;
        Overlay()?.Hide();
    }

    /// <summary>Lights another object in the same step. A tip shown at that moment is about something else.</summary>
    public static void UpdateFocusObjectOfPhase(SceneObject thing, TutorialStep of)
    {
        if (tutorialing && of == step && !TutorialTips.showingTip) Overlay()?.Focus(thing);
    }

    /// <summary>The guide doesn't hide where the player aims.</summary>
    public static void SetTutorialPanelAlpha(float alpha)
    {
        if (tutorialing && TutorialBlocker.blockersAreUp) Overlay()?.tutorialStoryPanel.FadeTo(alpha, 0.1);
    }

    /// <summary>A tap on the dark.</summary>
    internal static void BlockerTouched()
    {
        if (Overlay() is not { } overlay) return;
        if (overlay.SkipTextAnimation() || freshInPhase) return;
        if (TutorialTips.isTutorialTip)
        {
            overlay.Leave();
            return;
        }
        if (phase == null) return;
        if (!(phase.tapBlackPass && isCurrentPhaseEnd)) RevealTutorialObject();
        else if (phase.breakTutorial) overlay.Leave();
        else
        {
            isUnread = false;
            BroadcastDoTutorial();
            DetermineTutorialVisibility(step);
        }
    }

    private static void RevealTutorialObject()
    {
        if (phase == null || currentDescriptionIndex + 1 >= phase.Lines.Length) return;
        currentDescriptionIndex++;
        isCurrentPhaseEnd = currentDescriptionIndex == phase.Lines.Length - 1;
        ShowLine();
    }

    /// <summary>All lines but the last are read in the dark.</summary>
    private static void ShowLine()
    {
        if (phase == null) return;
        TutorialTips.isTutorialTip = false;
        var line = phase.Lines[currentDescriptionIndex];
        var mark = currentPhaseObject.OrNull();
        var isLight = phase.staysLight && isCurrentPhaseEnd;
        var isDrag = phase.Type == TutorialType.Drag;
        var overlay = SetupTutorialCanvas();
        if (!isCurrentPhaseEnd || mark == null || phase is { Type: TutorialType.Wait, focusObject: false })
            overlay.RevealObject(line, yields: isLight && phase.breakTutorial, staysLight: isLight);
        else overlay.RevealObject(line, mark.Object,
            about: mark.about.OrNull() ?? (isDrag ? mark.reference.OrNull() : null),
            dragTo: isDrag ? mark.reference.OrNull() ?? mark.Object : null, reverse: phase.reverseDrag,
            pointsAt: !phase.focusObject,
            catchesTarget: phase.IsOnlyRead,
            yields: phase.breakTutorial, staysLight: phase.staysLight, how: phase.hint);
    }

    /// <summary>
    /// Decides in the next frame whether the lesson stays on the screen: if no other step has begun by then, it leaves.
    /// </summary>
    private static void DetermineTutorialVisibility(TutorialStep since) => After(Wait.Frame, () =>
    {
        if (step != since || Overlay() is not { } overlay) return;
        if (since is not TutorialStep.EndPhase && since != LastTutorialStep) overlay.Hide();
        else
        {
            // The lessons are over, unless the second course begins
            // here. The next start of the game decides in the same way.
            tutorialing = CanRunAITutorial;
            overlay.Leave();
        }
    });

    /// <summary>What has just come up is seen for some seconds before a tap can be meant for it.</summary>
    internal static void Settle(double seconds)
    {
        freshInPhase = true;
        After(Wait.Seconds(seconds), static () => freshInPhase = false);
    }

    private static void After(Wait time, Action then)
    {
        SetupTutorialCanvas().Run(Steps());

        IEnumerator<Wait> Steps()
        {
            yield return time;
            then();
        }
    }

    internal static TutorialBlocker SetupTutorialCanvas()
    {
        if (Overlay() is { } made) return made;
        blocker = Templates.Current.Get("Tutorial/TutorialCanvas").Make<TutorialBlocker>();
        World.Current.Keep(blocker.Object);
        return blocker;
    }
}
