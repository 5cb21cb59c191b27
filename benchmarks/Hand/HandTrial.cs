using Quorvane.Engine;
using Quorvane.Screens.Tests;

namespace Quorvane.Bench;

internal sealed record TriedThing(string What, int Done, List<string> Misses);

/// <summary>The things that a hand tries in one place of the game.</summary>
internal abstract class HandTrial : IDisposable
{
    /// <summary>A thing that can't be tried at least this often proves nothing.</summary>
    public const int MinTimes = Times / 2;

    private const int Times = 20, Attempts = 5 * Times;

    protected HandTrial()
    {
        // Much is set up without the server, which knows nothing of it.
        Home.SkipComparison();
        Hand = new LivingHand(Home, Random);
    }

    public List<TriedThing> Rows { get; } = [];
    protected HomeGame Home { get; } = new();
    protected LivingHand Hand { get; }
    protected Random Random { get; } = new(1);

    public abstract void Play();

    public void Dispose() => Home.Dispose();

    /// <param name="action">What was meant, and what has happened; null if it can't be tried just now.</param>
    protected void Try(string what, Func<(object? Meant, object? Happened)?> action)
    {
        var row = new TriedThing(what, 0, []);
        for (var i = 0; i < Attempts && row.Done + row.Misses.Count < Times; i++)
        {
            if (action() is not var (meant, happened)) continue;
            if (Equals(meant, happened)) row = row with { Done = row.Done + 1 };
            else row.Misses.Add($"meant {Named(meant)}, got {Named(happened)}");
        }
        Rows.Add(row);

        static string Named(object? thing) => thing switch
        {
            null => "nothing",
            SceneObject seen => seen.Name,
            Component part => part.Object.Name,
            _ => $"{thing}"
        };
    }

    /// <param name="click">Clicks this many times, while the hand slips by this many pixels.</param>
    protected void TryClicks(string on, Func<int, float, (object? Meant, object? Happened)?> click)
    {
        Try($"clicks on {on}", () => click(1, 0));
        Try($"double clicks on {on}", () => click(2, 0));
        Try($"clicks on {on} that slip by 4 to 6 pixels", () => click(1, 4 + 2 * Random.NextSingle()));
    }

    protected T Any<T>(IEnumerable<T> all) => all.ToList() is { Count: > 0 } some
        ? some[Random.Next(some.Count)]
        : throw new InvalidOperationException($"There is no {typeof(T).Name}.");

    /// <summary>The window shows it, and nothing covers its middle.</summary>
    protected bool IsFree(SceneObject thing)
    {
        Home.Hand.MoveTo(LivingHand.Seen(thing).Center);
        return new Rect(0, 0, Screen.Current.Width, Screen.Current.Height).Contains(Home.Hand.At)
            && PointerRouter.Current.Over.OrNull() is { } over && (over == thing || over.IsBelow(thing));
    }
}
