namespace Quorvane.Game;

/// <summary>The content of a notification, which slides in at the top of the window.</summary>
public interface NotificationInterface
{
    void SetButtonState(bool state);

    /// <summary>It leaves and forgets what it tells of.</summary>
    void ClearModelReference();

    /// <summary>While it waited, the player has dealt with what it tells of.</summary>
    bool IsOutdated => false;

    /// <summary>The player is swiping it away.</summary>
    bool IsDismissing { get; }

    /// <summary>Runs when the swipe ends.</summary>
    void SetDismissAction(Action<bool> action);

    /// <summary>Runs when the player puts it away at once.</summary>
    void SetDismissNowAction(Action<bool> action);

    /// <summary>It has arrived.</summary>
    void AnimateUI();
}
