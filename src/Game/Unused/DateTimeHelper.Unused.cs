/*
 * Converts dates to and from epoch numbers and fixed texts, and turns durations in seconds into
 * short readable ones. The methods that write a date go through Write, which converts it to UTC
 * and formats it with the invariant culture, while the epoch methods take the ticks as they stand.
 * Readable durations walk down the Units table from year to minute and treat seconds apart. No
 * state is kept between calls, so their order doesn't matter.
 */
using System.Globalization;
using System.Text;

namespace Quorvane.Game;

/// <summary>Dates as numbers and fixed texts, and short readable durations. Not used by the game.</summary>
public static class DateTimeHelper
{
    /// <summary>
    /// In writing, T and Z stand for themselves. The Z is true only because Write converts to UTC
    /// first.
    /// </summary>
    public const string DATETIME_FORMAT = "yyyy-MM-ddTHH:mm:ss.fffZ";
    public const string TIMESTAMP_FORMAT = "yyyyMMddTHHmmssZ";
    public const string UTC_DAY_ID_FORMAT = "yyyy-MM-dd";
    public const string UTC_MONTH_ID_FORMAT = "yyyy-MM";

    public enum DateStyles { FullDate, UseAcronyms, ShowZeroSecond, AlwaysShowSecond }

    /// <summary>
    /// A year counts as 365 days, without leap days.
    /// </summary>
    private const int Minute = 60, Hour = 60 * Minute, Day = 24 * Hour, Week = 7 * Day, Year = 365 * Day;
    /// <summary>
    /// The largest unit must come first, because each one passes only its remainder on to the next.
    /// There is no month, so 30 days read as four weeks.
    /// </summary>
    private static readonly (long Seconds, string Letter, string Name)[] Units =
        [(Year, "y", "Year"), (Week, "w", "Week"), (Day, "d", "Day"), (Hour, "h", "Hour"), (Minute, "m", "Minute")];

    private static readonly string[] Months =
    [
        "Jan", "Feb", "Mar", "Apr", "May", "Jun", "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"
    ];

    /// <summary>
    /// Whole hours since 1970: 7199 gives 1 and 7200 gives 2.
    /// </summary>
    public static long EpochHourIndex(long epoch) => epoch / Hour;

    /// <summary>The number of a span of twenty minutes. It changes one minute before each twenty-minute mark.</summary>
    public static long Epoch20MinutesIndex(long epoch) => (epoch + Minute) / (20 * Minute);

    public static string ToUtcString(this DateTime datetime) => Write(datetime, DATETIME_FORMAT);
    public static string ToUtcTimestampString(this DateTime datetime) => Write(datetime, TIMESTAMP_FORMAT);
    public static string ToUtcDayId(this DateTime datetime) => Write(datetime, UTC_DAY_ID_FORMAT);
    /// <summary>
    /// The offset is added after the change to UTC, so it counts from the UTC month. AddMonths
    /// shortens the day where needed: 31 March with -1 lands on the last day of February and
    /// doesn't skip that month.
    /// </summary>
    public static string ToUtcMonthId(this DateTime datetime, int offset = 0) =>
        Write(datetime.ToUniversalTime().AddMonths(offset), UTC_MONTH_ID_FORMAT);

    /// <summary>
    /// The ticks are used whatever the date's kind, so it must already be in UTC to give a real
    /// epoch. Fractions of a second are dropped.
    /// </summary>
    public static long ToEpoch(this DateTime dateTime) =>
        (dateTime.Ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerSecond;
    public static long ToEpochMilliseconds(this DateTime dateTime) =>
        (dateTime.Ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerMillisecond;

    /// <summary>The seconds since 1970. Nothing in it is random.</summary>
    public static long ToRandomKey(this DateTime dateTime) => ToEpoch(dateTime);

    /// <summary>Unlike the other dates made here, this one isn't marked as UTC.</summary>
    public static DateTime MillisecondsEpochToUtcDate(this long milliseconds) =>
        new DateTime(1970, 1, 1).AddMilliseconds(milliseconds);
    /// <summary>
    /// The result is marked as UTC, so a later ToUniversalTime leaves it unchanged.
    /// </summary>
    public static DateTime ToUtcDateTime(this long epoch) => DateTime.UnixEpoch.AddSeconds(epoch);
    public static DateTime ToUtcDateTime(this int epoch) => DateTime.UnixEpoch.AddSeconds(epoch);

    // When a text is read, a Z without quotes would stand for any name of that time zone.
    public static DateTime ToUtcDateTime(this string datetime) =>
        DateTime.TryParseExact(datetime, "yyyy-MM-dd'T'HH:mm:ss.fff'Z'", CultureInfo.InvariantCulture,
            DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var exact)
            ? exact : DateTime.Parse(datetime, CultureInfo.InvariantCulture).ToUniversalTime();

    /// <summary>
    /// The last and the next start of an event that begins every so many minutes. True while the last one is still
    /// running.
    /// </summary>
    public static bool NextTimeSlot(this DateTime dateTime, int everyXMinute, int eventDurationInSecond,
        out DateTime lastStartDate, out DateTime nextStartDate)
    {
        // Slots count from the full hour in UTC, so the interval should divide 60. With 15
        // minutes, 10:47:30 goes back 2 minutes and 30 seconds to 10:45:00, and the next start is
        // 11:00:00.
        var now = dateTime.ToUniversalTime();
        // An interval of 0 would divide by zero. It gives the start of the hour instead, and both
        // dates are then the same.
        var back = everyXMinute == 0 ? now.Minute : now.Minute % everyXMinute;
        lastStartDate = now.AddMinutes(-back).AddSeconds(-now.Second);
        nextStartDate = lastStartDate.AddMinutes(everyXMinute);
        // The last moment still counts as running: 150 seconds from 10:45:00 include 10:47:30.
        return lastStartDate.AddSeconds(eventDurationInSecond) >= now;
    }

    /// <summary>
    /// Without FullDate only the largest unit is shown: 90 gives "1m", and 0 gives "0s".
    /// </summary>
    public static string ToReadableDateString(this double seconds) =>
        ToReadableDateString(seconds, [DateStyles.UseAcronyms, DateStyles.ShowZeroSecond]);
    public static string ToReadableDateString(this int seconds) => ToReadableDateString((double)seconds);

    /// <summary>
    /// Null means no styles, so 90 gives "1 Minute". With FullDate and UseAcronyms, 3725 gives "1h
    /// 2m", and AlwaysShowSecond makes it "1h 2m 5s".
    /// </summary>
    public static string ToReadableDateString(this double seconds, DateStyles[]? dateStylesArray)
    {
        var styles = dateStylesArray ?? [];
        bool full = styles.Contains(DateStyles.FullDate), acronyms = styles.Contains(DateStyles.UseAcronyms);
        // The fraction is dropped, so 59.9 counts as 59. A negative duration passes every unit by
        // and ends as zero seconds.
        var whole = (long)seconds;
        var left = whole;
        var text = new StringBuilder();
        foreach (var (unit, letter, name) in Units)
        {
            // Units with nothing in them are left out: a day and five minutes give "1d 5m" with
            // FullDate.
            if (left / unit < 1) continue;
            Append(left / unit, letter, name);
            left %= unit;
            // The rest is cut off, not rounded: 7199 stops at one hour.
            if (!full) return text.ToString();
        }
        // Judged by the whole duration, not by what is left, so that 3605 doesn't count as short.
        var isShort = whole < Hour;
        if (left >= 1)
        {
            // From an hour on, seconds appear only on request.
            if (isShort || styles.Contains(DateStyles.AlwaysShowSecond)) Append(left, "s", "Second");
        }
        else if (isShort && (text.Length == 0 || styles.Contains(DateStyles.ShowZeroSecond))) Append(0, "s", "Second");
        return text.ToString();

        // Puts a space before all parts but the first. Names take an "s" from 2 on, so it is "0
        // Second" and "1 Second".
        void Append(long amount, string letter, string name)
        {
            if (text.Length > 0) text.Append(' ');
            text.Append(CultureInfo.InvariantCulture, $"{amount}");
            if (acronyms) text.Append(letter);
            else text.Append(' ').Append(name).Append(amount < 2 ? "" : "s");
        }
    }

    /// <summary>A duration as text, in one rounded unit, from "&lt;1m" to ">2w".</summary>
    public static string ToClampedDateTimeString(this int seconds) => seconds switch
    {
        >= 2 * Week + Minute => ">2w",
        >= Week + Minute => Text(seconds / Week, "w"),
        >= Day + Minute => Text(seconds / Day, "d"),
        >= Hour => Text(seconds / Hour, "h"),
        >= Minute => Text(seconds / Minute, "m"),
        _ => "<1m",
    };

    /// <summary>
    /// Months count from 1 here but from 0 in the array, hence the minus one.
    /// </summary>
    public static string ConvertMonthToShortString(int month) =>
        month is >= 1 and <= 12 ? Months[month - 1] : "Unknown";
    /// <summary>
    /// Numbers follow DayOfWeek, where 0 is Sunday; others give an empty text.
    /// </summary>
    public static string ConvertDayOfWeekToString(int dayOfWeek) =>
        dayOfWeek is >= 0 and <= 6 ? ((DayOfWeek)dayOfWeek).ToString() : "";

    private static string Text(int amount, string unit) => amount.ToString(CultureInfo.InvariantCulture) + unit;
    /// <summary>
    /// ToUniversalTime takes a date of unspecified kind for local time and shifts it.
    /// </summary>
    private static string Write(DateTime date, string format) =>
        date.ToUniversalTime().ToString(format, CultureInfo.InvariantCulture);
}
