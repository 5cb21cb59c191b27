namespace Quorvane.Game;

/// <summary>The rooms at which a rule can aim.</summary>
public sealed partial class BattleFrameController
{
    /// <summary>One list for each room that asks. It is good until that room asks again.</summary>
    private readonly Dictionary<int, List<RoomBattleEntity>> dicRoomBattleEntityListFromRoom = new(32);

    /// <summary>
    /// The rooms of the own ship, wrecks included, or of the target ship. Other categories name no ship
    /// and have no rooms.
    /// </summary>
    public static List<RoomBattleEntity> RoomEntitiesWithActionType(ConditionTypeCategory conditionTypeCategory,
        CategoryType roomCategoryType, RoomType roomType,
        ShipBattleEntity targetShip, ShipBattleEntity ownShip, bool includingDestructionRoom, int callerID,
        bool ignoreMaxHp) => conditionTypeCategory switch
    {
        ConditionTypeCategory.YourShip => ownShip.GetRoomEntitiesWithPowerByCategoryAndRoomType(roomCategoryType,
            roomType, true, callerID, 0, ignoreMaxHp),
        ConditionTypeCategory.EnemyShip => targetShip.GetRoomEntitiesWithPowerByCategoryAndRoomType(roomCategoryType,
            roomType, includingDestructionRoom, callerID, 0, ignoreMaxHp),
        _ => targetShip.Frames.Lists.Rooms.New(),
    };

    public List<RoomBattleEntity> GetValidRoomsFromRoomActionType(RoomBattleEntity controlRoom,
        ConditionTypeCategory conditionTypeCategory,
        CategoryType categoryType, RoomType roomType, bool targetDestruction)
    {
        var own = ShipOf(controlRoom);
        return Valid(controlRoom, own, RoomEntitiesWithActionType(conditionTypeCategory, categoryType, roomType,
            EnemyOf(own), own, targetDestruction, controlRoom.Object.Id, roomType == RoomType.Bridge));
    }

    public List<RoomBattleEntity> GetValidRoomsOfSameRoomTargetType(RoomBattleEntity controlRoom,
        RoomBattleEntity currentTarget, RoomType roomType, CategoryType categoryType, bool targetDestruction) =>
            Valid(controlRoom, ShipOf(controlRoom), OthersLike(currentTarget, roomType, categoryType,
                controlRoom.OwnerId == currentTarget.OwnerId || targetDestruction));

    public List<RoomBattleEntity> GetValidRoomsFromCharacterActionType(CharacterBattleEntity thisCharacter,
        ConditionTypeCategory conditionTypeCategory,
        CategoryType categoryType, RoomType roomType, bool targetDestruction)
    {
        var own = thisCharacter.ShipBattleEntity!;
        return Valid(thisCharacter, own, RoomEntitiesWithActionType(conditionTypeCategory, categoryType, roomType,
            EnemyOf(own), own, targetDestruction, thisCharacter.Object.Id, roomType == RoomType.Bridge));
    }

    public List<RoomBattleEntity> GetValidRoomsOfSameRoomTargetType(CharacterBattleEntity thisCharacter,
        RoomBattleEntity currentTarget, RoomType roomType, CategoryType categoryType, bool targetDestruction) =>
            Valid(thisCharacter, thisCharacter.ShipBattleEntity!, OthersLike(currentTarget, roomType, categoryType,
                thisCharacter.OwnerId == currentTarget.OwnerId || targetDestruction));

    /// <summary>The first target that stands. No random number is drawn.</summary>
    public RoomBattleEntity? GetRandomRoomTarget(RoomBattleEntity controlRoom) =>
        EnemyOf(ShipOf(controlRoom)).GetRoomEntitiesWithPowerByCategoryAndRoomType(CategoryType.None, RoomType.None,
            false, controlRoom.Object.Id, 0, false).FirstOrDefault();

    private ShipBattleEntity ShipOf(RoomBattleEntity room) =>
        room.Room?.ShipId == defendingShipEntity.QVShip.ShipId ? defendingShipEntity : attackingShipEntity;

    private static List<RoomBattleEntity> OthersLike(RoomBattleEntity target, RoomType roomType,
        CategoryType categoryType, bool includeDestroyed) =>
            ((ShipBattleEntity)target.shipEntity!).GetRoomEntitiesWithPowerByCategoryAndRoomType(categoryType, roomType,
                includeDestroyed, 0, target.Id, false);

    private List<RoomBattleEntity> Valid(RoomBattleEntity controlRoom, ShipBattleEntity own,
        List<RoomBattleEntity> candidates)
    {
        if (!dicRoomBattleEntityListFromRoom.TryGetValue(controlRoom.Object.Id, out var valid))
            dicRoomBattleEntityListFromRoom[controlRoom.Object.Id] = valid = [];
        valid.Clear();
        foreach (var room in candidates)
        {
            if (CanBeChosen(room, own)) valid.Add(room);
        }
        return valid;
    }

    /// <summary>The rooms that have a place for the crew member, or to which it is already going.</summary>
    private List<RoomBattleEntity> Valid(CharacterBattleEntity crew, ShipBattleEntity own,
        List<RoomBattleEntity> candidates)
    {
        var valid = Lists.Rooms.New();
        foreach (var room in candidates)
        {
            if (crew.TargetRoom?.Id != room.Id && room.GetCharacterPositionFromRoom(crew, false) == -1) continue;
            if (CanBeChosen(room, own)) valid.Add(room);
        }
        return valid;
    }

    private static bool CanBeChosen(RoomBattleEntity room, ShipBattleEntity own) =>
        room.DisableCount <= 0 && (room.InvulnerableCount <= 0 || room.OwnerId == own.OwnerId);
}
