using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>What a ship has: the quantity of each item, and the charges in each room.</summary>
internal sealed record Stocks(Dictionary<int, int> Items, Dictionary<int, int> Charges)
{
    public static Stocks Of(QVShip ship) => new(
        ship.Items.Where(static item => item.ItemId != 0).DistinctBy(static item => item.ItemId)
            .ToDictionary(static item => item.ItemId, static item => item.Quantity),
        ship.Rooms.ToDictionary(static room => room.RoomId, static room => room.CapacityUsed));
}
