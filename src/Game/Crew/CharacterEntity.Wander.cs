using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Crew without work strolls about its room.</summary>
public partial class CharacterEntity
{
    private const double wanderPeriodMin = 10, wanderPeriodMax = 15;
    private const int UnitsForSpeed = 20;

    private GameTask? wanderTask;
    private Tween? walk;

    /// <summary>The figure strolls through its room, or is waiting to.</summary>
    [NotState] public bool wander { get; private set; }

    /// <summary>Off: it stays where it is for a while.</summary>
    [NotState] public bool shouldWander { get; set; } = true;

    private static double RandomPause() =>
        wanderPeriodMin + Random.Shared.NextDouble() * (wanderPeriodMax - wanderPeriodMin);

    /// <summary>Lets the figure stroll. If it is out of sight, it begins when it is shown.</summary>
    public virtual void BeginWander(float delay)
    {
        var strollsAlready = wander && wanderTask is { HasEnded: false };
        if (strollsAlready || !Character.IsAvailable) return;
        wanderTask?.Stop();
        wander = true;
        if (Object.ActiveInScene) wanderTask = Run(BeginWanderTask(delay));
    }

    public virtual void StopWander()
    {
        wander = false;
        wanderTask?.Stop();
        wanderTask = null;
        StopWalk();
        SetLegsToIdle();
    }

    /// <summary>Ends a walk when the figure was put elsewhere: the walk would take it back.</summary>
    public void StopWalk()
    {
        walk?.Stop();
        walk = null;
    }

    protected virtual IEnumerator<Wait> BeginWanderTask(float delay)
    {
        yield return Wait.Seconds(delay);
        var speed = (float)((Character.CharacterDesign?.WalkingSpeed ?? 1) * UnitsForSpeed);
        SwitchFacing(flipped);
        if (currentGrid == null && CurrentRoom.IsAlive()) Stroll(speed);
        while (wander && !isSelected)
        {
            yield return Wait.Seconds(RandomPause());
            while (!shouldWander) yield return Wait.Frame;
            if (!wander || isSelected || !CurrentRoom.IsAlive()) continue;
            yield return Wait.Seconds(Stroll(speed));
        }
    }

    /// <summary>
    /// Walks to its cell, and returns how long that takes. If the player has turned off strolling, it glides.
    /// </summary>
    public float AnimateCrewMoveToGridPosition(float speed)
    {
        var from = Object.LocalPosition;
        if (currentGrid is not { } cell || from.X == cell.localPos.X || speed <= 0) return 0;
        SwitchFacing(from.X > cell.localPos.X);
        SetLegsToWalk(walks: !Configuration.CrewWanderDisabled);
        var time = Math.Abs(from.X - cell.localPos.X) / speed;
        StopWalk();
        walk = Motion.Count(this, from.X, cell.localPos.X, time, x =>
        {
            if (wander) Position = new(x, Position.y);
        }).Then(SetLegsToIdle);
        return time;
    }

    /// <summary>Takes a free slot of its room, or its own place in the row.</summary>
    public void SetToAvailableGridPosition(bool doNotRandomize)
    {
        if (CurrentRoom.OrNull() is not { } room) return;
        if (doNotRandomize || Configuration.CrewWanderDisabled)
            currentGridPosition = room.GetOrderedGridPositionOfCrew(Character.CharacterId);
        else
        {
            // The last of several free places stays free.
            var free = room.GetAvailableGridPositionNums();
            currentGridPosition = free.Count > 0 ? free[Random.Shared.Next(Math.Max(1, free.Count - 1))]
                : Random.Shared.Next(Math.Max(1, (room.RoomDesign?.Columns ?? 1) - 1));
        }
        currentGrid = room.GetGridByPositionNum(currentGridPosition, isTargetingAnotherShip);
    }

    /// <summary>Makes sure that no other figure stands on its cell.</summary>
    public void CheckAndSetToOriginGrid(bool doNotRandomize)
    {
        if (CurrentRoom.OrNull() is not { } room) return;
        if (Configuration.CrewWanderDisabled) room.ReorderCrewPositions();
        else if (room.CheckGridPositionOccupied(this)) SetToAvailableGridPosition(doNotRandomize);
        else currentGrid = room.GetGridByPositionNum(currentGridPosition, isTargetingAnotherShip);
    }

    private float Stroll(float speed)
    {
        SetToAvailableGridPosition(doNotRandomize: false);
        return AnimateCrewMoveToGridPosition(speed);
    }
}
