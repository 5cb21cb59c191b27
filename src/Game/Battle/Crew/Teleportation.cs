/*
 * Puts crew members onto a cell of another ship or room without a walk. TeleportToShip sends a
 * boarder out and can be blocked; RetrieveToShip looks for a teleporter at home and leaves the
 * move to RetrieveCharacterToTeleportRoom; TeleportCharacterToTargetRoom goes straight to a given
 * room. Each move updates the ship, the cell and the room, and only then runs the teleport
 * triggers, so that these see the crew member where it arrived. Animations are for show only and
 * are left out while frames are skipped.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Moves crew members between ships and rooms at once.</summary>
public static class Teleportation
{
    /// <summary>
    /// The stun after a trip between ships. TeleportCharacterToTargetRoom uses its caller's time
    /// instead.
    /// </summary>
    private const int ArrivalStun = 20;
    private static readonly Color Yellow = Color.Of(255, 235, 4);

    /// <summary>
    /// Sends a crew member to the other ship, unless a room there blocks it. Without a teleport room, the crew member's
    /// own ability sends it. False if it was blocked, and also if it is aboard by now but there is no cell for it.
    /// </summary>
    public static bool TeleportToShip(this BattleFrameController frames, ShipBattleEntity sentShip,
        CharacterBattleEntity crew, TeleportRoomEntity? teleportRoomEntity)
    {
        var destination = frames.EnemyOf(sentShip);
        // Shown before the guards are asked, so a blocked attempt is seen leaving, too.
        ShowTeleport(frames, crew, "TeleportAnimationSent");
        var (canTeleport, damage) = (true, 0.0);
        RoomBattleEntity? interceptor = null;
        // Guard rooms without health are left out. Each one asked may change both values through
        // the references, and the first to return true ends the search.
        foreach (var room in destination.GetRoomEntitiesByType(RoomType.AntiTeleport, includeNoHp: false))
        {
            interceptor = room;
            if (room is AntiTeleportRoomEntity guard && guard.AntiTeleportTriggered(crew, ref canTeleport, ref damage))
                break;
        }
        // Nothing about the crew member's place or ship has been changed here yet, so a blocked
        // one simply stays where it is.
        if (!canTeleport)
        {
            var text = "Blocked".Translate() + "!";
            BattleController.Instance!.effects.ShowFloatingText(crew.Object.Position, text, Yellow);
            return false;
        }

        crew.Status = CharacterStatus.Move;
        destination.AddCharacterToThisShip(crew);
        var arrival = destination.RoomAt(crew.targetGrid);
        // If the target cell is in none of the destination's rooms, the crew member enters its
        // target room by a cell that the ship chooses. With no target room either, the old cell is
        // kept and the arrival room stays null.
        if (arrival == null && crew.TargetRoom is { } target)
        {
            crew.targetGrid = destination.GetGridForRoomEntry(target, crew);
            arrival = target;
        }
        if (crew.targetGrid is not { } cell) return false;
        QVSDebug.LogWarning($"{crew.Object.Name} Teleporting to {destination.Object.Name} {cell.Name}");
        QVSDebug.LogWarning($"{crew.currentGrid?.Name} -> {cell.Name}");
        Place(crew, cell);
        destination.SetCharacterCurrentRoom(crew, arrival);
        crew.ApplyGroupColor();
        ShowTeleport(frames, crew, "TeleportAnimationArrived", crew.Object);
        crew.lastTeleportRoomEntity = teleportRoomEntity;
        crew.TakeStunEffect(ArrivalStun, source: null, ignoreCollection: true, breakCloak: false);
        // The rest of the path was laid from the place it has just left.
        crew.Path.Clear();
        if (crew.QVBattleCharacter?.CharacterReport is { } report) report.teleports++;
        crew.RunTeleportTriggerActivation();
        // The guard's damage comes last, so the crew member takes it aboard the destination.
        // Damage can only come from the loop over the guards, so the interceptor is set here.
        if (damage > 0) crew.TakeDamage(interceptor!, damage);
        return true;
    }

    /// <summary>
    /// Brings a boarder home to the working teleporter nearest to its target. Without one, the crew member only
    /// remembers the target; while its own ship is cloaked, nothing happens.
    /// </summary>
    public static bool RetrieveToShip(this BattleFrameController frames, ShipBattleEntity sentShip,
        CharacterBattleEntity crew, RoomBattleEntity? targetRoomEntity, Grid? targetGrid)
    {
        var home = crew.ShipBattleEntity!;
        if (home.Cloaking) return false;
        // The teleporter's state counts but its capacity doesn't, so a full one can still be
        // chosen.
        if (home.GetClosestTeleportRoomToGrid(targetGrid, checkRoomState: true, checkCrewCapacity: false)
                is { } teleporter)
        {
            RetrieveCharacterToTeleportRoom(frames, sentShip, home, crew, teleporter, targetRoomEntity);
            return true;
        }
        crew.preferredTargetRoom = targetRoomEntity;
        return false;
    }

    /// <summary>Puts a crew member into a teleport room at home, and lets it walk on from there.</summary>
    /// <param name="sentShip">Isn't used: the crew member knows which ship it leaves.</param>
    public static void RetrieveCharacterToTeleportRoom(BattleFrameController frames, ShipBattleEntity sentShip,
        ShipBattleEntity arriveShip, CharacterBattleEntity crew, TeleportRoomEntity teleportRoom,
        RoomBattleEntity? targetRoomEntity)
    {
        ShowTeleport(frames, crew, "TeleportAnimationSent");
        // Both are read before the move: the old target has to be cancelled and the old ship has
        // to give up the crew member, after these fields may have changed.
        var (aim, left) = (crew.TargetRoom, crew.currentShip!);
        left.CharacterReleaseLift(crew);
        crew.Status = CharacterStatus.Move;
        arriveShip.AddCharacterToThisShip(crew);
        // The teleport room must have its cell set by now.
        Place(crew, teleportRoom.teleportGrid!);
        crew.justTeleported = true;
        left.ChangeRoom(crew, crew.CurrentRoom, teleportRoom);
        // The old target is given up before the teleport room becomes the new one.
        aim?.CharacterCancelTarget(crew);
        crew.isTargetingAnotherShip = false;
        teleportRoom.CharacterTargeting(crew);
        // The teleport room is only a stop: the room that was really wanted is kept here for the
        // walk that follows.
        crew.preferredTargetRoom = targetRoomEntity;
        crew.ApplyGroupColor();
        crew.noPathRoom.Clear();
        crew.TakeStunEffect(ArrivalStun, source: null, ignoreCollection: true, breakCloak: false);
        ShowTeleport(frames, crew, "TeleportAnimationArrived", crew.Object);
        crew.RunTeleportTriggerActivation();
    }

    /// <summary>Moves a crew member straight into a room, on either ship.</summary>
    public static void TeleportCharacterToTargetRoom(this BattleFrameController frames, CharacterBattleEntity crew,
        RoomBattleEntity targetRoomEntity, int stunTime)
    {
        ShowTeleport(frames, crew, "TeleportAnimationSent");
        var (left, ship) = (crew.currentShip, (ShipBattleEntity)targetRoomEntity.shipEntity!);
        // A target cell that is already in the room is kept; otherwise the ship chooses one. Rooms
        // are compared by id.
        var cell = crew.targetGrid?.RoomEntity.OrNull()?.Id == targetRoomEntity.Id
            ? crew.targetGrid
            : ship.GetGridForRoomEntry(targetRoomEntity, crew);
        // Until here only the animation was started, so giving up leaves the crew member
        // unchanged.
        if (cell == null)
        {
            QVSDebug.LogWarning(
                $"Failed to teleport {crew.Object.Name} to {targetRoomEntity.Object.Name}: no entry grid.");
            return;
        }
        crew.targetGrid = cell;
        left?.CharacterReleaseLift(crew);
        // Within one ship the crew member stays on its list, and only cell and room change.
        if (left != null && left != ship)
        {
            ship.AddCharacterToThisShip(crew);
            crew.isTargetingAnotherShip = false;
        }
        Place(crew, cell);
        crew.justTeleported = true;
        crew.isWaitingLift = false;
        crew.actionCounter = 0;
        // With no target, or with this room as its target already, the crew member only has to be
        // announced to the room. Any other target has to be changed, so that it doesn't walk off
        // to the old one.
        if (crew.TargetRoom == null || crew.TargetRoom.Id == targetRoomEntity.Id)
            targetRoomEntity.CharacterTargeting(crew);
        else crew.ChangeTargetRoom(targetRoomEntity, ignoreStun: false);
        (left ?? ship).ChangeRoom(crew, crew.CurrentRoom, targetRoomEntity);
        crew.ApplyGroupColor();
        // With a time of 0 or less it arrives able to act.
        if (stunTime > 0) crew.TakeStunEffect(stunTime, source: null, ignoreCollection: true, breakCloak: false);
        crew.Path.Clear();
        crew.noPathRoom.Clear();
        ShowTeleport(frames, crew, "TeleportAnimationArrived", crew.Object);
        crew.RunTeleportTriggerActivation();
    }

    /// <summary>
    /// Sets position and cell together, since one without the other would show the crew member in a
    /// place where it isn't. Ship and room are left to the caller.
    /// </summary>
    private static void Place(CharacterBattleEntity crew, Grid cell)
    {
        crew.Position = cell.LocalPosition;
        crew.currentGrid = cell;
    }

    /// <summary>
    /// Without a place of its own the animation hangs beside the crew member, under the same
    /// parent. Arrivals between ships and rooms pass the crew member's object instead.
    /// </summary>
    private static void ShowTeleport(BattleFrameController frames, CharacterBattleEntity crew, string key,
        SceneObject? at = null)
    {
        if (frames.frameSkipping) return;
        AnimationManager.CreateAnimationObject(AnimationManager.Instance.GetAnimationByKey(key), "AnimationObjectNew",
            crew.BeamPlace, at ?? crew.Object.Parent);
    }
}
