using System.Collections.Concurrent;

namespace Quorvane.Kit;

/// <summary>
/// Runs a long test in parallel parts: all tests together take at least as long as the longest of them.
/// </summary>
public static class Parts
{
    public static void Run(int count, Action<int> work)
    {
        var failures = new ConcurrentQueue<Exception>();
        // Each part has a thread of its own, since a game stays on the thread that it began on.
        var threads = Enumerable.Range(0, count).Select(part => new Thread(() =>
        {
            try
            {
                work(part);
            }
            catch (Exception e)
            {
                failures.Enqueue(e);
            }
        })).ToList();
        threads.ForEach(static thread => thread.Start());
        threads.ForEach(static thread => thread.Join());
        if (!failures.IsEmpty) throw new AggregateException(failures);
    }
}
