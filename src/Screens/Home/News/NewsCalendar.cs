using System.Globalization;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What the log says about tournaments and seasons that begin or end soon. What happens today has a frame of its own.</summary>
public static class NewsCalendar
{
    private const string Today = "NewsFrame03", Soon = "NewsFrame02";
    private const int DaysAhead = 7;

    /// <summary>None while it is far away. It lasts to the end of its month.</summary>
    public static (string Frame, string Text)? Tournament(DateTime now, DateTime start)
    {
        if ((start - now).TotalDays > DaysAhead) return null;
        var end = new DateTime(start.Year, start.Month, 1).AddMonths(1).AddDays(-1);
        var name = TournamentManager.NameIn(now);
        if (start.Date == now.Date) return (Today, Fill("{0} has started!", name));
        if (end == now.Date) return (Today, Fill("{0} ends today!", name));
        return (Soon, start > now ? Until(start - now, name, "{0} days until {1} starts!", "{0} starts tomorrow!") : Until(end - now, name, "{0} days until {1} ends!", "{0} ends tomorrow!"));
    }

    /// <summary>Only what starts today or soon is news.</summary>
    public static (string Frame, string Text)? Season(DateTime now, SeasonDesign? running, SeasonDesign? next)
    {
        if (running?.FromDate.Date == now.Date) return (Today, Fill("{0} starts today!", running.SeasonName));
        if (next == null || next.FromDate <= now || (next.FromDate - now).TotalDays > DaysAhead) return null;
        return (Soon, Until(next.FromDate - now, next.SeasonName, "{0} days until {1} starts!", "{0} starts tomorrow!"));
    }

    private static string Until(TimeSpan left, string name, string days, string tomorrow) =>
        left.TotalDays > 1 ? Fill(days, Math.Ceiling(left.TotalDays), name) : Fill(tomorrow, name);

    private static string Fill(string sentence, params object[] values) => string.Format(CultureInfo.InvariantCulture, sentence.Translate(), values);
}
