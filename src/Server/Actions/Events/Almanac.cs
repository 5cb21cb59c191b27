using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Beginnings and ends for all players on a date of the month. Dates without any call are settled in their order.
/// </summary>
internal static class Almanac
{
    /// <summary>Sorts the fleets into divisions when the finals start. A new world begins on any other date.</summary>
    [Reminder("Finals", Days = 31)]
    private static DateTime StartFinals(Ask ask, DateTime due)
    {
        var start = TournamentManager.StartOf(due);
        if (due == start) Divisions.Draft(ask);
        return due < start ? start : TournamentManager.StartOf(TournamentManager.EndOf(due));
    }

    /// <summary>
    /// Gives the world's captains their stars, at noon of each day of the finals. Before the finals no fleet is in a
    /// division, so nobody wins any.
    /// </summary>
    [Reminder("CaptainStars", Days = 31)]
    private static DateTime GiveCaptainsStars(Ask ask, DateTime due)
    {
        CaptainFleets.WinStars(ask);
        var next = due.Date.AddDays(1.5);
        return next >= TournamentManager.StartOf(due) && next < TournamentManager.EndOf(due)
            ? next
            : TournamentManager.StartOf(next).AddDays(0.5);
    }

    /// <summary>
    /// Moves the captains' trophies. When a month's end is settled they are already that day's, even if there was no
    /// call on the days between: reminders for the same date run in the alphabetical order of their kinds.
    /// </summary>
    [Reminder("CaptainTrophies", Days = 31)]
    private static DateTime MoveCaptainsTrophies(Ask ask, DateTime due)
    {
        if (due == due.Date) ask.World.Captains.Drift(due);
        var (midnight, endOfMonth) = (ask.Now.Date.AddDays(1), TournamentManager.EndOf(due));
        return midnight < endOfMonth ? midnight : endOfMonth;
    }

    /// <summary>
    /// Ends a month's tournament. December's points are the first that count in the new year's ranking.
    /// </summary>
    [Reminder("Month", Days = 31)]
    private static DateTime EndMonth(Ask ask, DateTime due)
    {
        if (due != TournamentManager.EndOf(due.AddTicks(-1))) return TournamentManager.EndOf(due);
        // A clock that was slow repeats a January. The year must not begin a second time.
        if (due.Month == 1 && ask.World.RaiseCount(World.Shared, $"Year {due.Year}", span: 0) == 1)
        {
            // November's points that are still unpaid belong to the year that ends.
            Lots.PayAll(ask, LotKind.Players);
            Lots.PayAll(ask, LotKind.Fleets);
            ask.World.BeginYear();
        }
        Divisions.End(ask, due.AddMonths(-1));
        return TournamentManager.EndOf(due);
    }
}
