using Quorvane.Engine;

namespace Quorvane.Game;

public partial class TournamentManager
{
    /// <summary>The progress of the month in phases: 3.4 is four tenths into the last of the four.</summary>
    public static float Progress
    {
        get
        {
            var now = Clock.Current.Utc;
            var length = DateTime.DaysInMonth(now.Year, now.Month);
            var qualifyEnd = length - LastPhaseDays;
            var phase = CalculateCurrentPhase();
            var (start, days) = phase switch
            {
                TournamentPhase.Finals => (qualifyEnd, LastPhaseDays),
                TournamentPhase.Qualify => (qualifyEnd - DaysPerPhase, DaysPerPhase),
                TournamentPhase.Drafting => (qualifyEnd - 2 * DaysPerPhase, DaysPerPhase),
                _ => (0, Math.Max(1, qualifyEnd - 2 * DaysPerPhase)),
            };
            // The first day counts as passed from its beginning, so the first two days show the same.
            var daysPassed = Math.Max(1, now.Day - 1);
            return (int)phase - 1 + (daysPassed - start) / (float)days;
        }
    }
}
