using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// An icon and a countdown above a crew member. Time runs on while it is hidden, but its end is only reported when it
/// is shown again.
/// </summary>
public sealed class CharacterNotification : Component
{
    private DateTime lastEndDate;
    private Action? lastEndAction;

    /// <summary>The seconds that the text shows; null before it shows any.</summary>
    private int? shown;

    public Image notificationIcon = null!;
    public Label notificationText = null!;
    public bool timerRunning { get; private set; }

    /// <summary>The figure in a room that the sign belongs to.</summary>
    [NotCopied] internal CharacterEntity? Figure { get; set; }

    public void SetNotificationIcon(SpriteDesign? sprite)
    {
        notificationIcon.SetImageSprite(sprite);
        notificationText.Object.Active = true;
    }

    public void SetNotificationStates(bool iconState, bool textState)
    {
        notificationIcon.Object.Active = iconState;
        notificationText.Object.Active = textState;
    }

    /// <summary>Starts a countdown, in place of one that is still running.</summary>
    public void StartTimer(DateTime endDate, Action? endAction)
    {
        lastEndDate = endDate;
        lastEndAction = endAction;
        timerRunning = true;
        shown = null;
        CountDown();
    }

    /// <summary>Stops the countdown; its end then raises no event.</summary>
    public void StopNotificationTimer() => timerRunning = false;

    protected override void OnFrame()
    {
        if (timerRunning) CountDown();
        if (Figure.IsAlive()) Object.AnchoredPosition = new(0, Figure.CountdownHeight());
    }

    private void CountDown()
    {
        var left = Math.Max(0, (int)(lastEndDate - SharedManager.CurrentTime()).TotalSeconds);
        if (left != shown) notificationText.Text = SharedManager.ConvertTimeToString(left);
        shown = left;
        if (lastEndDate > SharedManager.CurrentTime()) return;
        timerRunning = false;
        lastEndAction?.Invoke();
    }
}
