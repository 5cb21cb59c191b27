using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Reminders for players who aren't looking at the game.</summary>
public static partial class NotificationController
{
    private const double LongWait = 1800, ShortWait = 360;

    [PerSession(From = nameof(NewHandler))]
    private static partial NotificationHandler currentNotificationHandler { get; }

    public static void InitializeNotifications() => currentNotificationHandler.InitializeNotifications();

    /// <summary>Schedules a reminder, in place of the last one of this kind and identifier.</summary>
    /// <param name="date">On the device's clock, in UTC.</param>
    public static void SendNotification(string title, string message, DateTime date, NotificationType type,
        int identifier) =>
            currentNotificationHandler.SendNotification(title, message, date, type, identifier);

    public static void CancelNotification(NotificationType type, int identifier) =>
        currentNotificationHandler.CancelNotification(type, identifier);

    public static void CancelAllNotifications(bool clearData = true) =>
        currentNotificationHandler.CancelAllNotifications(clearData);

    /// <summary>Reminds the player when all collectors of the ship are full.</summary>
    public static void UpdateResourceNotification() =>
        UpdateResourceNotification(
            (ShipManager.Instance.PlayerShip?.CollectorsFullDate ?? default) - SharedManager.CurrentTime());

    /// <summary>
    /// Reminds the player when the collectors are full. For times between the two limits nothing changes, so that a
    /// reminder that is set stays.
    /// </summary>
    public static void UpdateResourceNotification(TimeSpan untilFull)
    {
        if (untilFull.TotalSeconds > LongWait)
            SendNotification("Resource Collection".Translate(), "Resource collectors are full!".Translate(),
                Clock.Current.DeviceUtc + untilFull, NotificationType.Resource, identifier: 0);
        else if (untilFull.TotalSeconds < ShortWait) CancelNotification(NotificationType.Resource, identifier: 0);
    }

    private static NotificationHandler NewHandler() => new AndroidNotificationHandler();
}
