/*
 * Measures what a room holds against its limit, and gives the pair from which Share makes a
 * fraction. Of takes the first case that fits the design and passes the amount through Limited.
 */
namespace Quorvane.Game;

/// <summary>How full a room is, and how much it holds.</summary>
public readonly record struct RoomCharges(int Used, int Capacity)
{
    public float Share => Capacity > 0 ? (float)Used / Capacity : 0;

    /// <summary>Null for rooms that hold nothing.</summary>
    public static RoomCharges? Of(QVRoom room, QVShip ship, DateTime now)
    {
        if (room.RoomDesign is not { } design) return null;
        if (design.RoomType == RoomType.Storage)
        {
            var stored = design.ManufactureType == ItemType.Equipment
                ? ship.TotalItemSpaceUsed
                : ship.GetAllItemsByType(design.ManufactureType).Sum(static item => item.Quantity);
            return Limited(stored, design.Capacity);
        }
        if (design.RoomType == RoomType.Recycling) return Limited(room.CapacityUsed, design.Capacity);
        // Storage and recycling rooms are answered above, so they have a fill even without a rate
        // or a refill cost.
        if (design.ManufactureRate <= 0 && design.RefillCost.Count == 0) return null;
        if (design.ManufactureType == ItemType.Capacity) return Limited(Production.Charges(room, now), design.Capacity);
        var isStarbasePrinter = design.RoomType == RoomType.Printer && UserManager.stationLogin;
        if (design.ManufactureCapacity < 1 || isStarbasePrinter) return Limited(room.CapacityUsed, design.Capacity);
        return Limited(Production.Gathers(design) ? Production.Produced(room, now) : room.CapacityUsed,
            design.ManufactureCapacity);
    }

    /// <summary>
    /// With a capacity of 100, 120 used becomes 100 and -5 becomes 0; a negative capacity gives 0
    /// used, and Share is then 0.
    /// </summary>
    private static RoomCharges Limited(int used, int capacity) =>
        new(Math.Clamp(used, 0, Math.Max(0, capacity)), capacity);
}
