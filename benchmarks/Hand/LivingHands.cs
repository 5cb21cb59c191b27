using Quorvane.Kit;

namespace Quorvane.Bench;

/// <summary>
/// A hand plays as people do: its presses take time, slip, and meet things that move. Counts how often the game does
/// what the hand meant, and names the misses.
/// </summary>
internal sealed class LivingHands : IBench
{
    /// <summary>The share of tries of each thing that must succeed. Some hands do miss.</summary>
    private const double MinShare = 0.8;

    public string Name => "hand";
    public string Unit => "failed too often";
    public double Limit => 0;

    public double Run()
    {
        Func<HandTrial>[] trials = [static () => new HandAtHome(), static () =>
            new HandInPanels(), static () => new HandOnTheMap(), static () => new HandInBattle()];
        var rows = new List<TriedThing>[trials.Length];
        Parts.Run(trials.Length, part =>
        {
            using var trial = trials[part]();
            trial.Play();
            rows[part] = trial.Rows;
        });
        var all = rows.SelectMany(static part => part).ToList();
        foreach (var row in all)
            Console.WriteLine($"{row.Done,3} of {row.Done + row.Misses.Count,3} {row.What}{string.Concat(row.Misses.Select(static miss => $"\n             {miss}"))}");
        return all.Count(static row =>
            row.Done < MinShare * Math.Max(row.Done + row.Misses.Count, HandTrial.MinTimes));
    }
}
