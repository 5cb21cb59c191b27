namespace Quorvane.Game;

/// <summary>The content of a notification, which slides in at the top of the window.</summary>
public interface NotificationInterface
{
    void SetButtonState(bool state);

    /// <summary>Called as the notification leaves, to forget what it was about.</summary>
    void ClearModelReference();

    /// <summary>The player has dealt with the matter while the notification waited for its turn.</summary>
    bool IsOutdated => false;

    /// <summary>What the player has asked of it is being done: it leaves after that.</summary>
    bool IsDismissing { get; }

    /// <summary>The action runs once what the player has asked for is done. Its argument is ignored.</summary>
    void SetDismissAction(Action<bool> action);

    /// <summary>
    /// The action runs when the player puts the notification away, or has dealt with the matter. Its argument is
    /// ignored.
    /// </summary>
    void SetDismissNowAction(Action<bool> action);

    /// <summary>Called when the notification has slid in.</summary>
    void AnimateUI();
}
