using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Gives the crash reporter the log that came before a crash, from now until it is disposed.</summary>
public sealed class CrashLogClass : IDisposable
{
    private readonly LogListeners log = Log.Current;

    public CrashLogClass() => log.Add(Forward);

    public void Dispose() => log.Remove(Forward);

    private static void Forward(LogLine line)
    {
        CrashlyticsHelper.Log(
            line.Cause?.StackTrace is { } trace ? $"Condition: \n{line.Text}\n\nStack Trace: \n{trace}" : line.Text);
    }
}
