using Quorvane.Kit;

namespace Quorvane.Bench;

/// <summary>
/// Nothing grows by going round: short sequences of calls, each made eight times while the clock stands still, make
/// nobody richer.
/// </summary>
internal sealed class Rounds : IBench
{
    private const int Worlds = 6, Sequences = 250;

    public string Name => "rounds";
    public string Unit => "sequences";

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
            walker.Walk(Sequences);
        });
        var left = RoundWalker.Names.Except(walkers.SelectMany(static walker => walker.Done)).Order().ToList();
        Console.WriteLine($"These calls never had anything to do: {string.Join(", ", left)}");
        var found =
            walkers.SelectMany(static walker => walker.Found).DistinctBy(static sequence => sequence.Key).ToList();
        foreach (var (_, sequence) in found) Console.WriteLine(sequence);
        return found.Count == 0
            ? Worlds * Sequences
            : throw new LimitException($"Sequences of calls that make players rich: {found.Count}.");
    }
}
