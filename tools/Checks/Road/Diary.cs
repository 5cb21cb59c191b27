using System.Globalization;

namespace Quorvane.Checks;

/// <summary>The player's actions with their times, and the times without anything to do.</summary>
internal sealed class Diary(DateTime start)
{
    private const int RecentOpponents = 4;

    /// <param name="Idle">Seconds in which no screen offered anything useful; 0 for an action.</param>
    public sealed record Entry(int Session, DateTime At, string Text, int Idle = 0);

    public List<Entry> Entries { get; } = [];
    public List<Day> Days { get; } = [];

    /// <summary>When the ship reached a level, and how many seconds had been played until then.</summary>
    public Dictionary<int, (DateTime At, int Played)> Levels { get; } = [];

    /// <summary>Opponents in the fights for trophies.</summary>
    public List<string> Opponents { get; init; } = [];

    /// <summary>The number of fights against one of the last few opponents.</summary>
    public int Rematches =>
        Opponents.Where((name, at) => Opponents.IndexOf(name, Math.Max(0, at - RecentOpponents)) < at).Count();

    public int Played => Days.Sum(static day => day.Played);

    /// <summary>The longest waits first; the others are short enough to be a pause.</summary>
    public IEnumerable<Entry> Waits(int seconds) =>
        Entries.Where(entry => entry.Idle > seconds).OrderByDescending(static entry => entry.Idle);

    public IEnumerable<string> Lines() => Entries.GroupBy(static entry => entry.Session)
        .SelectMany(session => session.Select(Line).Prepend($"Session {session.Key}"));

    public string Line(Entry entry) => $"  {Since(entry.At),-14} {entry.Text}";

    public string Since(DateTime at) => at - start is var time && time.TotalHours < 3
        ? $"{time.TotalMinutes:0} min"
        : string.Create(CultureInfo.InvariantCulture, $"day {DayOf(at)}, {at:HH:mm}");

    public int DayOf(DateTime at) => 1 + (at.Date - start.Date).Days;
}
