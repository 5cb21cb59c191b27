namespace Quorvane.Game;

/// <summary>
/// Runs the same battle twice and finds the first step after which the two differ. Each
/// runner fights the whole battle in a session of its own and calls back after every step.
/// </summary>
public static class BattleComparison
{
    private const int MaxReported = 12;

    /// <summary>Fights a battle, and calls back after each step.</summary>
    public delegate BattleResult Runner(Action<BattleFrameController, int> stepped);

    /// <summary>The first difference between two battles; null if both ran alike to the end.</summary>
    public static string? FirstDifference(Runner first, Runner second)
    {
        var (a, b) = (Record(first), Record(second));
        var common = Math.Min(a.Hashes.Count, b.Hashes.Count);
        var step = 0;
        while (step < common && a.Hashes[step] == b.Hashes[step]) step++;
        if (step == common)
            return a.Result == b.Result && a.Hashes.Count == b.Hashes.Count
                ? null
                : $"The same for {common} steps, but {a.Result} | {b.Result}.";
        var differences = ValuesAfter(first, step + 1).Against(ValuesAfter(second, step + 1), MaxReported);
        return $"Step {step + 1} differs ({a.Result} | {b.Result}):\n{string.Join('\n', differences)}";
    }

    private static (List<ulong> Hashes, BattleResult Result) Record(Runner runner)
    {
        var hashes = new List<ulong>();
        var result = runner((frames, _) => hashes.Add(StepHash.Of(frames)));
        return (hashes, result);
    }

    private static StepValues ValuesAfter(Runner runner, int wanted)
    {
        var values = new StepValues();
        runner((frames, step) =>
        {
            if (step == wanted) values = StepValues.Of(frames);
        });
        return values;
    }
}
