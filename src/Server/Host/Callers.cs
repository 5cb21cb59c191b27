using System.Diagnostics;

namespace Quorvane.Server;

internal static class Callers
{
    /// <summary>
    /// What a game asks for in its last moment is still done, unless the server is far behind.
    /// </summary>
    private static readonly TimeSpan HangUpGrace = TimeSpan.FromSeconds(1);

    /// <summary>
    /// Ends a call that has waited long and whose caller has hung up. Somebody who calls without ever listening would
    /// otherwise pile up endless work ahead of everybody else's.
    /// </summary>
    /// <param name="left">Cancelled when the caller has hung up.</param>
    /// <param name="asked">The moment since which it has been waiting.</param>
    public static void ThrowIfAbandoned(this CancellationToken left, long asked)
    {
        if (Stopwatch.GetElapsedTime(asked) > HangUpGrace) left.ThrowIfCancellationRequested();
    }
}
