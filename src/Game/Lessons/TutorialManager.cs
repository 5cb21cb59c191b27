using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Leads new players through their first minutes, and those with a Command Center through its use: one step after
/// another, each with what it is about lit and everything else dark. The words are in <see cref="TutorialPhases"/>, the
/// places in marks.
/// </summary>
public static partial class TutorialManager
{
    /// <summary>
    /// Levels of the ship: the first at which nobody needs the first course any more, and the last with lessons.
    /// </summary>
    private const int FirstFreeLevel = 4, LastLevel = 9;

    /// <summary>The room of the second course.</summary>
    public const int CommandCenter = 82;

    /// <summary>The step that is running or ran last.</summary>
    [PerSession] private static partial TutorialStep step { get; set; }

    /// <summary>Steps may begin.</summary>
    [PerSession] public static partial bool tutorialing { get; private set; }

    /// <summary>The player's progress is known. Before that nothing is held back.</summary>
    [PerSession] private static partial bool isKnown { get; set; }
    [PerSession] public static partial bool tutorialSkipped { get; private set; }

    /// <summary>
    /// That step for the lessons themselves. The rest of the game goes by <see cref="currentStep"/>.
    /// </summary>
    public static TutorialStep CurrentStep
    {
        get => step;
        set
        {
            Log.Info($"Current Tutorial Step set to: {value}({(int)value})");
            step = value;
        }
    }

    /// <summary>
    /// The step by which the rest of the game goes. While the progress is unknown it is the last one, which holds
    /// nothing back.
    /// </summary>
    public static TutorialStep currentStep => isKnown ? step : TutorialStep.EndPhase;

    public static TutorialStep LastTutorialStep =>
        FeatureManager.showAITutorial ? TutorialStep.EndAITutorial : TutorialStep.EndPhase;

    public static bool TutorialCompleted
    {
        get
        {
            if (!isKnown || tutorialSkipped) return true;
            var reached = Math.Max((int)step, UserManager.Instance.user.TutorialStatus);
            if (Level < FirstFreeLevel) return reached >= (int)TutorialStep.EndPhase;
            var isSecondCourseAway = FeatureManager.showAITutorial && !CanRunAITutorial;
            return isSecondCourseAway || reached >= (int)LastTutorialStep;
        }
    }

    /// <summary>
    /// The display receives pointer events. In a lesson, the overlay says which parts of it can be pressed; between
    /// two, everything works.
    /// </summary>
    public static bool TutorialUIUnlocked => TutorialCompleted || tutorialing;

    public static bool CanRunAITutorial =>
        step is >= TutorialStep.EndPhase and < TutorialStep.EndAITutorial && Ship?.Rooms.Any(static room =>
            room is
            {
                RoomStatus: RoomStatus.Normal or RoomStatus.Upgrading,
                RoomDesign.RootRoomDesignId: CommandCenter
            }) == true;

    public static bool IsEndPhaseSatisfied
    {
        get
        {
            if (tutorialSkipped) return true;
            if (Level >= FirstFreeLevel) return step >= LastTutorialStep || !CanRunAITutorial;
            return step >= TutorialStep.EndPhase && Level > 1;
        }
    }

    /// <summary>Camera and selection stand still.</summary>
    public static bool ScreenLock => tutorialing && !TutorialCompleted && TutorialBlocker.blockersAreUp;

    /// <summary>The screen is dark but for one object, and only that can be pressed.</summary>
    public static bool IsDark => ScreenLock && !TutorialTips.showingTip && phase is not { staysLight: true };

    /// <summary>Escape does what the lit close button would.</summary>
    public static bool IsCloseButtonLit => currentPhaseObject.OrNull() is { } mark
        && MenuPanelController.GetVisibleMenuPanel() is { closeButton: { } cross } && mark.Object == cross;

    /// <summary>Escape would lead out of a lesson's scene.</summary>
    public static bool ShortcutsDisabled =>
        isKnown && !tutorialSkipped && GameController.CurrentScene != GameSceneName.IntroScene
            && step is <= TutorialStep.ExpMoreRoom and not TutorialStep.MidBreak;

    /// <summary>The bedroom is to get another bed, through its details.</summary>
    public static bool TeachesToUpgrade =>
        !TutorialCompleted && step is >= TutorialStep.DesUpgradeBedroom and < TutorialStep.WaitBedroomUpgrade;

    /// <summary>Less than half of the hull is left. Its maximum is in hundredths.</summary>
    public static bool NeedsRepair => Ship is { } ship && ship.ShipCurrentHP * 2 < ship.MaxHp / 100;

    private static QVMainShip? Ship => ShipManager.HasInstance ? ShipManager.Instance.PlayerShip : null;
    private static int Level => Ship?.ShipDesign?.ShipLevel ?? 1;

    /// <summary>Goes on with the lessons where the player left off.</summary>
    public static void LaunchTutorial()
    {
        var isOver = step >= LastTutorialStep || step >= TutorialStep.EndPhase && !CanRunAITutorial;
        if (!isKnown || UserManager.stationLogin || tutorialSkipped || Level > LastLevel || isOver) return;
        StartTutorial();
        BroadcastDoTutorial();
        // The screen must not stay dark if no step begins now.
        DetermineTutorialVisibility(step);
    }

    /// <summary>Begins the lessons about the Command Center, once the player has one.</summary>
    public static void StartAITutorial()
    {
        if (!FeatureManager.showAITutorial || !isKnown || tutorialSkipped
                || step is < TutorialStep.EndPhase or >= TutorialStep.EndAITutorial
                || Level is < FirstFreeLevel or > LastLevel)
            return;
        CurrentStep = TutorialStep.EndPhase;
        StartTutorial();
        BroadcastDoTutorial();
    }

    /// <summary>All marks ask for their steps.</summary>
    public static void BroadcastDoTutorial()
    {
        if (tutorialing) World.Current.FindAll<TutorialObject>().ForEach(static mark => mark.runCallTutorial());
    }

    /// <summary>
    /// Goes back before a step, so that it can begin again. False if the player hasn't got that far yet.
    /// </summary>
    public static bool CheckResetTutorialToStep(TutorialStep wanted)
    {
        if (step < wanted - 1) return false;
        CurrentStep = wanted - 1;
        return true;
    }

    public static void SwitchOffTutorial()
    {
        tutorialing = false;
        Overlay()?.Hide();
    }

    /// <summary>The guide leaves.</summary>
    public static void FadeOutTutorial()
    {
        if (tutorialing || TutorialTips.showingTip) Overlay()?.Leave();
    }

    /// <summary>The guide leaves: the view flies elsewhere, or the player wants no more tips.</summary>
    public static void HideTutorialElements() => Overlay()?.Leave();

    /// <summary>Forgets the lessons of the previous player when another one logs in.</summary>
    public static void ResetStates()
    {
        Overlay()?.Hide();
        isKnown = false;
        tutorialing = false;
        tutorialSkipped = false;
        TutorialTips.tipsSkipped = false;
        step = TutorialStep.None;
    }

    /// <summary>Ends what the guide shows and says with its scene.</summary>
    public static void SceneChangedResetTutorialState()
    {
        Overlay()?.SceneChangedResetState();
        GuideVoice.End();
    }

    private static void StartTutorial()
    {
        tutorialing = true;
        isCurrentPhaseEnd = true;
        isUnread = false;
        isTargetLost = false;
        Log.Info("Tutorial Started");
    }
}
