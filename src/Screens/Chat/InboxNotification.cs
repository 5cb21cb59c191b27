using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// A letter that has just come, at the top of the window. It leaves
/// by itself, with a swipe upwards, or when its goods are taken.
/// </summary>
public sealed class InboxNotification : Component, IInboxNotification, IPointerTarget
{
    private const float MinSwipeLength = 5, PrizeWidth = 43, Margin = 5;

    public Letter letter = null!;

    /// <summary>These remove the notification. Their argument has no meaning.</summary>
    private Action<bool>? dismiss, dismissNow;
    private float startTouchPosition;

    public bool IsOutdated => letter.IsTaken;
    public bool IsDismissing => letter.isClaiming;

    /// <summary>
    /// Shows a message. The notification grows with the number of prizes, as far as the window is wide, so that its
    /// text keeps its place.
    /// </summary>
    public void ShowMessage(QVMessage message)
    {
        letter.Show(message);
        Object.Width = Math.Min(Object.Width + Math.Max(0, letter.prizes.Children.Count - 1) * PrizeWidth,
            Object.Parent!.Width - 2 * Margin);
    }

    public void SetButtonState(bool state) => letter.inboxCollectButton.Interactable = state;
    public void ClearModelReference() => letter.Forget();
    public void SetDismissAction(Action<bool> action) => dismiss = action;
    public void SetDismissNowAction(Action<bool> action) => dismissNow = action;

    /// <summary>The letter itself has nothing that moves.</summary>
    public void AnimateUI() { }

    public bool Takes(PointerKind kind) => kind is PointerKind.BeginDrag or PointerKind.Drag or PointerKind.EndDrag;

    public void Handle(PointerKind kind, PointerEvent pointer)
    {
        if (kind == PointerKind.BeginDrag) startTouchPosition = pointer.Position.Y;
        if (kind == PointerKind.EndDrag && pointer.Position.Y - startTouchPosition > MinSwipeLength)
            dismissNow?.Invoke(true);
    }

    protected override void OnCreated() => letter.Ended.Add(this, hasFailed =>
    {
        // The host lets a letter stay while its goods are on their way. If its time runs out in the meantime, it leaves
        // even after a failure.
        if (dismiss != null) dismiss(true);
        else if (!hasFailed) dismissNow?.Invoke(true);
    });
}
