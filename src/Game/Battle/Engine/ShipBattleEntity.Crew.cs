using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Rooms, teleporters and paths for all crew on this ship, boarders included.</summary>
public partial class ShipBattleEntity
{
    private static readonly List<Grid> EmptyPath = [];

    /// <summary>Roughly how many paths a battle needs, and a length in cells that few of them exceed.</summary>
    private const int PooledPaths = 256, LongPath = 24;

    private readonly Dictionary<(int From, int To), List<Grid>> _cachedPath = new(PooledPaths);

    /// <summary>Empty lists for paths that are still to be found.</summary>
    [NotState]
    private readonly Stack<List<Grid>> sparePaths =
        new(Enumerable.Range(0, PooledPaths).Select(static _ => new List<Grid>(LongPath)));

    /// <summary>
    /// Moves a crew member to a room. If none is given, it is the room that it stands in; outside all rooms, its target
    /// room.
    /// </summary>
    public void SetCharacterCurrentRoom(CharacterBattleEntity crew, RoomBattleEntity? room)
    {
        room ??= RoomAt(crew.currentGrid);
        var previous = crew.CurrentRoom;
        if (room == null && crew.TargetRoom is { } target)
        {
            crew.currentGrid = GetGridForRoomEntry(target, crew);
            room = target;
        }
        if (room != null) ChangeRoom(crew, previous, room);
    }

    public void ChangeRoom(CharacterBattleEntity crew, RoomBattleEntity? previousRoom, RoomBattleEntity newRoom)
    {
        if (previousRoom?.Id == newRoom.Id) return;
        crew.CurrentRoom = newRoom;
        crew.Tally(ref crew.activationTracker.roomChanges, CollectionTriggerType.ChangeRoom);
        if (previousRoom != null)
        {
            previousRoom.CharacterLeave(crew);
            newRoom.CharacterEnter(crew);
            previousRoom.CharacterLeaveQueue(crew);
            if (previousRoom.RoomDesign?.RoomType == RoomType.Lift && newRoom.Room?.RoomType != RoomType.Lift)
                LeaveLifts(crew, previousRoom);
        }
        else newRoom.CharacterEnter(crew);
        QVSDebug.LogWarning($"{crew.Object.Name} entering new Room: {newRoom.Object.Name}");
    }

    /// <summary>
    /// The cell where a crew member enters a room, here or on the other ship. This also notes whether it is now bound
    /// for the other ship, so no call may be left out.
    /// </summary>
    public Grid? GetGridForRoomEntry(RoomBattleEntity room, CharacterBattleEntity crew)
    {
        if (HasRoom(room.Id))
        {
            if (!crew.IsOnAnotherShip) crew.isTargetingAnotherShip = false;
        }
        // A room of this ship that isn't built has no cells.
        else if (room.Room?.ShipId == QVShip.ShipId) return null;
        else crew.isTargetingAnotherShip = !crew.IsOnAnotherShip;
        return room.GetGridByPositionNum(room.GetCharacterEntryPositionFromRoom(crew, getTrue: true),
            isTargetingAnotherShip: crew.OwnerId != room.OwnerId);
    }

    /// <summary>Sends a boarder home if its target is a room of its own side. False if it stays.</summary>
    public bool CheckRetrieveToOriginalShip(CharacterBattleEntity crew, RoomBattleEntity? room, Grid? returnGrid) =>
        crew.IsOnAnotherShip && room != null && crew.OwnerId == room.OwnerId
        && Frames.RetrieveToShip(this, crew, room, returnGrid);

    /// <summary>Lets a crew member queue at a teleporter to the other ship.</summary>
    public void TeleportCharacter(CharacterBattleEntity crew)
    {
        QVSDebug.LogWarning($"{crew.Object.Name} wants to teleport.");
        if (!HasTeleportRooms) return;
        var nearest = GetClosestTeleportRoomToGrid(crew.IsOnAnotherShip ? crew.targetGrid : crew.currentGrid,
            NeedsWorkingTeleporter(crew), checkCrewCapacity: false);
        if (nearest != null && crew.isTargetingAnotherShip) nearest.CharacterAskForQueue(crew);
    }

    public TeleportRoomEntity? GetClosestTeleportRoomToGrid(Grid? startGrid, bool checkRoomState,
        bool checkCrewCapacity)
    {
        TeleportRoomEntity? best = null;
        var shortest = int.MaxValue;
        foreach (var room in GetRoomEntitiesByType(RoomType.Teleport))
        {
            if (checkCrewCapacity && !room.HasAvailableCrewSlots || room.Room is not { } record) continue;
            var works = room.IsAlive && room.CanFunction && room.PauseCount <= 0 && record.AssignedPower > 0;
            if (checkRoomState && !works) continue;
            if (record.RoomStatus != RoomStatus.Normal) continue;
            if (room is not TeleportRoomEntity teleporter)
            {
                QVSDebug.LogWarning("TeleportPoint: -TeleportRoomEntity is null.");
                continue;
            }
            if (startGrid?.RoomEntity.OrNull()?.Id == record.RoomId) return teleporter;
            var length = PathTo(startGrid, teleporter.teleportGrid).Count;
            if (length == 0 || length >= shortest) continue;
            best = teleporter;
            shortest = length;
        }
        return best;
    }

    public Grid? GetClosestTeleportPointToGrid(Grid? startGrid, bool checkRoomState) =>
        GetClosestTeleportRoomToGrid(startGrid, checkRoomState, checkCrewCapacity: false)?.teleportGrid;

    public bool IsRoomLinkedToTeleport(RoomBattleEntity room) =>
        GetClosestTeleportPointToGrid(room.GetGridByPositionNum(thisPositionNum: 0, isTargetingAnotherShip: false),
            checkRoomState: false) != null;

    /// <summary>
    /// The path to a teleporter. Null on a ship without one; only
    /// the crew member's own cell if it is there or can't get there.
    /// </summary>
    public List<Grid>? FindPathToTeleportRoomForCharacter(CharacterBattleEntity crew)
    {
        if (!HasTeleportRooms) return null;
        var point = GetClosestTeleportPointToGrid(crew.currentGrid, NeedsWorkingTeleporter(crew));
        if (point != null && point != crew.currentGrid) return FindingPathFromStart(crew.currentGrid, point);
        return crew.currentGrid is { } own ? [own] : [];
    }

    public void CharacterReleaseTeleportRoom(CharacterBattleEntity crew)
    {
        foreach (var room in GetRoomEntitiesByType(RoomType.Teleport)) room.CharacterLeaveQueue(crew);
    }

    /// <summary>
    /// The path between two cells, both included; empty if there is none. The list is a copy for the caller.
    /// </summary>
    public List<Grid> FindingPathFromStart(Grid? start, Grid? des) => [.. PathTo(start, des)];

    /// <summary>
    /// The path between two cells, both included; empty if there is none. The ship keeps the list, so callers must not
    /// change it.
    /// </summary>
    internal List<Grid> PathTo(Grid? start, Grid? des)
    {
        if (start == null || des == null) return EmptyPath;
        if (_cachedPath.TryGetValue((start.ID, des.ID), out var known)) return known;
        var path = sparePaths.TryPop(out var spare) ? spare : [];
        gridMap.FindPath(start, des, path);
        _cachedPath[(start.ID, des.ID)] = path;
        return path;
    }

    /// <summary>Removes a dying crew member from the ship.</summary>
    public override void CharacterDie(CharacterEntity characterEntity)
    {
        var crew = (CharacterBattleEntity)characterEntity;
        QVSDebug.LogWarning($"{crew.Object.Name} Dies");
        CharacterReleaseLift(crew);
        CharacterReleaseTeleportRoom(crew);
        crew.CurrentRoom?.CharacterLeave(crew);
        crew.TargetRoom?.CharacterCancelTarget(crew);
    }

    /// <summary>Adds a crew member to this ship.</summary>
    public void AddCharacterToThisShip(CharacterBattleEntity crew)
    {
        crew.HideDialogPanel();
        crew.Object.SetParent(characterLayer);
        crew.pet.OrNull()?.SetParent(characterLayer);
        if (crew.currentShip?.QVShip.ShipId != QVShip.ShipId) crew.SwitchFacing(facingLeft: true);
        crew.Object.LocalScale = crew.Scale;
        crew.currentShip = this;
        crew.Appear();
    }

    internal RoomBattleEntity? RoomAt(Grid? cell)
    {
        if (cell == null) return null;
        foreach (var room in Rooms)
        {
            if (room.occupiedGrids.Contains(cell)) return room;
        }
        return null;
    }

    private bool HasTeleportRooms => GetRoomEntitiesByType(RoomType.Teleport).Count > 0;

    /// <summary>
    /// Whether the teleporter has to work now. A boarder on its way home needs one that does; other crew
    /// can wait for it.
    /// </summary>
    private static bool NeedsWorkingTeleporter(CharacterBattleEntity crew) =>
        crew.IsOnAnotherShip && !crew.isTargetingAnotherShip;

    private bool HasRoom(int roomId)
    {
        foreach (var room in Rooms)
        {
            if (room.Id == roomId) return true;
        }
        return false;
    }
}
