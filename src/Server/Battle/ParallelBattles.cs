/*
 * Shares the indexes below count among threads that each have their own BattleSession, and returns
 * once all threads have ended.
 */
using Quorvane.Engine;

namespace Quorvane.Server;

/// <summary>Runs many battles at once, on a little less than half of the machine.</summary>
internal static class ParallelBattles
{
    public static void Run(int count, Action<BattleSession, int> fight)
    {
        // Starts below 0 because each thread increments before it uses the number.
        var next = -1;
        // 16 processors give 7 threads, four or fewer give one.
        var threads = Enumerable.Range(0, Math.Max(1, Environment.ProcessorCount / 2 - 1)).Select(_ => new Thread(() =>
        {
            using var session = new BattleSession(AppFiles.Folder("content"));
            for (var at = Interlocked.Increment(ref next); at < count; at = Interlocked.Increment(ref next))
                fight(session, at);
        })).ToArray();
        foreach (var thread in threads) thread.Start();
        foreach (var thread in threads) thread.Join();
    }
}
