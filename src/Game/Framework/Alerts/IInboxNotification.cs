/*
 * Contract for a notification whose content is one inbox message.
 */
namespace Quorvane.Game;

public interface IInboxNotification : NotificationInterface
{
    void ShowMessage(QVMessage message);
}
