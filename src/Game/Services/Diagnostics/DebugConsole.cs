using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The newest lines of the log, for members of the staff who see no console. Lines come from every thread.
/// </summary>
public sealed class DebugConsole
{
    private const int MaxLines = 100;

    private static readonly SessionValue<DebugConsole> Shared = new(static () => new DebugConsole());

    private readonly Queue<string> lines = [];
    private bool isStarted;

    /// <summary>All lines as one text, the newest first.</summary>
    public static string Text
    {
        get
        {
            var console = Shared.Value;
            lock (console.lines) return string.Join('\n', console.lines.Reverse());
        }
    }

    /// <summary>Keeps the lines of the log from now on.</summary>
    public static void Start()
    {
        var console = Shared.Value;
        if (console.isStarted) return;
        console.isStarted = true;
        Log.Current.Add(console.Keep);
    }

    private void Keep(LogLine line)
    {
        lock (lines)
        {
            lines.Enqueue($"{line.Level}: {Secrets.Mask(line.Text)}");
            if (lines.Count > MaxLines) lines.Dequeue();
        }
    }
}
