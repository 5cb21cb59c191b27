using Quorvane.Kit;

namespace Quorvane.Bench;

/// <summary>
/// Nothing grows by going round: short rows of calls, each made eight times while the clock stands still, make nobody
/// richer.
/// </summary>
internal sealed class Rounds : IBench
{
    private const int Worlds = 6, Rows = 250;

    public string Name => "rounds";
    public string Unit => "rows";

    public double Run()
    {
        var walkers = new RoundWalker[Worlds];
        // The first one is aboard the starbase, where other values fit. All others have the same world, and share what
        // they learn.
        Parts.Run(Worlds, part =>
        {
            walkers[part] = new RoundWalker(seed: part, isAboard: part == 0);
            walkers[part].Learn(
                RoundWalker.Related.Where((_, place) => part == 0 || place % (Worlds - 1) == part - 1));
        });
        foreach (var walker in walkers[1..])
            foreach (var other in walkers[1..]) walker.Learn(other);
        Parts.Run(Worlds, part =>
        {
            using var walker = walkers[part];
            walker.Walk(Rows);
        });
        var left = RoundWalker.Names.Except(walkers.SelectMany(static walker => walker.Done)).Order().ToList();
        Console.WriteLine($"These calls never had anything to do: {string.Join(", ", left)}");
        var found = walkers.SelectMany(static walker => walker.Found).DistinctBy(static row => row.Key).ToList();
        foreach (var (_, row) in found) Console.WriteLine(row);
        return found.Count == 0
            ? Worlds * Rows
            : throw new LimitException($"{found.Count} sequences of calls make players rich.");
    }
}
