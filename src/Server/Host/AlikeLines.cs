using Quorvane.Engine;

namespace Quorvane.Server;

/// <summary>
/// Lines of the log that strangers can bring about as often as they like. Of those that are alike only a few a minute
/// are written, or they would push out all others.
/// </summary>
internal sealed class AlikeLines
{
    private const int MostAMinute = 10;

    private readonly Dictionary<(int Player, string Sentence), int> counts = [];
    private long minute;

    /// <param name="sentence">What counts as alike. Strangers must not choose it.</param>
    public void Write(int player, string sentence, string line)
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
        if (count <= MostAMinute)
            Log.Info(count < MostAMinute ? line : line + " (more of these are left out for up to a minute)");
    }
}
