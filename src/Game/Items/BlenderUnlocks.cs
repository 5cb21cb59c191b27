namespace Quorvane.Game;

/// <summary>What a recycling room's DNA is good for. A rarity opens with the points that one of its items costs.</summary>
public readonly record struct BlenderUnlocks(double Points, int Capacity)
{
    private const int Window = 2;

    private static readonly Rarity[] Rarities = [.. Enum.GetValues<Rarity>().Where(static rarity => rarity >= Rarity.Common).Order()];

    /// <summary>What one crew member gives.</summary>
    public static int SacrificeOf(Rarity rarity) => (int)Enum.Parse<CrewSacrificePoints>(rarity.ToString());

    /// <summary>What one item costs.</summary>
    public static int PriceOf(Rarity rarity) => (int)Enum.Parse<ItemRequiredPoints>(rarity.ToString());

    public Rarity Highest => Reached(Points);

    /// <summary>Only the best three kinds are offered.</summary>
    public Rarity Lowest => Highest == Rarity.None ? Rarity.None : (Rarity)Math.Max(0, (int)Highest - Window);

    /// <summary>As far as the room's capacity allows.</summary>
    public Rarity Maximum => Highest == Rarity.None ? Rarity.None : Reached(Capacity);

    /// <summary>What opens next; once everything is open, the best that is clearly paid for.</summary>
    public Rarity NextAfter(int sacrifice)
    {
        var reached = Points + sacrifice;
        var next = Highest == Rarity.Legendary ? Rarities.LastOrDefault(rarity => reached > PriceOf(rarity)) : (Rarity)Math.Min((int)Highest + 1, (int)Maximum);
        return next < Rarity.Common ? Rarity.Common : next;
    }

    /// <summary>The end of the bar.</summary>
    public int GoalAfter(int sacrifice) => Math.Max(PriceOf(Rarity.Common), Math.Min(PriceOf(NextAfter(sacrifice)), Capacity));

    private static Rarity Reached(double points) => Rarities.LastOrDefault(rarity => points >= PriceOf(rarity), Rarity.None);
}
