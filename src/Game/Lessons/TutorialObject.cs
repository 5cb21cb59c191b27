using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Marks what steps of the tutorial are about. It asks for its steps whenever one could begin; only the next one does.
/// </summary>
public sealed class TutorialObject : Component
{
    private GameTask? asking;

    public List<TutorialStep> tutorialSteps = [];

    /// <summary>Asks again each time it is shown.</summary>
    public bool runOnEnable { get; set; } = true;

    /// <summary>Where a drag leads; null for one over the thing itself.</summary>
    [NotCopied] public SceneObject? reference { get; set; }

    /// <summary>What else the words are about: it is lit, too, but can't be pressed.</summary>
    public SceneObject? about;

    /// <summary>Marks an object as the one that these steps of the lessons point at.</summary>
    public static void Mark(SceneObject? thing, params IEnumerable<TutorialStep> steps) =>
        Mark(thing, dragTo: null, steps);

    public static void Mark(SceneObject? thing, SceneObject? dragTo, params IEnumerable<TutorialStep> steps)
    {
        if (!thing.IsAlive()) return;
        var mark = thing.GetOrAdd<TutorialObject>();
        mark.tutorialSteps = [.. steps];
        mark.reference = dragTo;
        mark.runCallTutorial();
    }

    public static void Unmark(SceneObject? thing) => thing.OrNull()?.Get<TutorialObject>()?.tutorialSteps.Clear();

    /// <summary>Asks for the next step of the lessons, once the scene is there and uncovered.</summary>
    public void runCallTutorial()
    {
        if (!TutorialManager.tutorialing || !IsRunning || asking is { HasEnded: false }) return;
        asking = Run(Ask());
    }

    protected override void OnStart() => runCallTutorial();

    protected override void OnEnabled()
    {
        if (runOnEnable) runCallTutorial();
    }

    private IEnumerator<Wait> Ask()
    {
        do yield return Wait.EndOfFrame;
        while (!IsReady);
        foreach (var step in tutorialSteps.ToList())
        {
            if (TutorialManager.RunTutorial(step, this)) yield break;
        }
    }

    private bool IsReady => GameController.CurrentScene != GameSceneName.LoadingScene && !SharedManager.IsChangingScene
        && (IHomeScene.Current?.gameReady ?? true) && AlertController.GetTransitionProgress() <= 0 && !IsCovered
        && !IsHandFull && !TutorialTips.showingTip
        // In a battle's first frame the ships are still growing, and the hand would miss them.
        && BattleController.Instance?.frames?.currentFrame != 1;

    /// <summary>A panel or an alert is open. The dark screen of a lesson would leave no way out of it.</summary>
    private bool IsCovered => AlertController.IsAnyAlertOpen || MenuPanelController.IsMenuPanelOpen
        && Object.GetAbove<MenuPanel>() != MenuPanelController.GetVisibleMenuPanel();

    /// <summary>
    /// The player is placing a room. A lesson must wait: in its darkness the room couldn't be put down, and most
    /// buttons are hidden until it is placed.
    /// </summary>
    private bool IsHandFull =>
        IHomeScene.Current is { IsPlacingRoom: true } && !tutorialSteps.Contains(TutorialStep.PlaceMiningRoom);
}
