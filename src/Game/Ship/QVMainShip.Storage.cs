namespace Quorvane.Game;

/// <summary>The space that is taken by what is being built, and the number of rules that the ship allows.</summary>
public partial class QVMainShip
{
    /// <summary>How many rules rooms and crew may have.</summary>
    public int MaximumAICommands => Rooms.Where(static room => room.RoomType == RoomType.Command && IsWorking(room))
        .Sum(static room => room.RoomDesign!.Capacity);

    /// <summary>Why a room or crew member can't have this many.</summary>
    public string? RulesObstacle(int count) =>
        count <= MaximumAICommands
            ? null
            : "You have reached the maximum amount of AI commands allowed. You may upgrade your Command room to increase this limit.";

    public int GetTotalItemsQueuedStorageUsedByItemDesign(ItemDesign itemDesign) =>
        QueuedSpace(itemDesign.ItemType, itemDesign.Rank);
    public int GetTotalItemsQueuedStorageUsedByRoomDesign(RoomDesign roomDesign) =>
        QueuedSpace(roomDesign.ManufactureType, roomDesign.ItemRank);

    public int GetTotalItemsByItemType(ItemType itemType) => ItemsBelongingToShip.Sum(item =>
        item.ItemDesign is { } design && design.ItemType == itemType
        && QVResearch.IsCompleted(design.RequiredResearchDesignId)
            ? item.Quantity
            : 0);

    public int GetTotalManufactureQueueCountForItem(int itemDesignId, int itemRank, RoomType roomType,
        ItemType itemType) =>
            Builders(itemRank, roomType, itemType)
                .Sum(room => room.ManufactureItemQueue.Find(entry => entry.resourceId == itemDesignId)?.quantity ?? 0);

    /// <summary>Puts aboard what all rooms have built by now.</summary>
    public void FinishAmmunition()
    {
        foreach (var room in QVMainRooms.Where(static room => room.RoomDesign?.IsAmmoRoom == true))
            room.UpdateManufactureQueue();
    }

    private int QueuedSpace(ItemType itemType, int rank) => QVMainRooms
        .Where(room => room.RoomStatus != RoomStatus.Inventory && room.ManufactureString.Length > 0
            && room.RoomDesign is { } design && Holds(design, itemType, rank))
        .Sum(static room => room.ManufactureSpaceUsed);

    private IEnumerable<QVMainRoom> Builders(int itemRank, RoomType roomType, ItemType itemType) =>
        QVMainRooms.Where(room => room.RoomDesign is { } design && design.RoomType == roomType
            && Holds(design, itemType, itemRank));
}
