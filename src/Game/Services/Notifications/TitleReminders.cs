using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Shows in the title of the game's window what has ended, for players who are working in another one. A computer shows
/// nothing while the game is closed.
/// </summary>
public sealed class TitleReminders : SingletonManager<TitleReminders>, IReminderService
{
    /// <summary>
    /// A construction that ends cancels its reminder at that moment. A reminder due within this many seconds is shown
    /// all the same.
    /// </summary>
    private const double Moment = 1;

    private readonly Dictionary<int, AndroidNotificationRecord> waiting = [];
    private int last;

    public void RegisterGroup(string id, string name) { }
    public void RegisterChannel(string id, string name, string description, string group, int importance) { }

    public int Schedule(string channel, AndroidNotificationRecord notification)
    {
        last++;
        waiting[last] = notification;
        return last;
    }

    public void Cancel(int id)
    {
        if (waiting.Remove(id, out var reminder) && IsDue(reminder)) Show(reminder);
    }

    public void CancelAll() => waiting.Clear();

    protected override void OnFrame()
    {
        foreach (var (id, reminder) in waiting)
        {
            if (!IsDue(reminder)) continue;
            waiting.Remove(id);
            Show(reminder);
            return;
        }
    }

    protected override void OnFocus(bool focus)
    {
        if (focus) Screen.Current.Window.Notice = "";
    }

    private static bool IsDue(AndroidNotificationRecord reminder) =>
        reminder.date <= Clock.Current.DeviceUtc.AddSeconds(Moment);

    /// <summary>Shows the reminder, unless the player is in front of the game and sees what has ended.</summary>
    private static void Show(AndroidNotificationRecord reminder)
    {
        if (!Screen.Current.Window.HasFocus) Screen.Current.Window.Notice = reminder.message;
    }
}
