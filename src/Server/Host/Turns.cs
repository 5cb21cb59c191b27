using System.Collections.Concurrent;
using System.Diagnostics;
using Quorvane.Engine;

namespace Quorvane.Server;

/// <summary>
/// Does one piece of work after another, on a thread of its own: under load the next begins at once, and a waiting call
/// holds up no thread. Those who take too much go last.
/// </summary>
internal sealed class Turns : IDisposable
{
    /// <summary>The part of the time that stays for those who go last, however many others wait.</summary>
    private const double ShareOfLast = 0.1;

    /// <summary>The most seconds in which none of them has a turn.</summary>
    private const double MaxPause = 1;

    private readonly BlockingCollection<Action> waiting = [];
    private readonly Thread thread;

    // Only the thread itself uses these.
    private readonly FairShares shares;
    private readonly List<(string Who, int Round, Action Work)> last = [];
    private readonly Queue<Action> strangers = [];
    private string[] takers = [];
    private double began, nextOfLast;
    private int round;
    private bool isOneOfLast, isStrangers;

    /// <param name="clock">By default the machine's.</param>
    public Turns(Session session, TimeProvider? clock = null)
    {
        shares = new(clock ?? TimeProvider.System);
        thread = new Thread(() =>
        {
            using var scope = session.Use();
            while (Next() is { } work) Do(work);
        })
        { IsBackground = true, Name = "World" };
        thread.Start();
    }

    /// <summary>The number of pieces waiting for their turn, not counting those that go last.</summary>
    public int Waiting => waiting.Count;

    /// <param name="left">Cancelled when nobody is waiting for it any more.</param>
    public Task<T> Do<T>(Func<T> work, CancellationToken left = default)
    {
        var asked = Stopwatch.GetTimestamp();
        var done = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        waiting.Add(Try);
        return done.Task;

        void Try()
        {
            try
            {
                left.ThrowIfAbandoned(asked);
                done.SetResult(work());
            }
            catch (NotYet notYet)
            {
                GoLast(notYet.Who, Try);
            }
            catch (Exception e)
            {
                done.SetException(e);
            }
        }
    }

    /// <summary>
    /// Work says here whom it is for, and what was asked: many who ask for the same costly thing are held up together.
    /// If either has taken too much, the work ends at once, and is done again when nobody else is waiting.
    /// </summary>
    /// <param name="who">Null for a stranger.</param>
    public void CountFor(string? who, string what)
    {
        string[] both = who == null ? [what] : [who, what];
        if (!isOneOfLast && both.Any(shares.HasTooMuch)) throw new NotYet(who);
        takers = both;
        began = shares.Now;
    }

    /// <summary>Does it after all waiting work, unless the end has begun. It must not fail.</summary>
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

    /// <summary>Ends after the work already waiting.</summary>
    public void Dispose()
    {
        waiting.CompleteAdding();
        thread.Join();
        waiting.Dispose();
    }

    private Action? Next()
    {
        isOneOfLast = last.Count + strangers.Count > 0 && (waiting.Count == 0 || shares.Now > nextOfLast);
        if (!isOneOfLast) return waiting.TryTake(out var work, Timeout.Infinite) ? work : null;
        isStrangers = strangers.Count > 0 && (!isStrangers || last.Count == 0);
        if (isStrangers) return strangers.Dequeue();
        var next = last.MinBy(static each => each.Round);
        last.Remove(next);
        round = next.Round;
        return next.Work;
    }

    /// <summary>
    /// Those who go last have one piece done in each round: anybody who asks for very much at once holds up only that.
    /// Those who ask for the same, but haven't taken too much, needn't wait for those who have. Nobody knows which
    /// strangers are the same person: they wait for each other, and get every second turn.
    /// </summary>
    private void GoLast(string? who, Action work)
    {
        if (who == null)
        {
            strangers.Enqueue(work);
            return;
        }
        var before = last.FindLast(each => each.Who == who).Round;
        last.Add((who, Math.Max(before + 1, round + (shares.HasTooMuch(who) ? 2 : 1)), work));
    }

    private void Do(Action work)
    {
        takers = [];
        work();
        if (takers.Length == 0) return;
        var seconds = shares.Now - began;
        foreach (var taker in takers) shares.Add(taker, seconds);
        if (isOneOfLast) nextOfLast = shares.Now + Math.Min(seconds / ShareOfLast, MaxPause);
    }

    /// <summary>Ends work as if it had never begun, since others come first.</summary>
    internal sealed class NotYet(string? who) : Exception
    {
        public string? Who => who;
    }
}
