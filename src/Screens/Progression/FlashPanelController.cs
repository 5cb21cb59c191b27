/*
 * Polls every two seconds for completed tasks and, when the screen is free, turns them into one
 * panel under this object. Watch asks for a count and its context, TakeMessage makes the text, and
 * CreateFlashPanelWithMessage shows it and holds other notifications until the panel is destroyed.
 * The context travels with the panel, so that a tap opens the season tasks or the objectives to
 * match.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Announces completed tasks as soon as nothing else is in the way. A tap leads to the reward.</summary>
public sealed class FlashPanelController : Component
{
    private const double LoopTime = 2, ShownFor = 6;

    public Template flashPanelPrefab = null!;

    protected override void OnEnabled() => Run(Watch());

    private IEnumerator<Wait> Watch()
    {
        while (true)
        {
            yield return Wait.Seconds(LoopTime);
            // A panel that still shows is a child of this object, so the first test keeps a second
            // one from being made beside it. Tasks are asked for only after these tests, so a
            // blocked round takes nothing.
            if (Object.Children.Count > 0 || !TutorialManager.TutorialCompleted || !AlertController.IsInputAvailable
                    || !AlertController.IsTopFree || MenuPanelController.IsMenuPanelOpen
                    || QVSInputManager.Cover != null)
                continue;
            var count =
                TaskManager.Instance.GetTotalAvailableCompleteTask(out var context, BPHeadquartersButton.LeadsAnywhere);
            if (count > 0 && TakeMessage(context, count) is { } message) CreateFlashPanelWithMessage(message, context);
        }
    }

    /// <summary>Names one task, or the number of several. They count as announced from then on.</summary>
    private static string? TakeMessage(TaskManager.TaskContextEnum context, int count)
    {
        var tasks = TaskManager.Instance;
        if (count == 1)
        {
            // Without a design there is no name to show: null skips the panel, and the loop asks
            // again two seconds later.
            if (tasks.GetAvaiableCompleteTask(context)?.TaskDesign is not { } design) return null;
            return "{0} successfully completed!".Filled(
                $"<color=orange>{design.Name} ({design.ObjectiveAmount}/{design.ObjectiveAmount})</color>");
        }
        tasks.ClearTasksComplete(context);
        var kind = (context == TaskManager.TaskContextEnum.Season ? "Season Tasks" : "Objectives").Translate();
        return $"<color=orange>{count} {kind}</color> <color=white>{"Completed".Translate()}!</color>";
    }

    /// <summary>The message keeps what it is about: other tasks may end in the meantime.</summary>
    private void CreateFlashPanelWithMessage(string message, TaskManager.TaskContextEnum context)
    {
        var panel = flashPanelPrefab.Make<FlashPanelBehaviour>(Object);
        panel.SetFlashMessage(message);
        panel.PlayAppearSound();
        AlertController.HoldNotifications(hold: true);
        // Covers both ways out, the tap and the six seconds, so the hold ends with the panel.
        panel.onDestroyDelegate = static () => AlertController.HoldNotifications(hold: false);
        Motion.After(panel, ShownFor, panel.Object.Destroy);
        panel.onClickDelegate = () =>
        {
            OnFlashPanelClicked(context);
            panel.Object.Destroy();
        };
    }

    private static void OnFlashPanelClicked(TaskManager.TaskContextEnum context)
    {
        SoundManager.Instance.PlaySound("menuOpen.ogg");
        if (context == TaskManager.TaskContextEnum.Season)
            BPPanelController.Open(first: BPPanelController.SubPanelEnum.TaskPanel);
        else LadderMenuPanel.Open(LadderMenuTab.Tasks);
    }
}
