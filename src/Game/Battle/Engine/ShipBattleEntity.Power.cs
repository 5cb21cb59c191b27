namespace Quorvane.Game;

/// <summary>The pool from which rooms draw power, in whole units. Reactors fill it.</summary>
public partial class ShipBattleEntity
{
    /// <summary>The power that no room holds. A value below 0 takes the missing units back from the rooms.</summary>
    public int TotalPowerAvailable
    {
        get;
        set
        {
            field = Math.Max(0, value);
            if (value < 0) RetrievePowerFromRooms(-value);
        }
    }

    /// <summary>
    /// Power that orders have taken from rooms and not given to others. It waits for the next order: rooms that win
    /// power back don't use it.
    /// </summary>
    public int FreedPower { get; set => field = Math.Max(0, value); }

    /// <summary>The power that the reactors give now.</summary>
    public override int TotalPowerGenerated
    {
        get => generated;
        set
        {
            generated = value;
            if (value < TotalPowerAvailable) TotalPowerAvailable = value;
        }
    }

    private int generated;

    /// <summary>Gives a room the power that it asks for, or as many units as there are.</summary>
    /// <param name="acquiringRoom">Isn't used: all rooms are equal.</param>
    public int AcquireForPower(int power, RoomBattleEntity acquiringRoom)
    {
        var granted = Math.Min(power, TotalPowerAvailable);
        TotalPowerAvailable -= granted;
        return granted;
    }

    /// <summary>Takes power back from a room. The pool never holds more than the reactors give.</summary>
    /// <param name="releasingRoom">Isn't used: all rooms are equal.</param>
    public void ReleasePower(int power, RoomBattleEntity releasingRoom)
    {
        TotalPowerAvailable += power;
        if (TotalPowerGenerated < TotalPowerAvailable) TotalPowerAvailable = TotalPowerGenerated;
    }

    /// <summary>Adds a reactor's power at the start, when no room holds any yet.</summary>
    public void ReportEnergyGenerated(int power)
    {
        TotalPowerGenerated += power;
        TotalPowerAvailable = TotalPowerGenerated;
        QVBattleShip.totalPowerForShip = TotalPowerGenerated;
    }

    public void ReadjustEnergyReactorAvailablePower(int power)
    {
        TotalPowerAvailable += power;
        TotalPowerGenerated += power;
        // Power that a reactor has lost can't wait for a room any more.
        FreedPower = Math.Min(FreedPower, TotalPowerAvailable);
    }

    /// <summary>
    /// Takes power back from the rooms, one unit at a time from the room that holds the most. In a tie, it is the last
    /// one to act.
    /// </summary>
    public void RetrievePowerFromRooms(int energy)
    {
        for (; energy > 0; energy--)
        {
            RoomBattleEntity? richest = null;
            foreach (var room in battleRooms)
            {
                if (richest == null || HoldsMore(room.Room!, richest.Room!)) richest = room;
            }
            if (richest is not { Room.AssignedPower: >= 1 }) return;
            richest.AssignPower(richest.Room.AssignedPower - 1);
        }
    }

    private static bool HoldsMore(QVRoom room, QVRoom than)
    {
        if (room.AssignedPower != than.AssignedPower) return room.AssignedPower > than.AssignedPower;
        if (room.AssignedPower <= 0) return false;
        return room.Priority != than.Priority ? room.Priority > than.Priority : room.RoomId > than.RoomId;
    }
}
