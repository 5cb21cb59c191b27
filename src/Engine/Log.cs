namespace Quorvane.Engine;

public enum LogLevel { Info, Warning, Error }

public readonly record struct LogLine(LogLevel Level, string Text, Exception? Cause);

/// <summary>
/// The program's messages about itself. Each session has its own listeners, called on the thread that logged.
/// </summary>
public static class Log
{
    private static readonly SessionValue<LogListeners> Listeners = new(() => new LogListeners());

    public static LogListeners Current => Listeners.Value;

    public static void Info(string text) => Write(new LogLine(LogLevel.Info, text, Cause: null));
    public static void Warning(string text, Exception? cause = null) =>
        Write(new LogLine(LogLevel.Warning, text, cause));
    public static void Error(string text, Exception? cause = null) => Write(new LogLine(LogLevel.Error, text, cause));

    /// <summary>Runs one hook, event or callback; what it throws is logged and stops nothing else.</summary>
    public static void Guard(Action action)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            Error(e.Message, e);
        }
    }

    private static void Write(LogLine line)
    {
        if (Session.IsOpen) Current.Write(line);
        else LogListeners.ToConsole(line);
    }
}

public sealed class LogListeners
{
    private readonly Lock gate = new();
    private Action<LogLine>[] listeners = [];

    public void Add(Action<LogLine> listener)
    {
        lock (gate) listeners = [.. listeners, listener];
    }

    public void Remove(Action<LogLine> listener)
    {
        lock (gate) listeners = listeners.Where(l => l != listener).ToArray();
    }

    public static void ToConsole(LogLine line)
    {
        if (line.Level == LogLevel.Info) return;
        Console.Error.WriteLine(StripControlChars(
            line.Cause == null ? $"{line.Level}: {line.Text}" : $"{line.Level}: {line.Text}\n{line.Cause}"));
    }

    /// <summary>A terminal obeys some characters, so a stranger's text could put a command on the clipboard.</summary>
    public static string StripControlChars(string text) =>
        string.Concat(text.Select(static letter => char.IsControl(letter) && letter != '\n' ? ' ' : letter));

    public void Write(LogLine line)
    {
        if (listeners.Length == 0) ToConsole(line);
        foreach (var listener in listeners) listener(line);
    }
}
