using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>What begins and ends for everybody on a date of the month. Dates that nobody saw are settled in their order.</summary>
internal static class Almanac
{
    /// <summary>The world begins on any date, which is neither.</summary>
    [Reminder("Finals", Days = 31)]
    private static DateTime StartOfFinals(Ask ask, DateTime due)
    {
        var start = TournamentManager.StartOf(due);
        if (due == start) Divisions.Draft(ask);
        return due < start ? start : TournamentManager.StartOf(TournamentManager.EndOf(due));
    }

    /// <summary>At noon of each day of the finals. Before them there is nobody to win anything.</summary>
    [Reminder("CaptainStars", Days = 31)]
    private static DateTime StarsOfCaptains(Ask ask, DateTime due)
    {
        CaptainFleets.WinStars(ask);
        var next = due.Date.AddDays(1.5);
        return next >= TournamentManager.StartOf(due) && next < TournamentManager.EndOf(due) ? next : TournamentManager.StartOf(next).AddDays(0.5);
    }

    [Reminder("Month", Days = 31)]
    private static DateTime EndOfMonth(Ask ask, DateTime due)
    {
        if (due == TournamentManager.EndOf(due.AddTicks(-1))) Divisions.End(ask, due.AddMonths(-1));
        return TournamentManager.EndOf(due);
    }
}
