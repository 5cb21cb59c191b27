namespace Quorvane.Game;

/// <summary>Members that the game doesn't use, kept for their names.</summary>
public partial class QVShip
{
    /// <summary>
    /// The space that ammunition takes, counting only kinds that a room of this level can build and
    /// the player has researched.
    /// </summary>
    public int GetTotalStorageUsedForItemType(ItemType itemType, int rank, int level) =>
        SpaceOf(itemType, rank,
            design => design.MinRoomLevel <= level && QVResearch.IsCompleted(design.RequiredResearchDesignId));

    public int TotalCrewOnShip => Characters.Count(static member => member.RoomId != 0);

    public int CountCharactersByRootCharacterDesign(int characterDesignId) =>
        Characters.Count(member => member.CharacterDesign?.RootCharacterDesignId == characterDesignId);

    /// <summary>Counts crew of this level or a higher one. The next three methods take a lowest value, too.</summary>
    public int CountCharactersByLevel(int level) => Characters.Count(member => member.Level >= level);
    public int CountCharactersByLevelOnShip(int level) =>
        Characters.Count(member => member.RoomId != 0 && member.Level >= level);
    public int CountCharactersByRarity(Rarity rarity) =>
        Characters.Count(member => member.CharacterDesign?.Rarity >= rarity);
    public int CountCharactersByRarityOnShip(Rarity rarity) =>
        Characters.Count(member => member.RoomId != 0 && member.CharacterDesign?.Rarity >= rarity);

    /// <summary>What the shields hold, without those that are shot to pieces.</summary>
    public double AvailableShield => Hundredths * WorkingShields().Where(static room => room.Hp > 0)
        .Sum(static room => (double)room.RoomDesign!.Capacity);

    public List<QVItem> GetAllAvailableItemsByType(ItemType type) =>
        ItemsWhere(item => item.ItemDesign?.ItemType == type && item.QuantityAvailable > 0);

    public QVItem? GetMissileItemByMissileDesignId(int missileDesignId) =>
        ItemsBelongingToShip.Find(item => item.ItemDesign?.MissileDesignId == missileDesignId);
    public QVItem? GetCraftItemByCraftDesignId(int craftDesignId) =>
        ItemsBelongingToShip.Find(item => item.ItemDesign?.CraftDesignId == craftDesignId);

    public int TotalRoomsBuilding => Rooms.Count(static room => room.RoomStatus == RoomStatus.Building);
    public int TotalRoomsNormalOrUpgrading => Rooms.Count(IsWorking);
    public int TotalFunctioningReactors =>
        Rooms.Count(static room => room.RoomType == RoomType.Reactor && IsWorking(room));

    public bool HasRoom(int roomId) => GetRoomByRoomId(roomId) != null;

    public int CountRoomsByRoomDesign(int roomDesignId) => Rooms.Count(room => room.RoomDesignId == roomDesignId);

    public int GetTotalRoomsOfRoomTypeAndStatus(RoomType roomType, RoomStatus status) =>
        Rooms.Count(room => room.RoomType == roomType && room.RoomStatus == status);
    public int GetTotalRoomsWithRootRoomDesignId(int roomDesignId) =>
        Rooms.Count(room => room.RoomDesign?.RootRoomDesignId == roomDesignId);

    public double TotalTravelTime => this.StarSystemTravelTime;
}
