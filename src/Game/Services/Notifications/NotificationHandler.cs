/*
 * Carries out the calls that NotificationController's static methods pass on;
 * AndroidNotificationHandler implements it.
 */
namespace Quorvane.Game;

public interface NotificationHandler
{
    void InitializeNotifications();
    void SendNotification(string title, string message, DateTime date, NotificationType type, int identifier);
    void CancelNotification(NotificationType type, int identifier);
    void CancelAllNotifications(bool clearData);
}
