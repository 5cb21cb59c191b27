using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Says when designs are available, by the server's date. A window includes neither of its two ends.</summary>
internal static class Availability
{
    public static bool IsWithin(DateTime from, DateTime to) => from < Clock.Current.Utc && Clock.Current.Utc < to;

    /// <summary>The number of whole days since a date.</summary>
    public static int DaysSince(DateTime from) => (int)(Clock.Current.Utc - from).TotalDays;

    /// <summary>The number of rounds that have begun since a date; 0 before it, and 1 at it.</summary>
    public static int RoundsSince(DateTime from, int intervalDays) =>
        intervalDays < 1 || Clock.Current.Utc < from
            ? 0
            : 1 + (int)((Clock.Current.Utc - from).TotalDays / intervalDays);

    /// <summary>Whether today is among the first days of a cycle that began on a date.</summary>
    public static bool IsOpenDay(DateTime from, int intervalDays, int forDays = 1) =>
        intervalDays > 0 && DaysSince(from) % intervalDays < forDays;
}
