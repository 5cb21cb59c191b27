using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Walking along the cells of a path. There can be several steps in a frame.</summary>
public partial class CharacterBattleEntity
{
    /// <summary>Distances up to these count as 0.</summary>
    private const double Near = 0.0001, NoStep = 0.001;

    /// <summary>Crew stands a little above the middle of its cell.</summary>
    private const float StandingOffset = 2;

    private double StepLength { get => QVBattleCharacter!.speed; set => QVBattleCharacter!.speed = value; }

    /// <summary>
    /// Whether the crew member takes another step in the same frame. Only on level ground: where the path leads up or
    /// down, this sets the status for the lift instead.
    /// </summary>
    public bool ShouldBonusWalk
    {
        get
        {
            if (isWaitingLift || Status is not (CharacterStatus.Move or CharacterStatus.Lift) || Path.Count == 0)
                return false;
            var next = Path[0].localPos;
            if (next.X != Position.x) return true;
            if (next.Y != Position.y) Status = CharacterStatus.Lift;
            return false;
        }
    }

    /// <summary>Puts the crew member back onto the middle of its cell. False if it is already there.</summary>
    public bool AdjustLastPosition
    {
        get
        {
            if (currentGrid is not { } cell || previousGrid != cell || DistanceTo(cell.localPos) <= Near) return false;
            MoveTo(cell.localPos.X, cell.localPos.Y);
            return true;
        }
    }

    private void WalkOn()
    {
        var record = QVBattleCharacter!;
        if (Path.Count == 0)
        {
            if (!AdjustLastPosition) BeginActing();
        }
        else if (record.WalkSpeed >= 1)
        {
            Walk();
            WalkMore(record.WalkSpeed - 1);
        }
        else if (Status == CharacterStatus.Lift
                || currentGrid?.RoomEntity.OrNull()?.RoomDesign?.RoomType == RoomType.Lift)
            Walk();
        else if (record.Stamina > 0)
        {
            if (record.RunSpeed >= 1) SetOut();
        }
        else if (Status == CharacterStatus.Move)
        {
            if (CurrentRoom is { RoomDesign.IsSingleGrid: false } here && here != TargetRoom) GoToRoom(here);
            if (Path.Count > 0) Walk();
        }

        if (record.Stamina <= 0 || !ShouldBonusWalk) return;
        Stamina--;
        ShowStamina();
        WalkMore(record.RunSpeed - record.WalkSpeed);
    }

    private void WalkMore(int steps)
    {
        for (; steps > 0 && ShouldBonusWalk; steps--) Walk();
    }

    private void SetOut()
    {
        if (Status == CharacterStatus.Move) return;
        PreviousRoom = CurrentRoom;
        Status = CharacterStatus.Move;
        actionCounter = 0;
    }

    /// <summary>Takes one step towards the next cell.</summary>
    public void Walk()
    {
        var ship = currentShip!;
        var room = CurrentRoom!;
        var next = Path[0].localPos;
        var sideways = Math.Sign(next.X - Position.x);
        if (sideways != 0)
        {
            var facesLeft = sideways < 0;
            if (flipped != facesLeft) SwitchFacing(facesLeft);
            SetOut();
        }
        var upward = Math.Abs(next.Y - Position.y) > Near ? Math.Sign(next.Y - Position.y) : 0;
        if (upward != 0) Status = CharacterStatus.Lift;

        var reach = StepLength * room.CrewMoveSpeedModifier;
        if (Cloaking) reach *= 0.5;
        if (IsOnAnotherShip) reach *= ship.EnemyCrewMoveSpeedModifier;
        // This close to the next cell, the lift's speed counts: for the way up or down in this step, and for the next
        // step sideways. Without a lift it is 0.
        StepLength = Math.Abs(next.X - Position.x) < reach ? ship.GetYSpeedOfCharacterEntity(this) : 1;

        if (isTurning)
        {
            MoveTo(next.X, next.Y);
            PassFirstGrid();
            isTurning = false;
        }
        else
        {
            var step = (reach * sideways).RoundToDigits(2);
            if (Math.Abs(step) > NoStep)
            {
                Tally(ref activationTracker.stepsWalked, CollectionTriggerType.Walk, room: room);
                walkedThisFrame = true;
            }
            MoveTo(Position.x + step, Position.y + (StepLength * upward).RoundToDigits(2));
        }

        NoteCurrentGrid();
        if (Path.Count > 0 && reach > Math.Round(DistanceTo(Path[0].localPos) * 100) / 100) Arrive(ridesOn: false);
        IsWorming = CurrentRoom?.RoomDesign?.RoomType == RoomType.Corridor;
    }

    /// <summary>Enters the next cell if the crew member is already there, without a step.</summary>
    public void StepNone()
    {
        if (Path.Count == 0) return;
        isTurning = false;
        NoteCurrentGrid();
        if (Path.Count > 0 && DistanceTo(Path[0].localPos) < StepLength) Arrive(ridesOn: true);
    }

    public void CheckIsTurning()
    {
        if (Path.Count < 2)
        {
            isTurning = false;
            return;
        }
        var (first, second) = (Path[0].localPos, Path[1].localPos);
        if (first.X == second.X) isTurning |= Math.Abs(Position.x - second.X) > NoStep;
        else if (first.Y == second.Y) isTurning |= Math.Abs(Position.y - second.Y) > NoStep;
        else isTurning = false;
    }

    /// <param name="ridesOn">True if the crew member stays in the lift that carries it, and needn't wait for
    /// it.</param>
    private void Arrive(bool ridesOn)
    {
        CheckIsTurning();
        if (!isTurning) PassFirstGrid();
        if (Path.Count > 0)
        {
            var served = currentShip!.CharacterGettingIntoLiftAtNextGrid(this, Path[0]);
            if (served == ShipBattleEntity.NoLift || ridesOn && served == Character.CharacterId) return;
            isWaitingLift = true;
            Status = CharacterStatus.Stand;
        }
        else if (IsOnAnotherShip != isTargetingAnotherShip)
        {
            Status = CharacterStatus.Stand;
            currentShip!.TeleportCharacter(this);
        }
    }

    private void MoveTo(double x, double y)
    {
        Position.Set(x, y);
        Object.LocalPosition = new((float)x, (float)y + StandingOffset, Object.Depth);
    }

    private void PassFirstGrid()
    {
        previousGrid = Path[0];
        Path.RemoveAt(0);
    }

    private void NoteCurrentGrid()
    {
        if (currentShip!.ConvertPositionToGrid(Position) is not { } cell || cell == currentGrid) return;
        currentGrid = cell;
        currentShip.SetCharacterCurrentRoom(this, room: null);
    }
}
