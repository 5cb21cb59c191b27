using System.Diagnostics;
using Quorvane.Engine;

namespace Quorvane.Server;

/// <summary>
/// Thrown by an action that needs a result of slow work: it ends as if it had never begun, others have their turns
/// in the meantime, and it runs again with the result.
/// </summary>
/// <param name="of">
/// The player whose work it is, or whose secret is tried, 0 if there is no such player; null for a stranger's other
/// work.
/// </param>
internal sealed class SlowWork(string name, Func<object> work, Desk desk, int? of = null) : Exception(name)
{
    /// <summary>A desk's places, and the queues in front of it: calls for the same player share one.</summary>
    private sealed class Counter(int places)
    {
        private readonly SemaphoreSlim[] lines =
            [.. Enumerable.Range(0, 1000).Select(static _ => new SemaphoreSlim(1))];

        public SemaphoreSlim Places { get; } = new(places);

        /// <summary>
        /// Guesses at nobody's secret have the first queue to themselves: no player is waiting for them. Who shares
        /// another one changes with each start: nobody can make accounts to get in somebody's way.
        /// </summary>
        public SemaphoreSlim LineOf(int player) =>
            lines[player == 0 ? 0 : 1 + (int)((uint)HashCode.Combine(player) % (lines.Length - 1))];
    }

    private static readonly SessionValue<Dictionary<Desk, Counter>> Counters = new(static () => new()
    {
        [Desk.Passwords] = new(2), [Desk.Reports] = new(2), [Desk.Frames] = new(1), [Desk.Tables] = new(2),
        [Desk.Battles] = new(BattleJudge.MaxAtOnce)
    });

    private readonly Session session = Session.Current;
    private readonly Counter counter = Counters.Value[desk];

    /// <summary>
    /// Makes a call as often as it needs a further result. Calls with work for one player follow one another, and leave
    /// the other places free.
    /// </summary>
    /// <param name="tellWait">Hears how long a piece of work has waited for its place.</param>
    /// <param name="left">Cancelled when nobody is waiting for the answer any more.</param>
    public static async Task<T> Around<T>(Func<Task<T>> call, Dictionary<string, object> results,
        Action<TimeSpan> tellWait, CancellationToken left = default)
    {
        SemaphoreSlim? line = null;
        try
        {
            while (true)
            {
                try
                {
                    return await call();
                }
                catch (SlowWork work)
                {
                    if (line == null && work.Line is { } own)
                    {
                        var asked = Stopwatch.GetTimestamp();
                        var isFirst = own.Wait(0);
                        if (!isFirst) await own.WaitAsync();
                        line = own;
                        left.ThrowIfAbandoned(asked);
                        // The call before it may have left nothing to do: one battle is judged once, however often its
                        // end is reported.
                        if (!isFirst) continue;
                    }
                    tellWait(await work.Do(results, left));
                }
            }
        }
        finally
        {
            line?.Release();
        }
    }

    private SemaphoreSlim? Line => of is { } player ? counter.LineOf(player) : null;

    /// <returns>How long it has waited for its place.</returns>
    private async Task<TimeSpan> Do(Dictionary<string, object> results, CancellationToken left)
    {
        var asked = Stopwatch.GetTimestamp();
        await counter.Places.WaitAsync();
        var waited = Stopwatch.GetElapsedTime(asked);
        try
        {
            left.ThrowIfAbandoned(asked);
            results[Message] = await Task.Run(Work);
        }
        catch (Refusal refusal)
        {
            results[Message] = refusal;
        }
        finally
        {
            counter.Places.Release();
        }
        return waited;
    }

    private object Work()
    {
        using (session.Use()) return work();
    }
}
