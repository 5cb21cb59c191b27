using System.Collections.Concurrent;
using Quorvane.Engine;

namespace Quorvane.Server;

/// <summary>
/// Does one piece of work after another, on a thread of its own: under load the next begins at once, and a call that
/// waits holds no thread up.
/// </summary>
internal sealed class Turns : IDisposable
{
    private readonly BlockingCollection<Action> waiting = [];
    private readonly Thread thread;

    public Turns(Session session)
    {
        thread = new Thread(() =>
        {
            using var scope = session.Use();
            foreach (var work in waiting.GetConsumingEnumerable()) work();
        })
        { IsBackground = true, Name = "World" };
        thread.Start();
    }

    /// <summary>The number of pieces that wait for their turn.</summary>
    public int Waiting => waiting.Count;

    public Task<T> Do<T>(Func<T> work)
    {
        var done = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        waiting.Add(() =>
        {
            try
            {
                done.SetResult(work());
            }
            catch (Exception e)
            {
                done.SetException(e);
            }
        });
        return done.Task;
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
}
