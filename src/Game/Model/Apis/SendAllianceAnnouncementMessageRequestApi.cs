/*
 * Adds a push-notification choice, off by default, to an alliance message.
 */
namespace Quorvane.Game;

public class SendAllianceAnnouncementMessageRequestApi : SendAllianceMessageRequestApi
{
    public bool IsPushNotification { get; set; }
}
