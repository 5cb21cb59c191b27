using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The monthly tournament of the fleets.</summary>
public partial class TournamentManager : SingletonManager<TournamentManager>
{
    /// <summary>When this month's final phase begins; none while there are no tournaments.</summary>
    public static DateTime? TournamentStartDate => Later.Answer<DateTime?>();

    /// <summary>The fleets of the divisions fight for stars now.</summary>
    public static bool IsLastTournamentPhase => TournamentStartDate <= SharedManager.CurrentTime();

    public static IReadOnlyDictionary<int, DivisionDesign> GetDivisionDesignDictionary() => DesignTables.DivisionDesigns.ById;
}
