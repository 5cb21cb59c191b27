namespace Quorvane.Game;

/// <summary>What rooms cost, as both the game and its server calculate it.</summary>
public static class RoomPrices
{
    /// <summary>The first entry of its price.</summary>
    public static QVResourceGroup? New(RoomDesign design) =>
        (CurrentPlayer.Instance.IsAtStarbase ? design.StarbaseCost : design.PlayerCost).FirstOrDefault();

    /// <summary>Switching within a level is free.</summary>
    public static QVResourceGroup? Change(RoomDesign? now, RoomDesign next) =>
        now?.Level == next.Level ? null : New(next);

    /// <summary>For rooms that burn something; null for those that charge by themselves.</summary>
    public static QVResourceGroup? Refill(QVRoom room) => room.RoomDesign is { RefillCost: [{ } cost, ..] } design
        ? new QVResourceGroup(cost) { quantity = cost.quantity * Math.Max(0, design.Capacity - room.CapacityUsed) }
        : null;

    /// <summary>How long a room needs to regain the charges that it lacks.</summary>
    public static int SecondsToRecharge(QVRoom room, DateTime now) => room.RoomDesign is { ManufactureRate: > 0 } design
        ? Math.Max(0, (int)((design.Capacity - Production.Charges(room, now)) / design.ManufactureRate)) : 0;

    /// <summary>Seconds until a room has built all that is queued.</summary>
    public static double SecondsToBuild(QVMainRoom room, DateTime now) =>
        room.ManufactureItemQueue.Sum(static entry =>
                (double)entry.quantity * (Designs.Find<ItemDesign>(entry.resourceId)?.BuildTime ?? 0))
        - (now - room.ManufactureStartDate).TotalSeconds;
}
