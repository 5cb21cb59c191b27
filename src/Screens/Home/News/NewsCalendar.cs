using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// What the log says about a tournament that begins or ends soon, and about a season that begins. What happens today
/// has a frame of its own. Days are in the player's own time zone, where the server's midnight can be at any
/// hour.
/// </summary>
public static class NewsCalendar
{
    private const string Today = "NewsFrame03", Soon = "NewsFrame02";
    private const int DaysAhead = 7;

    /// <summary>Null while it is far away. It lasts to the end of its month.</summary>
    public static (string Frame, string Text)? Tournament(DateTime now, DateTime start, TimeZoneInfo zone)
    {
        var name = TournamentManager.NameIn(now);
        if (start > now) return Start(now, start, name, zone);
        if (DaysTo(start, now, zone) == 0) return (Today, "{0} has started!".Filled(name));
        return In(DaysTo(TournamentManager.EndOf(start).AddTicks(-1), now, zone), name, "{0} ends today!",
            "{0} ends tomorrow!", "{0} days until {1} ends!");
    }

    /// <summary>Only what starts today or soon is news.</summary>
    public static (string Frame, string Text)? Season(DateTime now, SeasonDesign? running, SeasonDesign? next,
        TimeZoneInfo zone)
    {
        if (running != null && DaysTo(running.FromDate, now, zone) == 0)
            return (Today, "{0} starts today!".Filled(running.SeasonName));
        return next == null || next.FromDate <= now ? null : Start(now, next.FromDate, next.SeasonName, zone);
    }

    private static (string Frame, string Text)? Start(DateTime now, DateTime start, string name, TimeZoneInfo zone) =>
        (start - now).TotalDays > DaysAhead
            ? null
            : In(DaysTo(start, now, zone), name, "{0} starts today!", "{0} starts tomorrow!",
                "{0} days until {1} starts!");

    private static (string Frame, string Text) In(int days, string name, string today, string tomorrow, string later) =>
        days switch
        {
            0 => (Today, today.Filled(name)),
            1 => (Soon, tomorrow.Filled(name)),
            _ => (Soon, later.Filled(days, name)),
        };

    private static int DaysTo(DateTime date, DateTime now, TimeZoneInfo zone)
    {
        return (Day(date) - Day(now)).Days;

        DateTime Day(DateTime utc) =>
            TimeZoneInfo.ConvertTimeFromUtc(DateTime.SpecifyKind(utc, DateTimeKind.Utc), zone).Date;
    }
}
