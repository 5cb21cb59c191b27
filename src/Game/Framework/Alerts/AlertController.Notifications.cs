using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Notices that slide in at the window's top and leave by themselves, one after another, or one below the other while
/// they can stack.
/// </summary>
public static partial class AlertController
{
    /// <summary>Where a notification's top edge is, relative to the window's.</summary>
    private const float Hidden = 40, Shown = -5;
    private const float Height = 40;
    private const double SlideTime = 0.3, LeaveAfter = 0.5;
    private const int ShownForMilliseconds = 3000;

    /// <summary>
    /// The next one waiting comes as soon as the last has slid in, and those already shown make room for it.
    /// </summary>
    [PerSession] public static partial bool notificationsCanStack { get; set; }

    /// <summary>Notifications wait while something else needs the window's top.</summary>
    [PerSession] private static partial bool notificationsHeld { get; set; }

    /// <summary>A notification is sliding in.</summary>
    [PerSession] public static partial bool notificationsGenerating { get; private set; }

    [PerSession] public static partial Action? notificationRefreshDelegate { get; set; }

    /// <summary>The number of the next notification.</summary>
    [PerSession(Start = 1)] private static partial int notificationsTracker { get; set; }

    /// <summary>
    /// Notifications waiting for their turn: not a stack, since the first to come is the first to be shown.
    /// </summary>
    [PerSession(From = nameof(NewQueue))]
    private static partial Queue<AlertNotification> notificationMessageStack { get; }
    [PerSession(From = nameof(NewList))] private static partial List<AlertNotification> activeNotifications { get; }

    /// <summary>
    /// The notification that is sliding out. It no longer counts as open, but still covers the place of the next one.
    /// </summary>
    [PerSession] private static partial AlertNotification? leavingNotification { get; set; }

    public static bool IsTopFree =>
        activeNotifications.Count == 0 && leavingNotification?.notificationObject.OrNull() == null;

    public static void ShowNotification(QVMessage message)
    {
        var notification = CreateNotification("Chat/ChatMenuInboxChatCellNotificationVariant", AlertType.Inbox);
        notification.notificationObject!.Get<IInboxNotification>()!.ShowMessage(message);
        ShowOrQueue(notification);
    }

    /// <summary>Reports a task's progress, if the player wants to know.</summary>
    public static void ShowNotification(TaskProgress taskProgress)
    {
        var wanted = Configuration.TaskProgressionDisplay;
        if (wanted == FeatureManager.TaskProgressionDisplay.Never
                || (wanted == FeatureManager.TaskProgressionDisplay.Completion && !taskProgress.task.IsCollectable))
            return;
        var notification = CreateNotification("TaskProgressNotification", AlertType.Task);
        notification.notificationObject!.Get<ITaskNotification>()!.SetTaskProgress(taskProgress);
        ShowOrQueue(notification);
    }

    public static AlertNotification CreateNotification(string path, AlertType alertType)
    {
        SetupAlertCanvas();
        var thing = Templates.Current.Get(path).Make(Canvas!.Object, active: false);
        thing.Name = $"{thing.Name}-{notificationsTracker}";
        var notification = new AlertNotification(notificationsTracker, thing, alertType);
        notificationsTracker++;
        return notification;
    }

    public static void BeginNotificationAnimation(AlertNotification? notification)
    {
        if (notification?.notificationObject.OrNull() is not { } rect)
        {
            Log.Warning("AlertNotification or its gameObject is null in BeginNotificationAnimation.");
            return;
        }
        Play(notification.alertType == AlertType.Task ? "TaskNotification.ogg" : "AlertNotification.ogg");
        notificationsGenerating = true;
        if (notificationsCanStack) MakeRoom();
        activeNotifications.Add(notification);

        rect.Active = true;
        rect.SetAnchors(new Vector2(0.5f, 1), new Vector2(0.5f, 1));
        rect.Pivot = new Vector2(0.5f, 1);
        rect.AnchoredPosition = new Vector2(0, Hidden);
        rect.MoveAnchoredTo(new Vector2(0, Shown), SlideTime);
        // A timer reports when the notification has arrived. The next one may push it down before its slide has ended.
        DelayAction(() => Arrived(notification), (int)(SlideTime * 1000));
        if (ContentOf(notification) is { } content) content.SetDismissNowAction(_ => Leave(notification, after: 0));
    }

    /// <summary>Holds new ones back, or lets them through.</summary>
    public static void HoldNotifications(bool hold)
    {
        notificationsHeld = hold;
        if (IsTopFree) ShowNext();
    }

    public static void RefreshNotifications() => notificationRefreshDelegate?.Invoke();

    /// <summary>Runs an action after some milliseconds, even if the scene has changed.</summary>
    public static void DelayAction(Action action, int delay) =>
        Motion.After(Clock.Current, delay / 1000.0, action).FollowsRealTime = true;

    private static void ShowOrQueue(AlertNotification notification)
    {
        if (!notificationsHeld && IsTopFree) BeginNotificationAnimation(notification);
        else notificationMessageStack.Enqueue(notification);
    }

    private static void ShowNext()
    {
        while (!notificationsHeld && notificationMessageStack.TryDequeue(out var next))
        {
            var waiting = next.notificationObject.OrNull();
            if (waiting?.Get<NotificationInterface>() is { IsOutdated: true })
            {
                waiting.Destroy();
                continue;
            }
            BeginNotificationAnimation(next);
            return;
        }
    }

    private static void MakeRoom()
    {
        foreach (var (at, other) in activeNotifications.Index())
        {
            if (other.notificationObject.OrNull() is { } rect)
                rect.MoveAnchoredTo(new Vector2(0, Shown - Height * (activeNotifications.Count - at)), SlideTime);
        }
    }

    private static void Arrived(AlertNotification notification)
    {
        notificationsGenerating = false;
        ContentOf(notification)?.AnimateUI();
        if (notificationsCanStack) ShowNext();
        DelayAction(() =>
        {
            if (ContentOf(notification) is { IsDismissing: true } content)
                content.SetDismissAction(_ => Leave(notification, LeaveAfter));
            else Leave(notification, LeaveAfter);
        }, ShownForMilliseconds);
    }

    /// <summary>Takes a notification away once, though both its time and the player may end it.</summary>
    private static void Leave(AlertNotification notification, double after)
    {
        if (!activeNotifications.Remove(notification)) return;
        leavingNotification = notification;
        if (ContentOf(notification) is { } content)
        {
            content.SetButtonState(state: false);
            content.ClearModelReference();
        }
        if (notification.notificationObject.OrNull() is { } rect)
            rect.MoveAnchoredTo(new Vector2(0, Hidden), SlideTime, after).Then(Gone);
        else Gone();

        void Gone()
        {
            if (leavingNotification == notification) leavingNotification = null;
            if (notification.notificationObject.OrNull() is { } left) left.Destroy();
            else Log.Error("AlertNotification gameObject is null in FinalCallback ");
            ShowNext();
        }
    }

    private static NotificationInterface? ContentOf(AlertNotification notification) =>
        notification.notificationObject.OrNull()?.Get<NotificationInterface>() is { } content && content.IsValid()
            ? content
            : null;

    private static Queue<AlertNotification> NewQueue() => [];
    private static List<AlertNotification> NewList() => [];
}
