using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>The orders of a battle's log that count: neither side commands the other's rooms and crew.</summary>
internal static class Orders
{
    public static string Of(QVBattle battle)
    {
        if (!battle.TakesOrders || string.IsNullOrWhiteSpace(battle.Commands) || battle.AttackingQVShip is not { } ship)
            return "";
        // An order to a crew member names no room, and one to a room no crew member: that id is 0 then.
        var rooms = ship.Rooms.Select(static room => room.RoomId).Append(0).ToHashSet();
        var crew = ship.Characters.Select(static member => member.CharacterId).Append(0).ToHashSet();
        var counted = QVCommand.ReadLog(battle.Commands)
            .FindAll(order => rooms.Contains(order.RoomId) && crew.Contains(order.CharacterId));
        return Log(counted.Select(static order => order.SerializeWithoutDefaults()));
    }

    /// <summary>Writes a log as games do.</summary>
    public static string Log(IEnumerable<string> orders) =>
        $"<UserCommands><Commands>{string.Concat(orders)}</Commands></UserCommands>";
}
