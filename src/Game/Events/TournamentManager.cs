using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The monthly tournament of the fleets.</summary>
public partial class TournamentManager : SingletonManager<TournamentManager>
{
    /// <summary>When this month's final phase begins; none while there are no tournaments.</summary>
    public static DateTime? TournamentStartDate => Later.Answer<DateTime?>();

    public static IReadOnlyDictionary<int, DivisionDesign> GetDivisionDesignDictionary() => DesignTables.DivisionDesigns.ById;
}
