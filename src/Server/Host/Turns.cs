using System.Collections.Concurrent;
using Quorvane.Engine;

namespace Quorvane.Server;

/// <summary>
/// Does one piece of work after another, on a thread of its own: under load the next begins at once, and a call that
/// waits holds no thread up. Who takes too much goes last.
/// </summary>
internal sealed class Turns : IDisposable
{
    /// <summary>The part of the time that stays for those who go last, however many others wait.</summary>
    private const double ShareOfLast = 0.1;

    /// <summary>The most seconds in which none of them has a turn.</summary>
    private const double LongestPause = 1;

    private readonly BlockingCollection<Action> waiting = [];
    private readonly Thread thread;

    // Only the thread itself uses these.
    private readonly FairShares shares = new();
    private readonly List<(string Taker, double Since, Action Work)> last = [];
    private string[] takers = [];
    private double began, nextOfLast;
    private bool isOneOfLast;

    public Turns(Session session)
    {
        thread = new Thread(() =>
        {
            using var scope = session.Use();
            while (Next() is { } work) Do(work);
        })
        { IsBackground = true, Name = "World" };
        thread.Start();
    }

    /// <summary>The number of pieces that wait for their turn, without those that go last.</summary>
    public int Waiting => waiting.Count;

    public Task<T> Do<T>(Func<T> work)
    {
        var done = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        waiting.Add(Try);
        return done.Task;

        void Try()
        {
            try
            {
                done.SetResult(work());
            }
            catch (NotYet notYet)
            {
                last.Add((notYet.Message, FairShares.Now, Try));
            }
            catch (Exception e)
            {
                done.SetException(e);
            }
        }
    }

    /// <summary>
    /// Work says here who takes its time, first the one who asked for it. Where one of them has taken too much, it ends
    /// at once, and is done anew when nobody else waits.
    /// </summary>
    public void CountFor(params string[] all)
    {
        if (!isOneOfLast && all.Any(shares.HasTooMuch)) throw new NotYet(all[0]);
        takers = all;
        began = FairShares.Now;
    }

    /// <summary>Does it behind all that waits, unless the end has begun. It must not fail.</summary>
    public void Add(Action work)
    {
        try
        {
            waiting.Add(work);
        }
        catch (ObjectDisposedException)
        {
        }
        catch (InvalidOperationException) when (waiting.IsAddingCompleted)
        {
        }
    }

    /// <summary>Ends after what waits already.</summary>
    public void Dispose()
    {
        waiting.CompleteAdding();
        thread.Join();
        waiting.Dispose();
    }

    private Action? Next()
    {
        isOneOfLast = last.Count > 0 && (waiting.Count == 0 || FairShares.Now > nextOfLast);
        if (!isOneOfLast) return waiting.TryTake(out var work, Timeout.Infinite) ? work : null;
        // Whoever asks for the same, but hasn't taken too much, needn't wait for those who have.
        var next = last.MinBy(each => each.Since + (shares.HasTooMuch(each.Taker) ? FairShares.Longest : 0));
        last.Remove(next);
        return next.Work;
    }

    private void Do(Action work)
    {
        takers = [];
        work();
        if (takers.Length == 0) return;
        var seconds = FairShares.Now - began;
        foreach (var taker in takers) shares.Add(taker, seconds);
        if (isOneOfLast) nextOfLast = FairShares.Now + Math.Min(seconds / ShareOfLast, LongestPause);
    }

    /// <summary>Ends work as if it had never begun, since others come first.</summary>
    internal sealed class NotYet(string taker) : Exception(taker);
}
