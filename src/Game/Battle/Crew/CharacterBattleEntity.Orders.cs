using System.Numerics;

namespace Quorvane.Game;

/// <summary>The crew member's way from where it stands to the cells that it has to pass.</summary>
public partial class CharacterBattleEntity
{
    private const string NoPath = "Hmm... No path to get there.";

    public void GoToRoom(RoomBattleEntity room)
    {
        controlMode = CharacterControlMode.None;
        if (room.Id == TargetRoom?.Id)
        {
            preferredTargetRoom = null;
            return;
        }
        if (currentShip?.GetGridForRoomEntry(room, this) is not { } cell) return;
        currentShip.CheckRetrieveToOriginalShip(this, room, cell);
        GoToPoint(cell, goToRoom: true, room);
    }

    public void GoToGrid(Grid cell)
    {
        if (cell == targetGrid) return;
        // The search that follows asks where on this way the crew member stands.
        SetPath(currentShip!.PathTo(currentGrid, cell));
        GoToPoint(cell, goToRoom: false, room: null);
    }

    public void GoToPoint(Grid? cell, bool goToRoom, RoomBattleEntity? room)
    {
        if (cell != null && !HeadFor(cell, goToRoom, room)) return;
        if (CheckIfNeedToDropFirstGrid()) Path.RemoveAt(0);
        if (Path.Count > 0) CallLift(goToRoom);
        if (!isTargetingAnotherShip && room != null)
            checkTargetRoomForRecallBeaconUse = !room.CanTriggerRecallModule(this);
        StepNone();
    }

    /// <summary>
    /// Finds the way to a cell of this ship, or to the teleporter to the other one. The list is lent
    /// until the step ends.
    /// </summary>
    public List<Grid> FindPathToGrid(Grid? cell)
    {
        var found = Frames.Lists.Cells.New();
        if (currentShip is not { } ship) return found;
        if (IsOnAnotherShip == isTargetingAnotherShip) found.AddRange(ship.PathTo(currentGrid, cell));
        else if (ship.FindPathToTeleportRoomForCharacter(this) is { } way) found.AddRange(way);
        // The question is about the way that the crew member has had until now, not about the one that was found.
        if (found.Count > 0 && CheckIfNeedToDropFirstGrid()) found.RemoveAt(0);
        return found;
    }

    /// <summary>
    /// Whether the crew member already stands between the first two cells, so that the first would lead it back.
    /// </summary>
    public bool CheckIfNeedToDropFirstGrid() =>
        Path.Count >= 2 && DistanceTo(Path[1].localPos) <= Distance(Path[0].localPos, Path[1].localPos);

    /// <summary>
    /// Whether a boarder finds a way from a teleporter of its own ship to this room. Notes the room if there is none.
    /// </summary>
    public bool CheckForPathing(RoomBattleEntity room)
    {
        var home = ShipBattleEntity!;
        if (IsOutOfReach(room)
                || home.GetClosestTeleportPointToGrid(home.GetGridForRoomEntry(room, this), checkRoomState: true)
                    is not { } arrival)
            return false;
        if (home.PathTo(arrival, PlaceIn(room)).Count > 0) return true;
        noPathRoom.Add(room);
        return false;
    }

    /// <summary>Sends a boarder home if its target room is there. False while it can't go yet.</summary>
    public bool CheckReturnTeleport()
    {
        if (!IsOnAnotherShip || isTargetingAnotherShip) return true;
        return TargetRoom is { } target && currentShip is { } ship
            && ship.CheckRetrieveToOriginalShip(this, target, ship.GetGridForRoomEntry(target, this));
    }

    /// <summary>The lift has come: the crew member stops waiting and boards it.</summary>
    public void LiftArrived()
    {
        isWaitingLift = false;
        isBoardingLift = true;
    }

    /// <summary>
    /// Finds the way to a cell and takes it. False if a crew member with a target finds none, and no beacon fetches it.
    /// </summary>
    private bool HeadFor(Grid cell, bool goToRoom, RoomBattleEntity? room)
    {
        var found = FindPathToGrid(cell);
        if (found.Count == 0 && TargetRoom != null && room?.CanTriggerRecallModule(this) != true)
        {
            // The way is searched for again in each step, but the message comes once.
            if (preferredTargetRoom != room) Say(NoPath);
            controlMode = CharacterControlMode.None;
            preferredTargetRoom = room;
            return false;
        }
        if (!isTargetingAnotherShip) currentShip?.CharacterReleaseTeleportRoom(this);
        SetPath(found);
        if (Path.Count == 0 && currentGrid is { } own && !StandsOn(own)) Path.Add(own);
        if (Path.Count == 0)
        {
            preferredTargetRoom = room;
            return true;
        }
        targetGrid = cell;
        if (!goToRoom || room == null) return true;
        ChangeTargetRoom(room, ignoreStun: false);
        if (IsPaused) preferredTargetRoom = room;
        else
        {
            TargetRoom = room;
            preferredTargetRoom = null;
        }
        return true;
    }

    private void CallLift(bool goToRoom)
    {
        var ship = currentShip!;
        var served = ship.CharacterGettingIntoLiftAtNextGrid(this, Path[0]);
        if (served == ShipBattleEntity.NoLift)
        {
            if (!goToRoom) isWaitingLift = false;
            if (currentGrid is { } own && ship.GridBelongsToLift(own) != ShipBattleEntity.NoLift) return;
            isWaitingLift = false;
            ship.CharacterReleaseLift(this);
        }
        else if (served == ShipBattleEntity.FreeLift) isWaitingLift = true;
        else if (served != Character.CharacterId && !isWaitingLift && currentGrid is { } own)
        {
            Path.Insert(0, own);
            ship.CharacterReleaseLift(this);
        }
    }

    private bool IsOutOfReach(RoomBattleEntity room)
    {
        foreach (var known in noPathRoom)
        {
            if (known.Id == room.Id) return true;
        }
        return false;
    }

    /// <summary>The cell of the crew member's own place in a room.</summary>
    private Grid? PlaceIn(RoomBattleEntity room) =>
        room.GetGridByPositionNum(room.GetCharacterPositionFromRoom(this, getTrue: true),
            isTargetingAnotherShip: OwnerId != room.OwnerId);

    private void SetPath(List<Grid> cells)
    {
        Path.Clear();
        Path.AddRange(cells);
    }

    private bool StandsOn(Grid cell) => Position.x == cell.localPos.X && Position.y == cell.localPos.Y;
    private double DistanceTo(Vector2 place) => Distance(Position.x - place.X, Position.y - place.Y);
    private static double Distance(Vector2 from, Vector2 to) => Distance((double)from.X - to.X, (double)from.Y - to.Y);
    private static double Distance(double x, double y) => Math.Sqrt(x * x + y * y);
}
