using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Reminders that the device shows while the game is closed.</summary>
public static partial class NotificationController
{
    public static void CancelAllNotifications(bool clearData = true) => Later.Answer();
}
