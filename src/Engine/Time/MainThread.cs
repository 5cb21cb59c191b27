namespace Quorvane.Engine;

/// <summary>
/// Work handed to the session's main thread: first in, first out, drained once a frame. An action queued by a running
/// one runs in the same drain.
/// </summary>
public sealed class MainThread
{
    private static readonly SessionValue<MainThread> Shared = new(() => new MainThread());

    private readonly Lock gate = new();
    private readonly Queue<Action> waiting = new();

    public static MainThread Current => Shared.Value;

    public void Post(Action action)
    {
        lock (gate) waiting.Enqueue(action);
    }

    public void Drain()
    {
        // One action leaves under the lock and runs outside it: it may wait for a worker that posts.
        while (true)
        {
            Action next;
            lock (gate)
            {
                if (waiting.Count == 0) return;
                next = waiting.Dequeue();
            }
            Log.Guard(next);
        }
    }
}
