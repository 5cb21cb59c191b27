using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Leads new players through their first minutes.</summary>
public static partial class TutorialManager
{
    /// <summary>The player has done what a step asks for.</summary>
    public static void StepComplete(TutorialStep step) => Later.Answer();

    /// <summary>No arrow of the old scene points into the next one.</summary>
    public static void SceneChangedResetTutorialState() => Later.Answer();
}
