/*
 * Shows one task's progress, animates it from the last known value to the present one, and tells
 * its owner when it should go. SetTaskProgress must come before AnimateUI, which otherwise only
 * logs a warning. A tap and a swipe both end in DismissNow, which calls one of the two delegates
 * the owner has set and tells it whether a swipe was the cause.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Slides in when a task has moved on, and counts its bar up to the new value. A tap or a swipe upwards puts it away.
/// </summary>
public sealed class TaskProgressNotification : Component, ITaskNotification
{
    private const double CountTime = 0.5;
    private const float SwipeUp = 5, ReachBelow = 10;

    public Image icon = null!;
    public Label descriptionText = null!;
    public Image completedIcon = null!;
    public Bar progressBar = null!;
    public Label progressText = null!;

    private TaskProgress? taskProgress;
    private bool wasTapped;
    private Action<bool>? dismissDelegate;
    private Action<bool>? dismissNowDelegate;
    private float? startTouchPosition;

    /// <summary>
    /// Stays true from the tap until ClearModelReference drops the progress. A swipe doesn't set
    /// it.
    /// </summary>
    public bool IsDismissing => wasTapped && taskProgress != null;

    /// <summary>
    /// Without a task design the goal is 1.
    /// </summary>
    private int Goal => taskProgress?.task.TaskDesign?.ObjectiveAmount ?? 1;

    public void SetTaskProgress(TaskProgress newTaskProgress)
    {
        taskProgress = newTaskProgress;
        completedIcon.Object.Active = false;
        RefreshUI();
        descriptionText.Text = newTaskProgress.task.TaskDesign?.Description ?? "No Task Description".Translate();
        UpdateProgress(newTaskProgress.lastProgressValue);
    }

    public void RefreshUI() =>
        icon.SetImageSprite(taskProgress?.task.TaskDesign?.IconSprite, shouldPersistSprite: true);

    public void AnimateUI()
    {
        if (taskProgress is not { } progress)
        {
            Log.Warning("TaskProgressNotification has no taskProgress! Cannot animate UI! (TaskProgressNotification.AnimateUI)");
            return;
        }
        // Setting the same progress again hides the completed mark and puts the bar back to the
        // old value, so the count can be replayed.
        SetTaskProgress(progress);
        // Rounding each step keeps the text to whole numbers while the bar counts.
        Motion.Count(this, progress.lastProgressValue, progress.task.ProgressValue, CountTime,
            value => UpdateProgress(MathF.Round(value))).Then(AnimateComplete);
        SoundManager.Instance.PlaySound("TaskProgression.ogg", endTime: 0.5f);
    }

    public void UpdateProgress(float value)
    {
        progressText.Text = $"{value}/{Goal}";
        // 3 of 5 fills 0.6. The bar stops at full when the value passes the goal, and a goal of 0
        // is divided as 1.
        progressBar.Value = Math.Min(1, value / Math.Max(1, Goal));
    }

    public void AnimateComplete()
    {
        // Runs after each count, but only a task that has reached its goal gets the sound and the
        // mark.
        if (taskProgress == null || taskProgress.task.ProgressValue < Goal) return;
        SoundManager.Instance.PlaySound("TaskCompleted.ogg");
        completedIcon.Object.Active = true;
    }

    /// <summary>Puts the notification away after a tap.</summary>
    public void DismissNotification()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        wasTapped = true;
        DismissNow(bySwipe: false);
    }

    public void SetButtonState(bool state)
    {
        if (Get<Button>() is { } button) button.Interactable = state;
    }

    public void ClearModelReference() => taskProgress = null;

    public void SetDismissAction(Action<bool> action) => dismissDelegate = action;

    public void SetDismissNowAction(Action<bool> action) => dismissNowDelegate = action;

    protected override void OnFrame()
    {
        // Only a pointer held above this height counts, which is the notification's offset from
        // the screen's height less a margin of 10. Letting go or moving below it forgets the start
        // of the swipe.
        var lowest = Engine.Screen.Current.Height + Object.AnchoredPosition.Y - ReachBelow;
        if (PointerRouter.Current.Held.FirstOrDefault() is not { Position.Y: var y } || y <= lowest)
        {
            startTouchPosition = null;
            return;
        }
        // The first height seen is kept while the pointer is held; rising more than 5 above it is
        // a swipe.
        startTouchPosition ??= y;
        if (y - startTouchPosition > SwipeUp) DismissNow(bySwipe: true);
    }

    private void DismissNow(bool bySwipe)
    {
        // The "now" delegate takes precedence. Both are cleared before the call, so further frames
        // of the same swipe don't dismiss again.
        var dismiss = dismissNowDelegate ?? dismissDelegate;
        dismissNowDelegate = null;
        dismissDelegate = null;
        dismiss?.Invoke(bySwipe);
    }
}
