using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>From where it is to go to the cells on the way.</summary>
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
        GoToPoint(cell, true, room);
    }

    public void GoToGrid(Grid cell)
    {
        if (cell == targetGrid) return;
        SetPath(currentShip!.PathTo(currentGrid, cell));
        GoToPoint(cell, false, null);
    }

    public void GoToPoint(Grid? cell, bool goToRoom, RoomBattleEntity? room)
    {
        if (cell != null && !Head(cell, goToRoom, room)) return;
        if (CheckIfNeedToDropFirstGrid()) Path.RemoveAt(0);
        if (Path.Count > 0) CallLift(goToRoom);
        if (!isTargetingAnotherShip && room != null) checkTargetRoomForRecallBeaconUse = !room.CanTriggerRecallModule(this);
        StepNone();
    }

    /// <summary>To a cell of this ship, or to the teleporter that leads to the other one. Lent until the step ends.</summary>
    public List<Grid> FindPathToGrid(Grid? cell)
    {
        var found = Frames.Lists.Cells.New();
        if (currentShip is not { } ship) return found;
        if (IsOnAnotherShip == isTargetingAnotherShip) found.AddRange(ship.PathTo(currentGrid, cell));
        else if (ship.FindPathToTeleportRoomForCharacter(this) is { } way) found.AddRange(way);
        if (found.Count > 0 && CheckIfNeedToDropFirstGrid()) found.RemoveAt(0);
        return found;
    }

    /// <summary>It stands between the first two cells already.</summary>
    public bool CheckIfNeedToDropFirstGrid() => Path.Count >= 2 && DistanceTo(Path[1].localPos) <= Distance(Path[0].localPos, Path[1].localPos);

    /// <summary>Whether it finds a way back to a room of its own ship.</summary>
    public bool CheckForPathing(RoomBattleEntity room)
    {
        var home = ShipBattleEntity!;
        if (IsOutOfReach(room) || home.GetClosestTeleportPointToGrid(home.GetGridForRoomEntry(room, this), true) is not { } arrival) return false;
        if (home.PathTo(arrival, PlaceIn(room)).Count > 0) return true;
        noPathRoom.Add(room);
        return false;
    }

    /// <summary>Home, if that is where its target lies.</summary>
    public bool CheckReturnTeleport() => !IsOnAnotherShip || isTargetingAnotherShip || TargetRoom is { } target && currentShip is { } ship
        && ship.CheckRetrieveToOriginalShip(this, target, ship.GetGridForRoomEntry(target, this));

    /// <summary>It stops waiting and boards.</summary>
    public void LiftArrived() => (isWaitingLift, isBoardingLift) = (false, true);

    private bool Head(Grid cell, bool goToRoom, RoomBattleEntity? room)
    {
        var found = FindPathToGrid(cell);
        if (found.Count == 0 && TargetRoom != null && room?.CanTriggerRecallModule(this) != true)
        {
            // The way is searched anew in each step, but the message comes once.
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
        ChangeTargetRoom(room, false);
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
        if (served == 0)
        {
            if (!goToRoom) isWaitingLift = false;
            if (currentGrid is { } own && ship.GridBelongsToLift(own) != 0) return;
            isWaitingLift = false;
            ship.CharacterReleaseLift(this);
        }
        else if (served == -1) isWaitingLift = true;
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

    /// <summary>The cell of its own place in a room.</summary>
    private Grid? PlaceIn(RoomBattleEntity room) => room.GetGridByPositionNum(room.GetCharacterPositionFromRoom(this, true), OwnerId != room.OwnerId);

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
