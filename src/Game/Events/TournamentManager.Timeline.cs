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
            var days = FinalDays == 0 ? DaysOfPhase : FinalDays;
            var phase = CalculateCurrentPhase();
            var (first, count) = phase switch
            {
                TournamentPhase.Finals => (length - days, days),
                TournamentPhase.Qualify => (length - days - DaysOfPhase, DaysOfPhase),
                TournamentPhase.Drafting => (length - days - 2 * DaysOfPhase, DaysOfPhase),
                _ => (0, Math.Max(1, length - days - 2 * DaysOfPhase)),
            };
            return (int)phase - 1 + (Math.Max(1, now.Day - 1) - first) / (float)count;
        }
    }
}
