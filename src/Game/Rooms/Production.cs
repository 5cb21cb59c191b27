namespace Quorvane.Game;

/// <summary>What rooms gather and regain over time. Game and server calculate it the same way.</summary>
public static class Production
{
    private const double Tolerance = 0.001;

    /// <summary>
    /// Whether a room gathers something to be collected. A starbase's printers keep theirs for its visitors.
    /// </summary>
    public static bool Gathers(RoomDesign design) => design is
    {
        ManufactureRate: > 0, ManufactureCapacity: > 0,
        ManufactureType: ItemType.Mineral or ItemType.Gas or ItemType.Vorazir
    }
        && (design.RoomType != RoomType.Printer || !CurrentPlayer.Instance.IsAtStarbase);

    /// <summary>What a room's goods are worth to its owner: aboard a starbase they all become supplies.</summary>
    public static CurrencyType Brings(ItemType goods) =>
        CurrentPlayer.Instance.IsAtStarbase ? CurrencyType.Supply : goods switch
        {
            ItemType.Mineral => CurrencyType.Mineral,
            ItemType.Gas => CurrencyType.Gas,
            _ => CurrencyType.Vorazir,
        };

    /// <summary>What is in one of the player's own rooms now.</summary>
    public static int Produced(QVRoom room, DateTime now) => Produced(room, now,
        CurrentPlayer.Instance.User?.BoostEndDate ?? default, CurrentPlayer.Instance.Settings.BoostMultiplier);

    /// <summary>
    /// What is in a room now; nothing in one that is stored or being built. Until it ends, a boost counts each second
    /// several times.
    /// </summary>
    public static int Produced(QVRoom room, DateTime now, DateTime boostEnd, int boostMultiplier)
    {
        if (room.RoomDesign is not { } design || !Gathers(design) || !Works(room)) return 0;
        return Math.Min(design.ManufactureCapacity,
            Made(design, Seconds(room.ManufactureStartDate, now, boostEnd, boostMultiplier)));
    }

    /// <summary>Notes that one of the player's own rooms was emptied, except for what didn't fit.</summary>
    public static void Leave(QVRoom room, int rest, DateTime now) => Leave(room, rest, now,
        CurrentPlayer.Instance.User?.BoostEndDate ?? default, CurrentPlayer.Instance.Settings.BoostMultiplier);

    /// <summary>
    /// Notes that a room was emptied except for a remainder, from which it goes on. Its date is kept in whole seconds:
    /// better to lose a little than to gain it.
    /// </summary>
    public static void Leave(QVRoom room, int rest, DateTime now, DateTime boostEnd, int boostMultiplier)
    {
        room.ManufactureStartDate = now;
        if (rest < 1 || room.RoomDesign is not { ManufactureRate: > 0 } design) return;
        // A rate such as 0.05 is stored as slightly more, so a little is added.
        var usualSeconds = rest / (double)design.ManufactureRate + Tolerance;
        // Until it ended, a boost counted each second several times, so that part of the rest took fewer of them.
        var sinceBoost = Math.Max(0, (now - boostEnd).TotalSeconds);
        var seconds = usualSeconds <= sinceBoost
            ? usualSeconds
            : sinceBoost + (usualSeconds - sinceBoost) / Math.Max(1, boostMultiplier);
        room.ManufactureStartDate = now.AddSeconds(-Math.Floor(seconds));
    }

    /// <summary>
    /// Begins a boost: what is in the room keeps its worth, though its seconds count several times from now on.
    /// </summary>
    /// <param name="lastBoostEnd">The end of the previous boost.</param>
    public static void BeginBoost(QVRoom room, DateTime now, DateTime lastBoostEnd, int boostMultiplier) =>
        room.ManufactureStartDate = now.AddSeconds(
            -Seconds(room.ManufactureStartDate, now, lastBoostEnd, boostMultiplier) / Math.Max(1, boostMultiplier));

    /// <summary>
    /// What a room that regains its charges holds now. One that is stored or being built regains none.
    /// </summary>
    public static int Charges(QVRoom room, DateTime now) =>
        room.RoomDesign is { ManufactureType: ItemType.Capacity } design && Works(room)
            ? Math.Min(design.Capacity,
                    room.CapacityUsed + Made(design, (now - room.ManufactureStartDate).TotalSeconds))
            : room.CapacityUsed;

    /// <summary>Writes down the charges that the ship's rooms have regained: battles read no clock.</summary>
    /// <returns>The rooms that regain any.</returns>
    public static List<QVMainRoom> TakeCharges(QVMainShip ship, DateTime now)
    {
        var regaining = new List<QVMainRoom>();
        foreach (var room in ship.QVMainRooms)
        {
            if (TakeCharges(room, now)) regaining.Add(room);
        }
        return regaining;
    }

    /// <summary>
    /// Moves finished charges into one room before its clock restarts. The part of the next charge that it has gathered
    /// isn't lost.
    /// </summary>
    /// <returns>Whether the room regains charges.</returns>
    public static bool TakeCharges(QVMainRoom room, DateTime now)
    {
        if (room.RoomDesign is not { ManufactureType: ItemType.Capacity, ManufactureRate: > 0 } design) return false;
        var charges = Charges(room, now);
        room.ManufactureStartDate = charges >= design.Capacity
            ? now
            : room.ManufactureStartDate.AddSeconds((charges - room.CapacityUsed) / design.ManufactureRate);
        room.CapacityUsed = charges;
        return true;
    }

    /// <summary>
    /// Fills a room after payment. Only charges start again: the room's other goods, such as a printer's, go on as
    /// they were.
    /// </summary>
    public static void Refill(QVRoom room, DateTime now)
    {
        if (room.RoomDesign is not { } design) return;
        room.CapacityUsed = Math.Max(room.CapacityUsed, design.Capacity);
        if (design.ManufactureType == ItemType.Capacity) room.ManufactureStartDate = now;
    }

    private static bool Works(QVRoom room)
    {
        if (room.RoomStatus != RoomStatus.Normal) return false;
        var isBeingBuilt = room.IsConstructing && room.ConstructionTimeRemaining > 0;
        return !isBeingBuilt;
    }

    /// <summary>Half of the largest number at most, so that what the room holds can still be added.</summary>
    private static int Made(RoomDesign design, double seconds) =>
        (int)Math.Min(int.MaxValue / 2, Math.Max(0, design.ManufactureRate * (float)seconds));

    private static double Seconds(DateTime start, DateTime now, DateTime boostEnd, int multiplier)
    {
        var boosted = ((boostEnd < now ? boostEnd : now) - start).TotalSeconds;
        return (now - start).TotalSeconds + Math.Max(0, boosted) * Math.Max(0, multiplier - 1);
    }
}
