namespace Quorvane.Server;

/// <summary>
/// Thrown by an action that needs what takes long to reckon: it ends as if it had never begun, others have their turns
/// meanwhile, and it runs anew with the result.
/// </summary>
/// <param name="isElsewhere">A thread of its own does it, in its own order: battles hold no password up.</param>
internal sealed class SlowWork(string name, Func<object> work, bool isElsewhere) : Exception(name)
{
    /// <summary>Strangers can't keep the whole machine busy.</summary>
    private static readonly SemaphoreSlim Desks = new(2);

    public async Task Do(Dictionary<string, object> results)
    {
        if (isElsewhere)
        {
            results[Message] = await Task.Run(work);
            return;
        }
        await Desks.WaitAsync();
        try
        {
            results[Message] = await Task.Run(work);
        }
        finally
        {
            Desks.Release();
        }
    }
}
