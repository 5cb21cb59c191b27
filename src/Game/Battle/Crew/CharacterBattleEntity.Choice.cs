namespace Quorvane.Game;

/// <summary>Chooses one of the rooms that a rule allows.</summary>
public partial class CharacterBattleEntity
{
    /// <param name="rooms">Sorted by id. Each has a free place for the crew member.</param>
    private bool Choose(List<RoomBattleEntity> rooms, string key, ConditionTypeCategory category)
    {
        if (rooms.Count == 0) return false;
        var wantsAnother = key == ActionKeys.TargetAnotherTarget;
        var toEnemy = wantsAnother ? TargetRoom!.OwnerId != OwnerId : category == ConditionTypeCategory.EnemyShip;
        RoomBattleEntity? chosen = null;
        var isAdjacent = false;
        if (IsOnAnotherShip)
        {
            if (category == ConditionTypeCategory.CurrentRoom) chosen = rooms[0];
            else chosen = toEnemy ? FindNearestHere(rooms) : FindNearestAtHome(rooms);
        }
        else if (toEnemy) chosen = PickEnemyRoom(rooms);
        else if (wantsAnother || category == ConditionTypeCategory.YourShip)
        {
            (chosen, isAdjacent) = FindNearestOwn(rooms);
            if (chosen == null && FirstThatFetches(rooms) is { } fetching)
            {
                AddRoomToPreviousTargetList(fetching);
                return TargetRoomDecided(fetching, adjacent: false);
            }
        }
        else
        {
            // Its post, or the room where it stands. As with a room next door, it sets out before beacons are checked.
            chosen = rooms[0];
            isAdjacent = true;
        }
        return chosen != null && TargetRoomDecided(chosen, isAdjacent);
    }

    /// <summary>
    /// Finds the nearest room on its own ship for a boarder, and notes those that it can't reach. The path is measured
    /// from the teleporter where it would arrive.
    /// </summary>
    private RoomBattleEntity? FindNearestAtHome(List<RoomBattleEntity> rooms)
    {
        var home = ShipBattleEntity!;
        if (home.Cloaking) return null;
        RoomBattleEntity? best = null;
        var shortest = int.MaxValue;
        foreach (var room in rooms)
        {
            var arrival = home.GetClosestTeleportPointToGrid(home.GetGridForRoomEntry(room, this),
                checkRoomState: true);
            if (IsOutOfReach(room) || arrival == null) AddRoomToPreviousTargetList(room);
            else KeepIfNearer(room, home.PathTo(arrival, PlaceIn(room)).Count, ref best, ref shortest);
        }
        return best;
    }

    /// <summary>
    /// Finds the nearest room of the enemy's ship for a boarder, and notes those that it can't reach.
    /// </summary>
    private RoomBattleEntity? FindNearestHere(List<RoomBattleEntity> rooms)
    {
        RoomBattleEntity? best = null;
        var shortest = int.MaxValue;
        foreach (var room in rooms)
        {
            if (IsOutOfReach(room)) AddRoomToPreviousTargetList(room);
            else KeepIfNearer(room, currentShip!.PathTo(currentGrid, PlaceIn(room)).Count, ref best, ref shortest);
        }
        return best;
    }

    /// <summary>Picks a random room of the other ship, if the crew member can walk to a teleporter.</summary>
    private RoomBattleEntity? PickEnemyRoom(List<RoomBattleEntity> rooms)
    {
        if (teleportPath.Count == 0 && currentShip is { } ship)
            teleportPath.AddRange(ship.PathTo(currentGrid,
                ship.GetClosestTeleportPointToGrid(currentGrid, checkRoomState: false)));
        return teleportPath.Count == 0
            ? null
            : BattleFrameController.At(rooms, Frames.GetRandomNumberWithCurrentFrame(rooms.Count));
    }

    /// <summary>
    /// Finds the nearest room. A farther one that can fetch the crew member may be better. Notes rooms that turn out to
    /// be unreachable, unless they can fetch it.
    /// </summary>
    private (RoomBattleEntity? Room, bool IsAdjacent) FindNearestOwn(List<RoomBattleEntity> rooms)
    {
        RoomBattleEntity? best = null;
        var shortest = int.MaxValue;
        var isAdjacent = false;
        var bestBeams = false;
        foreach (var room in rooms)
        {
            var canFetch = HasRecallModule(room);
            if (IsOutOfReach(room))
            {
                if (checkForRecallBeacons && canFetch) best = room;
                AddRoomToPreviousTargetList(room);
                continue;
            }
            var path = currentShip!.PathTo(currentGrid, PlaceIn(room));
            if (path.Count == 0)
            {
                if (canFetch) continue;
                AddRoomToPreviousTargetList(room);
                noPathRoom.Add(room);
                continue;
            }
            // A beacon beats any walk beyond the next room. Otherwise the shorter path wins.
            var isNext = room.IsCharacterInAdjacentRoom(this, path);
            var beams = !isNext && canFetch && checkForRecallBeacons;
            var beaconDecides = !isNext && !isAdjacent && beams != bestBeams;
            var isBetter = beaconDecides ? beams : path.Count < shortest;
            if (!isBetter) continue;
            best = room;
            shortest = path.Count;
            isAdjacent = isNext;
            bestBeams = beams;
        }
        return (best, isAdjacent);
    }

    private RoomBattleEntity? FirstThatFetches(List<RoomBattleEntity> rooms)
    {
        foreach (var room in rooms)
        {
            if (room.CanTriggerRecallModule(this)) return room;
        }
        return null;
    }

    /// <summary>Makes a room the best one if the path to it is shorter, and notes one without a path.</summary>
    private void KeepIfNearer(RoomBattleEntity room, int length, ref RoomBattleEntity? best, ref int shortest)
    {
        if (length == 0)
        {
            noPathRoom.Add(room);
            AddRoomToPreviousTargetList(room);
        }
        else if (length < shortest)
        {
            best = room;
            shortest = length;
        }
    }

    private static bool HasRecallModule(RoomBattleEntity room)
    {
        foreach (var module in room.modules)
        {
            if (module is RecallModuleEntity { IsAlive: true }) return true;
        }
        return false;
    }
}
