namespace Quorvane.Engine;

/// <summary>
/// Work handed to the session's main thread: first in, first out, drained once a frame. An action queued by a running
/// one runs in the same drain; anything that workers queue in the meantime waits for the next, so they can't keep a
/// frame from ending.
/// </summary>
public sealed class MainThread
{
    private static readonly SessionValue<MainThread> Shared = new(() => new MainThread());

    private readonly Lock gate = new();
    private readonly Queue<Action> waiting = new(), next = new();
    private readonly ManualResetEventSlim news = new(false, spinCount: 0);

    /// <summary>The thread that runs the queued actions now.</summary>
    private int? drainer;

    public static MainThread Current => Shared.Value;

    public void Post(Action action)
    {
        lock (gate)
        {
            var isDrainedElsewhere = drainer != null && drainer != Environment.CurrentManagedThreadId;
            var queue = isDrainedElsewhere ? next : waiting;
            queue.Enqueue(action);
        }
        Wake();
    }

    /// <summary>Says that the next frame will find something new, such as an answer. From any thread.</summary>
    public void Wake() => news.Set();

    /// <summary>
    /// Waits until work arrives, but at most this long. For tests and tools that move the clock by hand.
    /// </summary>
    public void WaitForNews(int milliseconds)
    {
        news.Wait(milliseconds);
        news.Reset();
    }

    public void Drain()
    {
        // The lock is free while an action runs, which may wait for a thread that posts another one.
        while (true)
        {
            Action action;
            lock (gate)
            {
                if (waiting.Count == 0)
                {
                    while (next.TryDequeue(out var later)) waiting.Enqueue(later);
                    drainer = null;
                    return;
                }
                drainer = Environment.CurrentManagedThreadId;
                action = waiting.Dequeue();
            }
            Log.Guard(action);
        }
    }
}
