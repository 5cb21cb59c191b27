using Quorvane.Engine;

namespace Quorvane.Game;

public partial class RoomManager
{
    /// <summary>
    /// Has the device tell the player when the room is built, even if the game
    /// is closed then; takes it back when nothing is built there any more.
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
