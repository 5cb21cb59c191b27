namespace Quorvane.Kit;

public static class Memory
{
    /// <summary>
    /// The bytes that an action allocates each time. The runtime occasionally allocates some itself, say while it
    /// recompiles a method: what doesn't recur isn't the action's.
    /// </summary>
    public static long AllocatedBy(Action action)
    {
        var min = long.MaxValue;
        for (var i = 0; i < 5 && min > 0; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            action();
            min = Math.Min(min, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return min;
    }
}
