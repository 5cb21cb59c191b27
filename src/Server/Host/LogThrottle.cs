using Quorvane.Engine;

namespace Quorvane.Server;

/// <summary>
/// Lines that strangers can put into the log as often as they like. Only a few a minute of those that are alike are
/// written, or they would push out all others.
/// </summary>
internal sealed class LogThrottle
{
    private const int MaxPerMinute = 10;

    private readonly Dictionary<(int Player, string Sentence), int> counts = [];
    private long minute;

    /// <param name="sentence">What counts as alike. Strangers must not choose it.</param>
    public void Write(int player, string sentence, string line)
    {
        if (Count(player, sentence, line) is { } text) Log.Info(text);
    }

    /// <summary>
    /// Passes a line on to the log. Errors from the same place in the code are alike, whoever caused them: nobody knows
    /// yet which they will be. Others are alike if they say the same, as when somebody logs in again and again.
    /// </summary>
    public void Pass(LogLine line, Action<LogLine> log)
    {
        var sentence = line.Cause?.StackTrace ?? line.Text;
        if (Count(player: 0, sentence, line.Text) is { } text) log(line with { Text = text });
    }

    /// <summary>The line, the last one with a note that more of them will be left out; null for those.</summary>
    private string? Count(int player, string sentence, string line)
    {
        int count;
        lock (counts)
        {
            var now = Environment.TickCount64 / (long)TimeSpan.FromMinutes(1).TotalMilliseconds;
            if (now != minute) counts.Clear();
            minute = now;
            count = counts.GetValueOrDefault((player, sentence)) + 1;
            counts[(player, sentence)] = count;
        }
        if (count > MaxPerMinute) return null;
        return count < MaxPerMinute ? line : line + " (more of these are left out for up to a minute)";
    }
}
