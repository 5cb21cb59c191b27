using Quorvane.Engine;

namespace Quorvane.Game;

public partial class RoomManager
{
    /// <summary>
    /// Shows in the window's title when the room is built, for players who are working in another window; takes that
    /// back if nothing is being built there any more.
    /// </summary>
    public static void RemindOfConstruction(QVRoom room)
    {
        if (room.ConstructionTimeRemaining > 0)
            NotificationController.SendNotification("Room Construction Complete".Translate(),
                "{0} construction is now complete.".Filled(room.RoomName),
                Clock.Current.DeviceUtc.AddSeconds(room.ConstructionTimeRemaining), NotificationType.UpgradeRoom,
                room.RoomId);
        else NotificationController.CancelNotification(NotificationType.UpgradeRoom, room.RoomId);
    }
}
