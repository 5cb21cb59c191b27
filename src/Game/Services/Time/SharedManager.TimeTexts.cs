using System.Globalization;

namespace Quorvane.Game;

public partial class SharedManager
{
    private static readonly string[] UnitSymbols =
    [
        "yearsSymbol", "weeksSymbol", "daysSymbol", "hoursSymbol", "minutesSymbol", "secondsSymbol"
    ];

    /// <summary>
    /// How many of a unit make the next larger one, and above how many that one is rounded up, if it is shown alone.
    /// </summary>
    private static readonly int[] UnitLimits = [int.MaxValue, 52, 7, 24, 60, 60];
    private static readonly int[] UnitHalves = [0, 26, 3, 12, 30, 30];

    private const int InMinute = 60, InHour = 3600, InDay = 86400, InWeek = 7 * InDay, InYear = 365 * InDay;

    private const int Years = 0, Weeks = 1, Days = 2, Hours = 3, Minutes = 4, Seconds = 5;

    /// <summary>An end that is more than a year away stands for none, so no time is shown.</summary>
    public static bool HasEnd(DateTime end) => end <= CurrentTime().AddYears(1);

    /// <summary>The text of a duration in seconds.</summary>
    public static string ConvertTimeToString(int time, TimeFormat format = TimeFormat.Suffix, bool showSeconds = true)
    {
        var units = new int[UnitSymbols.Length];
        units[Seconds] = Math.Max(time, 0);
        for (var unit = Seconds; unit > Years; unit--)
            (units[unit - 1], units[unit]) = Math.DivRem(units[unit], UnitLimits[unit]);
        if (!showSeconds)
        {
            units[Seconds] = 0;
            // So that what is still going on is never shown as over. Full hours get the minute, too: "2h 1m".
            units[Minutes] = Math.Max(units[Minutes], 1);
        }
        return format switch
        {
            TimeFormat.Suffix => InWords(units, time),
            TimeFormat.NoSuffix => AsClock(units),
            TimeFormat.Single => InOneUnit(units),
            _ => "",
        };
    }

    /// <summary>How long something still lasts. Seconds are counted in its last minute.</summary>
    public static string ConvertTimeUntil(DateTime end)
    {
        var left = (int)Math.Max(0, (end - CurrentTime()).TotalSeconds);
        return ConvertTimeToString(left, showSeconds: left < InMinute);
    }

    /// <summary>
    /// The text for a time in seconds in its largest unit, as for the age of a chat message. A day, a week or a year
    /// only counts from a minute after it is over.
    /// </summary>
    public static string ConvertTimeToChatDateString(int time, bool twoWeekCap = false) => time switch
    {
        >= 2 * InWeek + InMinute when twoWeekCap => ">" + Count(2, Weeks),
        >= InYear + InMinute => Count(time / InYear, Years),
        >= InWeek + InMinute => Count(time / InWeek, Weeks),
        >= InDay + InMinute => Count(time / InDay, Days),
        >= InHour => Count(time / InHour, Hours),
        < InMinute => "<" + Count(1, Minutes),
        _ => Count(time / InMinute, Minutes),
    };

    /// <summary>The days that a fleet member has been away beyond the limit.</summary>
    public static string ConvertTimeToInactivityDateString(int days) =>
        ">" + (days > 6 ? Count(days / 7, Weeks) : Count(days, Days));

    /// <summary>The text of a time in battle.</summary>
    public static string ConvertFramesToTimeString(int frames)
    {
        var seconds = frames / (double)BattleFrameController.FRAME_SIZE;
        var minutes = (int)(seconds / 60);
        if (minutes < 1) return Count(seconds, Seconds);
        var rest = seconds % 60;
        return rest > 0 ? $"{Count(minutes, Minutes)} {Count(rest, Seconds)}" : Count(minutes, Minutes);
    }

    private static string InWords(int[] units, int time)
    {
        var isLong = units[Years] > 0 || units[Weeks] > 0;
        var largestRest = Array.FindIndex(units, Days, count => count > 0);
        var parts = Enumerable.Range(Years, UnitSymbols.Length).Where(unit => units[unit] > 0 && unit switch
        {
            Years or Weeks => true,
            _ when isLong => unit == largestRest,
            Minutes => time < InDay,
            Seconds => time < InHour,
            _ => true,
        }).Select(unit => Count(units[unit], unit));
        return largestRest < 0 && !isLong ? Count(0, Seconds) : string.Join(' ', parts);
    }

    private static string AsClock(int[] units)
    {
        // From one week on the days are always there: weeks followed by hours would be misread.
        var isLong = units[Years] > 0 || units[Weeks] > 0;
        return string.Join(':', units.Where((count, unit) => count > 0 || unit >= Hours || unit == Days && isLong)
            .Select(count => count.ToString("00", CultureInfo.InvariantCulture)));
    }

    private static string InOneUnit(int[] units)
    {
        var unit = Array.FindIndex(units, count => count > 0);
        if (unit is < 0 or Seconds) return Count(units[Seconds], Seconds);
        return units[unit + 1] > UnitHalves[unit + 1] ? Count(units[unit] + 1, unit) : Count(units[unit], unit) + "+";
    }

    private static string Count(double count, int unit) =>
        count.ToString("0.###", LocalizationStringExtension.NumberCulture) + UnitSymbols[unit].Translate();
}
