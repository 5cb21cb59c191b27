namespace Quorvane.Game;

/// <summary>How much room is left for what is being built.</summary>
public partial class QVMainShip
{
    /// <summary>Crew that serves here and isn't lent to the fleet any more.</summary>
    public List<QVCharacter> DonatedOwnedCrew =>
        [.. Characters.Where(member => !member.DeploymentExpired && member.OwnerShipId == ShipId)];

    /// <summary>How many rules rooms and crew may have.</summary>
    public int MaximumAICommands => Rooms.Where(static room => room.RoomType == RoomType.Command && IsWorking(room))
        .Sum(static room => room.RoomDesign!.Capacity);

    /// <summary>Why a room or crew member can't have so many.</summary>
    public string? RulesObstacle(int count) =>
        count <= MaximumAICommands
            ? null
            : "You have reached the maximum amount of AI commands allowed. You may upgrade your Command room to increase this limit.";

    public int CountPlacedRoomsOfType(RoomType type) =>
        Rooms.Count(room => room.RoomStatus != RoomStatus.Inventory && room.RoomType == type);

    public int GetMaxCapacityByRoomDesign(RoomDesign roomDesign) =>
        GetMaxStorageSpaceForAmmo(roomDesign.ItemRank, roomDesign.ManufactureType);
    public int GetMaxCapacityByItemDesign(ItemDesign itemDesign) => GetMaxStorageSpaceForAmmo(itemDesign);

    public int GetTotalItemsQueuedStorageUsedByItemDesign(ItemDesign itemDesign) =>
        QueuedSpace(itemDesign.ItemType, itemDesign.Rank);
    public int GetTotalItemsQueuedStorageUsedByRoomDesign(RoomDesign roomDesign) =>
        QueuedSpace(roomDesign.ManufactureType, roomDesign.ItemRank);

    public int GetTotalItemsStorageUsedByItemDesign(ItemDesign itemDesign) =>
        SpaceOf(itemDesign.ItemType, itemDesign.Rank,
            static design => QVResearch.IsCompleted(design.RequiredResearchDesignId));

    public int GetTotalItemStorageUsedByRoomDesign(RoomDesign roomDesign) =>
        SpaceOf(roomDesign.ManufactureType, roomDesign.ItemRank, design => design.MinRoomLevel <= roomDesign.Level);

    public int GetTotalItemsByItemType(ItemType itemType) => ItemsBelongingToShip.Sum(item =>
        item.ItemDesign is { } design && design.ItemType == itemType
        && QVResearch.IsCompleted(design.RequiredResearchDesignId)
            ? item.Quantity
            : 0);

    public int ManufactureSpaceUsed(int rank, ItemType itemType) =>
        QVMainRooms.Where(room => IsFinished(room) && Holds(room.RoomDesign!, itemType, rank))
            .Sum(static room => room.ManufactureSpaceUsed);

    public int GetTotalTargetManufactureSpaceUsedForRankAndType(int itemRank, RoomType roomType, ItemType itemType) =>
        Builders(itemRank, roomType, itemType).Sum(static room => room.GetTotalTargetManufactureQueueSpaceUsed());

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
