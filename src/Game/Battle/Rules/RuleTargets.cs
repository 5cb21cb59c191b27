/*
 * Lists the rooms that a rule of a control room or a crew member may take as target. The GetValid
 * methods collect candidates, either from the ship that the category names or from the ship of the
 * current target, and hand them to one of the two Valid methods. Both keep the rooms that
 * CanBeChosen accepts, and the one for crew also asks for space. IsStillTarget judges a single
 * room without building a list. Results for a control room share one list for that room, so each
 * such call overwrites the one before.
 */
namespace Quorvane.Game;

/// <summary>The rooms at which a rule can aim.</summary>
public static class RuleTargets
{
    /// <summary>
    /// The rooms of the owner's ship, wrecks included, or of the target ship. Other categories name no ship and have no
    /// rooms.
    /// </summary>
    public static List<RoomBattleEntity> RoomEntitiesWithActionType(ConditionTypeCategory conditionTypeCategory,
        CategoryType roomCategoryType, RoomType roomType,
        ShipBattleEntity targetShip, ShipBattleEntity ownShip, bool includingDestructionRoom, int callerID,
        bool ignoreMaxHp) => conditionTypeCategory switch
        {
            ConditionTypeCategory.YourShip => ownShip.GetRoomEntitiesWithPowerByCategoryAndRoomType(
                roomCategoryType, roomType, includeDestroyedRoom: true, callerID, excludedRoomId: 0, ignoreMaxHp),
            ConditionTypeCategory.EnemyShip => targetShip.GetRoomEntitiesWithPowerByCategoryAndRoomType(
                roomCategoryType, roomType, includingDestructionRoom, callerID, excludedRoomId: 0, ignoreMaxHp),
            _ => targetShip.Frames.Lists.Rooms.New(),
        };

    /// <summary>
    /// Whether a rule that names rooms finds the current target again. Most do, so this avoids listing all rooms.
    /// </summary>
    internal static bool IsStillTarget(RoomBattleEntity target, ShipBattleEntity ownShip,
        ConditionTypeCategory conditionTypeCategory, CategoryType categoryType, RoomType roomType)
    {
        // Destroyed rooms may stay targets on the owner's ship, but not on the enemy's.
        var isOwn = target.shipEntity == ownShip;
        // Categories other than YourShip and EnemyShip match neither side and give false.
        return conditionTypeCategory == (isOwn ? ConditionTypeCategory.YourShip : ConditionTypeCategory.EnemyShip)
            && target.IsOf(categoryType, roomType, includeDestroyed: isOwn, ignoreMaxHp: roomType == RoomType.Bridge)
            && CanBeChosen(target, ownShip);
    }

    public static List<RoomBattleEntity> GetValidRoomsFromRoomActionType(this BattleFrameController frames,
        RoomBattleEntity controlRoom, ConditionTypeCategory conditionTypeCategory, CategoryType categoryType,
        RoomType roomType, bool targetDestruction)
    {
        var own = ShipOf(frames, controlRoom);
        // A bridge is listed with ignoreMaxHp set, as in IsStillTarget. The two must agree, or a
        // target could be kept that this list would lack.
        return Valid(frames, controlRoom, own, RoomEntitiesWithActionType(conditionTypeCategory, categoryType, roomType,
            frames.EnemyOf(own), own, targetDestruction, controlRoom.Object.Id,
            ignoreMaxHp: roomType == RoomType.Bridge));
    }

    /// <summary>
    /// Destroyed rooms are included when the current target has the same owner as the control room,
    /// whatever targetDestruction says. For another owner's room, targetDestruction decides.
    /// </summary>
    public static List<RoomBattleEntity> GetValidRoomsOfSameRoomTargetType(this BattleFrameController frames,
        RoomBattleEntity controlRoom, RoomBattleEntity currentTarget, RoomType roomType, CategoryType categoryType,
        bool targetDestruction) =>
            Valid(frames, controlRoom, ShipOf(frames, controlRoom), SimilarRooms(currentTarget, roomType, categoryType,
                controlRoom.OwnerId == currentTarget.OwnerId || targetDestruction));

    public static List<RoomBattleEntity> GetValidRoomsFromCharacterActionType(this BattleFrameController frames,
        CharacterBattleEntity thisCharacter, ConditionTypeCategory conditionTypeCategory, CategoryType categoryType,
        RoomType roomType, bool targetDestruction)
    {
        var own = thisCharacter.ShipBattleEntity!;
        return Valid(frames, thisCharacter, own, RoomEntitiesWithActionType(conditionTypeCategory, categoryType,
            roomType, frames.EnemyOf(own), own, targetDestruction, thisCharacter.Object.Id,
            ignoreMaxHp: roomType == RoomType.Bridge));
    }

    public static List<RoomBattleEntity> GetValidRoomsOfSameRoomTargetType(this BattleFrameController frames,
        CharacterBattleEntity thisCharacter, RoomBattleEntity currentTarget, RoomType roomType,
        CategoryType categoryType, bool targetDestruction) =>
            Valid(frames, thisCharacter, thisCharacter.ShipBattleEntity!, SimilarRooms(currentTarget, roomType,
                categoryType, thisCharacter.OwnerId == currentTarget.OwnerId || targetDestruction));

    /// <summary>The first target that isn't destroyed. No random number is drawn. Not used by the game.</summary>
    public static RoomBattleEntity? GetRandomRoomTarget(BattleFrameController frames, RoomBattleEntity controlRoom) =>
        frames.EnemyOf(ShipOf(frames, controlRoom)).GetRoomEntitiesWithPowerByCategoryAndRoomType(CategoryType.None,
            RoomType.None, includeDestroyedRoom: false, controlRoom.Object.Id, excludedRoomId: 0, ignoreMaxHp: false)
            .FirstOrDefault();

    /// <summary>
    /// Compares ship ids. A room that doesn't match the defender, or whose Room is null, is taken
    /// to be on the attacking ship.
    /// </summary>
    private static ShipBattleEntity ShipOf(BattleFrameController frames, RoomBattleEntity room) =>
        room.Room?.ShipId == frames.defendingShipEntity.QVShip.ShipId
            ? frames.defendingShipEntity
            : frames.attackingShipEntity;

    /// <summary>
    /// Searches the ship that the target is on, which must be a ShipBattleEntity or the cast fails.
    /// The target's own id is passed as excluded, so the result holds alternatives to it.
    /// </summary>
    private static List<RoomBattleEntity> SimilarRooms(RoomBattleEntity target, RoomType roomType,
        CategoryType categoryType, bool includeDestroyed) =>
            ((ShipBattleEntity)target.shipEntity!).GetRoomEntitiesWithPowerByCategoryAndRoomType(categoryType, roomType,
                includeDestroyed, callerID: 0, excludedRoomId: target.Id, ignoreMaxHp: false);

    private static List<RoomBattleEntity> Valid(BattleFrameController frames, RoomBattleEntity controlRoom,
        ShipBattleEntity own, List<RoomBattleEntity> candidates)
    {
        if (!frames.dicRoomBattleEntityListFromRoom.TryGetValue(controlRoom.Object.Id, out var valid))
        {
            valid = [];
            frames.dicRoomBattleEntityListFromRoom[controlRoom.Object.Id] = valid;
        }
        // The list is reused for this control room, so without this, rooms from an earlier call
        // would remain as targets.
        valid.Clear();
        foreach (var room in candidates)
        {
            if (CanBeChosen(room, own)) valid.Add(room);
        }
        return valid;
    }

    /// <summary>The rooms that have space for the crew member, or that it is already going to.</summary>
    private static List<RoomBattleEntity> Valid(BattleFrameController frames, CharacterBattleEntity crew,
        ShipBattleEntity own, List<RoomBattleEntity> candidates)
    {
        var valid = frames.Lists.Rooms.New();
        foreach (var room in candidates)
        {
            // With no target room the left side is null and differs from any id, so space decides.
            // A full room stays on offer if the crew member is already heading there.
            if (crew.TargetRoom?.Id != room.Id && !room.HasPlaceFor(crew)) continue;
            if (CanBeChosen(room, own)) valid.Add(room);
        }
        return valid;
    }

    /// <summary>
    /// A disabled room is out for everyone. An invulnerable one is out just for other owners: with
    /// an InvulnerableCount of 1, the owner's own room can still be chosen and an enemy's can't.
    /// </summary>
    private static bool CanBeChosen(RoomBattleEntity room, ShipBattleEntity own) =>
        room.DisableCount <= 0 && (room.InvulnerableCount <= 0 || room.OwnerId == own.OwnerId);
}
