namespace Quorvane.Game;

/// <summary>A computer shows nothing while the game is closed. Numbers are given all the same, so that the game keeps its book.</summary>
internal sealed class SilentReminders : IReminderService
{
    private int last;

    public void RegisterGroup(string id, string name) { }
    public void RegisterChannel(string id, string name, string description, string group, int importance) { }
    public int Schedule(string channel, AndroidNotificationRecord notification) => ++last;
    public void Cancel(int id) { }
    public void CancelAll() { }
}
