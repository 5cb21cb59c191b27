using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Leads new players through their first minutes.</summary>
public static partial class TutorialManager
{
    public static bool TutorialCompleted => Later.Answer(true);

    /// <summary>The player may use everything on the screen.</summary>
    public static bool TutorialUIUnlocked => TutorialCompleted;

    /// <summary>It is going on.</summary>
    public static bool tutorialing => Later.Answer(false);

    public static TutorialStep currentStep => Later.Answer(TutorialStep.EndPhase);

    /// <summary>Camera and selection stand still.</summary>
    public static bool ScreenLock => Later.Answer(false);
    public static bool ShortcutsDisabled => Later.Answer(false);

    /// <summary>Goes on where the player left off.</summary>
    public static void LaunchTutorial() => Later.Answer();

    /// <summary>The player has done what a step asks for.</summary>
    public static void StepComplete(TutorialStep step) => Later.Answer();

    /// <summary>The player has left the situation of a step: its lesson begins anew.</summary>
    public static void DropTutorialStep(TutorialStep dropStep) => Later.Answer();

    public static void FadeOutTutorial() => Later.Answer();

    /// <summary>No arrow of the old scene points into the next one.</summary>
    public static void SceneChangedResetTutorialState() => Later.Answer();
}
