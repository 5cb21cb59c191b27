using System.Collections.Concurrent;
using Quorvane.Kit;

namespace Quorvane.Bench;

/// <summary>
/// Nothing grows by going round: short rows of calls, each made eight times while the clock stands still, make nobody
/// richer.
/// </summary>
internal sealed class Rounds : IBench
{
    private const int Worlds = 6, Rows = 1500;

    public string Name => "rounds";
    public string Unit => "rows";

    public double Run()
    {
        var (found, done) = (new ConcurrentDictionary<string, string>(), new ConcurrentDictionary<string, bool>());
        Parts.Run(Worlds, part =>
        {
            using var walker = new RoundWalker(seed: part, isAboard: part == 0, found, done);
            walker.Walk(Rows);
        });
        var left = RoundWalker.Names.Except(done.Keys).Order();
        Console.WriteLine($"{done.Count} kinds of calls were in them, and not {string.Join(", ", left)}");
        foreach (var (_, row) in found.OrderBy(static row => row.Key, StringComparer.Ordinal)) Console.WriteLine(row);
        return found.IsEmpty ? Worlds * Rows : throw new LimitException($"{found.Count} rows of calls make rich.");
    }
}
