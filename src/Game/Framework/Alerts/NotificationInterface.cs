using System.Diagnostics.CodeAnalysis;
using Quorvane.Engine;

namespace Quorvane.Game;

public enum AlertType { Inbox = 0, Task = 1 }

/// <summary>What slides in at the top of the window.</summary>
public interface NotificationInterface
{
    void SetButtonState(bool state);

    /// <summary>It leaves and forgets what it tells of.</summary>
    void ClearModelReference();

    /// <summary>The player is swiping it away.</summary>
    bool IsDismissing { get; }

    /// <summary>Runs when the swipe ends.</summary>
    void SetDismissAction(Action<bool> action);

    /// <summary>Runs when the player puts it away at once.</summary>
    void SetDismissNowAction(Action<bool> action);

    /// <summary>It has arrived.</summary>
    void AnimateUI();
}

public interface IInboxNotification : NotificationInterface
{
    void ShowMessage(QVMessage message);
}

public interface ITaskNotification : NotificationInterface
{
    void SetTaskProgress(TaskProgress newTaskProgress);
}

public sealed record AlertNotification(int notificationId, SceneObject? notificationObject, AlertType alertType);

public static class NotificationInterfaceExtension
{
    public static bool IsValid([NotNullWhen(true)] this NotificationInterface? notification) =>
        notification is Component component ? component.IsAlive() && component.Object.ActiveInScene : notification != null;
}
