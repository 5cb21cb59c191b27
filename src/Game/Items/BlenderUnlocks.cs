namespace Quorvane.Game;

/// <summary>
/// The rarities that a recycling room unlocks with its DNA. Each one is unlocked at the number of points that
/// one of its items costs. The points are in enumerations, under the names of the rarities.
/// </summary>
public readonly record struct BlenderUnlocks(double Points, int Capacity)
{
    private const int Window = 2;

    private static readonly Rarity[] Rarities = [.. Enum.GetValues<Rarity>()
        .Where(static rarity => rarity >= Rarity.Common).Order()];

    /// <summary>The points that one crew member gives.</summary>
    public static int SacrificeOf(Rarity rarity) => (int)Enum.Parse<CrewSacrificePoints>(rarity.ToString());

    /// <summary>The points that one item costs.</summary>
    public static int PriceOf(Rarity rarity) => (int)Enum.Parse<ItemRequiredPoints>(rarity.ToString());

    public Rarity Highest => Reached(Points);

    /// <summary>The lowest rarity on offer. Only the best three are.</summary>
    public Rarity Lowest => Highest == Rarity.None ? Rarity.None : (Rarity)Math.Max(0, (int)Highest - Window);

    /// <summary>The highest rarity that the room's capacity allows.</summary>
    public Rarity Maximum => Highest == Rarity.None ? Rarity.None : Reached(Capacity);

    /// <summary>
    /// The next rarity to unlock. Once all are unlocked, it is the best one that the points more than pay for.
    /// </summary>
    public Rarity NextAfter(int sacrifice)
    {
        var reached = Points + sacrifice;
        var next = Highest == Rarity.Legendary
            ? Rarities.LastOrDefault(rarity => reached > PriceOf(rarity))
            : (Rarity)Math.Min((int)Highest + 1, (int)Maximum);
        return next < Rarity.Common ? Rarity.Common : next;
    }

    /// <summary>The points at the end of the bar.</summary>
    public int GoalAfter(int sacrifice) =>
        Math.Max(PriceOf(Rarity.Common), Math.Min(PriceOf(NextAfter(sacrifice)), Capacity));

    private static Rarity Reached(double points) =>
        Rarities.LastOrDefault(rarity => points >= PriceOf(rarity), Rarity.None);
}
