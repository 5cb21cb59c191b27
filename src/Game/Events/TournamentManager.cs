using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The monthly tournament of the fleets. Its calendar follows from the date, so game and server agree on it.
/// </summary>
public partial class TournamentManager : SingletonManager<TournamentManager>
{
    private const int DaysPerPhase = 7, BattleSeconds = 180;

    /// <summary>The start of this month's final phase.</summary>
    public static DateTime TournamentStartDate => StartOf(Clock.Current.Utc);

    /// <summary>Whether the finals are under way, in which the fleets of the divisions fight for stars.</summary>
    public static bool IsLastTournamentPhase => FinalDays != 0 && CalculateCurrentPhase() == TournamentPhase.Finals;

    /// <summary>
    /// Whether there can be any number of battles, with a pool that doubles their stars while it lasts. Otherwise there
    /// are a few battles a day.
    /// </summary>
    public static bool HasBonusPool =>
        !CurrentPlayer.Instance.Settings.IsFlagEnabled(SettingFlags.NewTournamentChanges);

    /// <summary>The seconds until the tournament ends.</summary>
    public static int TimeRemainingTillTournamentEnd => (int)Left.TotalSeconds;

    /// <summary>The days of the finals; 0 if there are none.</summary>
    public static int FinalDays => CurrentPlayer.Instance.Settings.TournamentFinalDuration;

    /// <summary>The month ends with a phase of its own even if no finals are fought in it.</summary>
    private static int LastPhaseDays => FinalDays == 0 ? DaysPerPhase : FinalDays;
    private static TimeSpan Left => EndOf(Clock.Current.Utc) - Clock.Current.Utc;

    /// <summary>
    /// Whether a player can take part. A player who joins a fleet during the finals has to wait two days.
    /// </summary>
    public static bool MayTakePart(QVUser player) => player.AllianceJoinDate.Date <= TournamentStartDate
        || Clock.Current.Utc > player.AllianceJoinDate.Date.AddDays(2);

    /// <summary>
    /// The reason why the player can't fight for stars now. A battle that ends after the month wouldn't count.
    /// </summary>
    public static string? JoinObstacle(QVUser player)
    {
        if (!MayTakePart(player))
            return "You can't participate in the tournament so soon after joining a new fleet. Please try again later.";
        return TimeRemainingTillTournamentEnd < BattleSeconds
            ? "The tournament ends too soon for another battle."
            : null;
    }

    public static TournamentPhase CalculateCurrentPhase()
    {
        var secondsBeforeLast = (int)Left.TotalSeconds - LastPhaseDays * TimeSpan.SecondsPerDay;
        if (secondsBeforeLast < 0) return TournamentPhase.Finals;
        var wholePhasesBeforeLast = secondsBeforeLast / (DaysPerPhase * TimeSpan.SecondsPerDay);
        return wholePhasesBeforeLast switch
        {
            0 => TournamentPhase.Qualify,
            1 => TournamentPhase.Drafting,
            _ => TournamentPhase.Preseason,
        };
    }

    /// <summary>The end of a tournament, which is the end of its month.</summary>
    public static DateTime EndOf(DateTime date) =>
        new DateTime(date.Year, date.Month, 1, 0, 0, 0, DateTimeKind.Utc).AddMonths(1);

    /// <summary>The tournament's name, such as "March Tournament", in the order of the player's language.</summary>
    public static string NameIn(DateTime date) =>
        "{0} Tournament".Filled(date.ToString("MMMM", CultureInfo.InvariantCulture).Translate());

    public static DateTime StartOf(DateTime date) => EndOf(date).AddDays(-FinalDays);

    public static IReadOnlyDictionary<int, DivisionDesign> GetDivisionDesignDictionary() =>
        DesignTables.DivisionDesigns.ById;
}
