namespace Quorvane.Game;

/// <summary>The kind of a reminder. There is at most one for a kind and an identifier; the numbers lie in files.</summary>
public enum NotificationType
{
    None = 0, Resource = 1, UpgradeRoom = 2, UpgradeShip = 3, HealShip = 4, Dropship = 5, FirstPurchaseSale = 6, Training = 7, Travel = 8,
}

public interface NotificationHandler
{
    void InitializeNotifications();
    void SendNotification(string title, string message, DateTime date, NotificationType type, int identifier);
    void CancelNotification(NotificationType type, int identifier);
    void CancelAllNotifications(bool clearData);
}

/// <summary>A scheduled reminder as it lies in the file.</summary>
public sealed class AndroidNotificationRecord
{
    public NotificationType type;
    public int identifier;
    public string title = "";
    public string message = "";
    public DateTime date;
    public string smallIcon = "icon_0";
    public string largeIcon = "icon_1";
}
