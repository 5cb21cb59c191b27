namespace Quorvane.Screens;

/// <summary>A value of a design: what it is called, how it is written, and which way is better.</summary>
public sealed class StatKind<T>(Func<T, string> title, Func<T, double> value, Func<T, double, string>? text = null)
    where T : class
{
    /// <summary>Shorter and nearer are better.</summary>
    public bool LowerIsBetter { get; init; }

    /// <summary>How a difference is written; by default like the value.</summary>
    public Func<T, double, string>? Difference { get; init; }

    /// <summary>
    /// For times. The bar is measured against the tree's first design if that has less than the best one. A design
    /// without the value has a line all the same if the best one has it.
    /// </summary>
    public bool ComparesWithRoot { get; init; }

    /// <summary>
    /// The maximum in a tree of rooms, by its root. The bar is measured against it, and a design without the value has
    /// a line all the same.
    /// </summary>
    public Func<int, double>? MaxOf { get; init; }

    /// <summary>The line of one design, its bar against the best one; null if the design lacks the value.</summary>
    /// <param name="tree">The root of the design's tree of rooms, if it has one.</param>
    public Stat? Of(T design, T? best, T? root = null, int tree = 0)
    {
        var own = value(design);
        var top = best == null ? 0 : value(best);
        var max = tree == 0 ? 0 : MaxOf?.Invoke(tree) ?? 0;
        var bestHasIt = ComparesWithRoot && top > 0;
        if (own <= 0 && max <= 0 && !bestHasIt) return null;
        if (max > 0) top = max;
        if (ComparesWithRoot && root != null && value(root) is > 0 and var first && first < top) top = first;
        return new Stat(title(design), Write(design, own), Share(own, top));
    }

    /// <summary>The line of an upgrade.</summary>
    public Stat? OfUpgrade(T now, T next, T? bestNow, T? bestNext)
    {
        var (a, b) = (value(now), value(next));
        if (a <= 0 && b <= 0) return null;
        // The number means something else in the next design, such as a stun in place of damage. The
        // two can't be compared.
        if (title(now) != title(next)) return Of(next, bestNext);
        var top = bestNext == null ? b : value(bestNext);
        if (a == b) return new Stat(title(now), Write(next, b), Share(a, top));
        var isLowerOrNew = b < a || a <= 0;
        var isBetter = LowerIsBetter ? isLowerOrNew : b > a;
        if (!isBetter && bestNow != null) top = value(bestNow);
        var difference = (Difference ?? Write)(next, Math.Abs(b - a));
        return new Stat(title(now), Write(next, b), Share(isBetter ? a : b, top),
            new StatChange(isBetter, (b > a ? "+" : "-") + difference, Share(isBetter ? b : a, top)) { Grows = b > a });
    }

    private string Write(T design, double number) => text?.Invoke(design, number) ?? Numbers.Plain(number);

    private float Share(double own, double top)
    {
        if (LowerIsBetter) return own <= 0 ? 1 : (float)(top / own);
        if (top > 0) return (float)(own / top);
        return own > 0 ? 1 : 0;
    }
}
