/*
 * Works out how much ammunition the ship can hold and how much space is taken. Capacity comes from
 * rooms whose design makes exactly that type and rank, use from the ship's own items, so stacks
 * lent by another ship take none.
 */
namespace Quorvane.Game;

/// <summary>Ammunition is stored by type and rank, in the rooms that build it.</summary>
public partial class QVShip
{
    /// <summary>
    /// Gas and minerals also get the hull's own capacity, whatever rank is asked for, so the result
    /// can be above 0 without a room.
    /// </summary>
    public int GetCapacityOfItem(ItemType itemType, int itemRank) =>
        Rooms.Where(room => IsWorking(room) && Holds(room.RoomDesign!, itemType, itemRank))
                .Sum(static room => room.RoomDesign!.Capacity)
        + itemType switch
        {
            ItemType.Gas => ShipDesign?.GasCapacity ?? 0,
            ItemType.Mineral => ShipDesign?.MineralCapacity ?? 0,
            _ => 0,
        };

    public int GetMaxStorageSpaceForAmmo(int itemRank, ItemType itemType) =>
        Finished().Where(room => Holds(room, itemType, itemRank)).Sum(static room => room.Capacity);
    public int GetMaxStorageSpaceForAmmo(ItemDesign itemDesign) =>
        GetMaxStorageSpaceForAmmo(itemDesign.Rank, itemDesign.ItemType);

    public int GetTotalStorageSpaceUsedForAmmo(ItemDesign itemDesign) =>
        SpaceOf(itemDesign.ItemType, itemDesign.Rank, static _ => true);

    protected static bool Holds(RoomDesign room, ItemType itemType, int itemRank) =>
        room.ManufactureType == itemType && room.ItemRank == itemRank;

    /// <summary>
    /// An item without a design counts as 0; 20 pieces with an ItemSpace of 2 take 40.
    /// </summary>
    protected int SpaceOf(ItemType type, int rank, Predicate<ItemDesign> test) => ItemsBelongingToShip.Sum(item =>
        item.ItemDesign is { } design && design.ItemType == type && design.Rank == rank && test(design)
            ? design.ItemSpace * item.Quantity
            : 0);
}
