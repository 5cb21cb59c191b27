namespace Quorvane.Game;

/// <summary>Shows messages at a date, on some devices even while the game is closed.</summary>
public interface IReminderService
{
    void RegisterGroup(string id, string name);
    void RegisterChannel(string id, string name, string description, string group, int importance);

    /// <summary>The number by which it can be cancelled.</summary>
    int Schedule(string channel, AndroidNotificationRecord notification);

    void Cancel(int id);
    void CancelAll();
}
