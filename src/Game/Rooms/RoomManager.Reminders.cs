using Quorvane.Engine;

namespace Quorvane.Game;

public partial class RoomManager
{
    /// <summary>
    /// Lets the window's title tell when the room is built, for players who work in another
    /// window; takes that back when nothing is built there any more.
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
