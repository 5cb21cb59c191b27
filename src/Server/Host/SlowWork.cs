using Quorvane.Engine;

namespace Quorvane.Server;

/// <summary>
/// Thrown by an action that needs what takes long to reckon: it ends as if it had never begun, others have their turns
/// meanwhile, and it runs anew with the result.
/// </summary>
internal sealed class SlowWork(string name, Func<object> work, Desk desk) : Exception(name)
{
    private static readonly Dictionary<Desk, SemaphoreSlim> Places = new() { [Desk.Passwords] = new(2), [Desk.Reports] = new(2), [Desk.Frames] = new(1) };

    private readonly Session session = Session.Current;

    public async Task Do(Dictionary<string, object> results)
    {
        var places = Places.GetValueOrDefault(desk);
        if (places != null) await places.WaitAsync();
        try
        {
            results[Message] = await Task.Run(Work);
        }
        catch (Refusal refusal)
        {
            results[Message] = refusal;
        }
        finally
        {
            places?.Release();
        }
    }

    private object Work()
    {
        using (session.Use()) return work();
    }
}
