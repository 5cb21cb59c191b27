namespace Quorvane.Game;

/// <summary>Questions about the rooms.</summary>
public partial class QVShip
{
    public int TotalRoomsUnderConstruction =>
        Rooms.Count(static room => room.RoomStatus is RoomStatus.Building or RoomStatus.Upgrading);

    /// <summary>Whether a room of this type is working.</summary>
    public bool HasRoomOfType(RoomType roomType) => Rooms.Any(room => room.RoomType == roomType && IsWorking(room));
    public List<QVRoom> GetRoomsByType(RoomType roomType) => [.. Rooms.Where(room => room.RoomType == roomType)];
    public QVRoom? GetRoomByRoomId(int roomId) => Array.Find(Rooms, room => room.RoomId == roomId);

    /// <summary>Counts rooms of a chain that have this level or a higher one.</summary>
    public int CountRoomsByRootRoomDesignAndLevel(int rootRoomDesignId, int level, bool includeInventory) =>
        Rooms.Count(room =>
            room.RoomDesign?.RootRoomDesignId == rootRoomDesignId && room.Level >= level
            && (includeInventory || room.RoomStatus != RoomStatus.Inventory));

    public int GetNumberOfRoomsOfSameDesignInInventory(int roomDesignId, int skinId) =>
        Rooms.Count(room => room.RoomStatus == RoomStatus.Inventory && room.RoomDesignId == roomDesignId
            && room.CurrentSkinId == skinId);

    /// <summary>
    /// Whether a room is on the ship and has been finished: it goes on working while it is upgraded. One with an
    /// unknown design does nothing.
    /// </summary>
    protected static bool IsWorking(QVRoom room) =>
        room.RoomStatus is RoomStatus.Normal or RoomStatus.Upgrading && room.RoomDesign != null;
}
