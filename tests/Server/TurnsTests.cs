using System.Collections.Concurrent;
using Quorvane.Engine;

namespace Quorvane.Server.Tests;

/// <summary>Work takes the time that it says: a busy machine would slow one piece down more than another.</summary>
public sealed class TurnsTests : IDisposable
{
    private readonly Session session = new();
    private readonly ManualClock clock = new();
    private readonly Turns turns;
    private readonly ConcurrentQueue<string> done = [];

    public TurnsTests() => turns = new Turns(session, clock);

    public void Dispose()
    {
        turns.Dispose();
        session.Dispose();
    }

    /// <summary>
    /// They still get a share, or a crowd of others would keep them out. Somebody who asks for the same for the first
    /// time needn't wait for them, nor for everything that somebody else has asked for before.
    /// </summary>
    [Fact]
    public async Task Callers_who_take_too_much_time_go_last()
    {
        using var allWait = new ManualResetEventSlim();
        Task[] all =
        [
            Do("Ann's first", seconds: 0.3, "Ann", "expensive"), Do("Ann's second", seconds: 0.3, "Ann", "expensive"),
            Do("Ann's share", seconds: 0.3, "Ann", "expensive"), Do("Ann's last", seconds: 0, "Ann", "expensive"),
            Do("Ben's expensive one", seconds: 0, "Ben", "expensive"), Do("Ben's next", seconds: 0, "Ben", "expensive"),
            Do("Cai's expensive one", seconds: 0, "Cai", "expensive"), Do("Cai's", seconds: 0, "Cai", "cheap"),
            Do("Ben's", seconds: 0, "Ben", "cheap")
        ];
        allWait.Set();
        await Task.WhenAll(all);
        Assert.Equal(
            [
                "Ann's first", "Ann's second", "Ann's share", "Cai's", "Ben's", "Ben's expensive one",
                "Cai's expensive one", "Ann's last", "Ben's next"
            ], done);

        Task<bool> Do(string what, double seconds, string who, string kind) => turns.Do(() =>
        {
            allWait.Wait();
            turns.CountFor(who, kind);
            clock.Seconds += seconds;
            done.Enqueue(what);
            return true;
        });
    }

    [Fact]
    public async Task Callers_who_take_too_much_time_get_only_a_small_part_of_it()
    {
        using var allWait = new ManualResetEventSlim();
        double annsSeconds = 0;
        for (var i = 0; i < 2; i++) await Work(seconds: 0.3);
        turns.Add(allWait.Wait);
        var annsWork = Enumerable.Range(0, 20).Select(_ => Work(seconds: 0.03)).ToList();
        for (var i = 0; i < 100; i++) turns.Add(() => clock.Seconds += 0.01);
        var (annsBefore, before) = (annsSeconds, clock.Seconds);
        var share = turns.Do(() => (annsSeconds - annsBefore) / (clock.Seconds - before));
        allWait.Set();
        Assert.InRange(await share, 0.05, 0.25);
        await Task.WhenAll(annsWork);

        Task<bool> Work(double seconds) => turns.Do(() =>
        {
            turns.CountFor("Ann", "expensive");
            clock.Seconds += seconds;
            annsSeconds += seconds;
            return true;
        });
    }

    /// <summary>All of the crowd may be one program, which the server can't know.</summary>
    [Fact]
    public async Task A_player_doesnt_wait_for_a_crowd_of_strangers()
    {
        using var allWait = new ManualResetEventSlim();
        Task? players = null;
        Task[] all =
        [
            Do("too much", seconds: 0.3), Do("too much", seconds: 0.3), Do("their share", seconds: 0.3),
            Do("first", seconds: 0.05, then: () => players = Do("player's", who: "Ann")), Do("second"), Do("third")
        ];
        allWait.Set();
        await Task.WhenAll(all);
        await players!;
        Assert.Equal(["too much", "too much", "their share", "first", "player's", "second", "third"], done);

        Task<bool> Do(string what, double seconds = 0, string? who = null, Action? then = null) => turns.Do(() =>
        {
            allWait.Wait();
            turns.CountFor(who, "expensive");
            clock.Seconds += seconds;
            then?.Invoke();
            done.Enqueue(what);
            return true;
        });
    }

    private sealed class ManualClock : TimeProvider
    {
        public double Seconds { get; set; }

        public override long GetTimestamp() => (long)(Seconds * TimestampFrequency);
    }
}
