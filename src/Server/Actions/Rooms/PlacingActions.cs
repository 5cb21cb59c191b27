using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Rooms change their places, on the ship and in the inventory.</summary>
internal static class PlacingActions
{
    [Action("/RoomService/ListRoomsViaAccessToken")]
    public static Reply List(Ask ask) => new() { { "Rooms", ask.Ship.QVMainRooms } };

    /// <summary>Moves a room. A stored one begins to work when it is placed.</summary>
    [Action("/RoomService/MoveRoom", Right = nameof(AlliancePermissions.canMoveRoom))]
    public static Reply Move(Ask ask)
    {
        var room = Rooms.Named(ask);
        var row = ask.Int("row");
        var column = ask.Int("column");
        Rooms.CheckPlace(ask, Rooms.DesignOf(room), row, column, room);
        if (room.RoomStatus == RoomStatus.Inventory) room.LeaveStorage(row, column, ask.Now);
        else
        {
            room.Row = row;
            room.Column = column;
        }
        ask.Save(room);
        return new Reply { room };
    }

    /// <summary>
    /// Lets two rooms of the same size change places; one of them may come from the inventory, and the other then goes
    /// there.
    /// </summary>
    [Action("/RoomService/SwapRoom", Right = nameof(AlliancePermissions.canMoveRoom))]
    public static Reply Swap(Ask ask)
    {
        var (a, b) = (Rooms.Named(ask), Rooms.Named(ask, "newRoomId"));
        if (a == b || a.RoomStatus == RoomStatus.Inventory && b.RoomStatus == RoomStatus.Inventory)
            throw new Refusal("These rooms can't change places.");
        var (moving, held) = a.RoomStatus == RoomStatus.Inventory ? (a, b) : (b, a);
        Rooms.CheckPlace(ask, Rooms.DesignOf(moving), held.Row, held.Column, moving, maySwap: true);
        if (moving.RoomStatus == RoomStatus.Inventory)
        {
            ask.Need(static may => may.canRemoveRoom);
            if (held.IsConstructing) throw new Refusal("This room can't be stowed now.");
            var (row, column) = (held.Row, held.Column);
            Rooms.Store(ask, held);
            moving.LeaveStorage(row, column, ask.Now);
        }
        else (moving.Row, moving.Column, held.Row, held.Column) = (held.Row, held.Column, moving.Row, moving.Column);
        ask.Save(moving);
        ask.Save(held);
        return new Reply { a, b };
    }

    [Action("/RoomService/RemoveRoom", Right = nameof(AlliancePermissions.canRemoveRoom))]
    public static Reply Remove(Ask ask)
    {
        var room = Rooms.Named(ask);
        if (room.IsConstructing) throw new Refusal("This room can't be stowed now.");
        Rooms.Store(ask, room);
        return [];
    }
}
