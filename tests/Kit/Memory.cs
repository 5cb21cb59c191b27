namespace Quorvane.Kit;

public static class Memory
{
    /// <summary>
    /// The bytes that an action takes each time. The runtime takes some itself now and then, say while it recompiles a
    /// method: what doesn't come again isn't the action's.
    /// </summary>
    public static long TakenBy(Action action)
    {
        var least = long.MaxValue;
        for (var i = 0; i < 5 && least > 0; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            action();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}
