/*
 * Answers questions about the ship's rearm costs, lent crew, rooms and item storage, working each
 * answer out anew from the current state. The storage questions come in pairs, one asked by item
 * design and one by room design, and each pair ends in the same helper.
 */
using System.Collections.ObjectModel;

namespace Quorvane.Game;

/// <summary>Members that the game doesn't use, kept for their names.</summary>
public partial class QVMainShip
{
    /// <summary>Whether a rearm would cost something, and how much of what.</summary>
    public bool GetRearmCosts(out IReadOnlyDictionary<AmmoCategory, RearmObject> rearmObjects, out int totalMineralCost,
        out int totalGasCost, out int totalSupplyCost)
    {
        // One plan supplies the tallies, the totals and the result, so they agree. The out values
        // are filled in even when the result is false.
        var plan = new RearmPlan(this);
        rearmObjects = plan.Tallies;
        totalMineralCost = plan.Minerals;
        totalGasCost = plan.Gas;
        totalSupplyCost = plan.Supplies;
        return plan.HasCost;
    }

    /// <summary>The ship's own crew that is lent to the fleet now.</summary>
    public List<QVCharacter> DonatedOwnedCrew =>
        [.. Characters.Where(member => !member.DeploymentExpired && member.OwnerShipId == ShipId)];

    /// <summary>
    /// Rooms kept in the inventory are left out; any other status counts as placed.
    /// </summary>
    public int CountPlacedRoomsOfType(RoomType type) =>
        Rooms.Count(room => room.RoomStatus != RoomStatus.Inventory && room.RoomType == type);

    public int GetMaxCapacityByRoomDesign(RoomDesign roomDesign) =>
        GetMaxStorageSpaceForAmmo(roomDesign.ItemRank, roomDesign.ManufactureType);
    public int GetMaxCapacityByItemDesign(ItemDesign itemDesign) => GetMaxStorageSpaceForAmmo(itemDesign);

    /// <summary>
    /// Passes SpaceOf a test for completed research, where the room version below tests the room's
    /// level instead.
    /// </summary>
    public int GetTotalItemsStorageUsedByItemDesign(ItemDesign itemDesign) =>
        SpaceOf(itemDesign.ItemType, itemDesign.Rank,
            static design => QVResearch.IsCompleted(design.RequiredResearchDesignId));

    /// <summary>
    /// A design with MinRoomLevel 3 passes the test for a room of level 3 or higher, but not for
    /// level 2.
    /// </summary>
    public int GetTotalItemStorageUsedByRoomDesign(RoomDesign roomDesign) =>
        SpaceOf(roomDesign.ManufactureType, roomDesign.ItemRank, design => design.MinRoomLevel <= roomDesign.Level);

    /// <summary>
    /// IsWorking has to come first, since RoomDesign is then used as not null.
    /// </summary>
    public int ManufactureSpaceUsed(int rank, ItemType itemType) =>
        QVMainRooms.Where(room => IsWorking(room) && Holds(room.RoomDesign!, itemType, rank))
            .Sum(static room => room.ManufactureSpaceUsed);

    /// <summary>
    /// Sums the space of the target queues, whereas ManufactureSpaceUsed sums the space that rooms
    /// use now.
    /// </summary>
    public int GetTotalTargetManufactureSpaceUsedForRankAndType(int itemRank, RoomType roomType, ItemType itemType) =>
        Builders(itemRank, roomType, itemType).Sum(static room => room.GetTotalTargetManufactureQueueSpaceUsed());

    /// <summary>
    /// Returns the ship's own collection, not a copy, so a caller's changes reach the ship.
    /// </summary>
    public ObservableCollection<QVMainRoom> GetRooms() => mainRooms;
}
