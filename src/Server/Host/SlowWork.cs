using System.Diagnostics;
using Quorvane.Engine;

namespace Quorvane.Server;

/// <summary>
/// Thrown by an action that needs a result of slow work: it ends as if it had never begun, others have their turns
/// meanwhile, and it runs anew with the result.
/// </summary>
/// <param name="secretOf">The player whose secret is tried, 0 if there is no such player; none for other work. Guesses
/// at one secret wait for each other, and leave the other places free.</param>
internal sealed class SlowWork(string name, Func<object> work, Desk desk, int? secretOf = null) : Exception(name)
{
    private static readonly SessionValue<Dictionary<Desk, SemaphoreSlim>> Places = new(static () => new()
    {
        [Desk.Passwords] = new(2), [Desk.Reports] = new(2), [Desk.Frames] = new(1), [Desk.Tables] = new(2),
        [Desk.Battles] = new(BattleJudge.MostAtOnce)
    });

    private static readonly SessionValue<SemaphoreSlim[]> Guesses = new(static () =>
        [.. Enumerable.Range(0, 1000).Select(static _ => new SemaphoreSlim(1))]);

    private readonly Session session = Session.Current;
    private readonly SemaphoreSlim places = Places.Value[desk];
    private readonly SemaphoreSlim[] allGuesses = Guesses.Value;

    /// <returns>How long it has waited for its place.</returns>
    public async Task<TimeSpan> Do(Dictionary<string, object> results)
    {
        if (secretOf is not { } owner) return await DoAtDesk(results);
        // Guesses at nobody's secret have the first place to themselves, so that no player waits for them.
        var guesses = allGuesses[owner == 0 ? 0 : 1 + owner % (allGuesses.Length - 1)];
        await guesses.WaitAsync();
        try
        {
            return await DoAtDesk(results);
        }
        finally
        {
            guesses.Release();
        }
    }

    private async Task<TimeSpan> DoAtDesk(Dictionary<string, object> results)
    {
        var asked = Stopwatch.GetTimestamp();
        await places.WaitAsync();
        var waited = Stopwatch.GetElapsedTime(asked);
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
            places.Release();
        }
        return waited;
    }

    private object Work()
    {
        using (session.Use()) return work();
    }
}
