namespace Quorvane.Game;

/// <summary>The monthly tournament of the fleets.</summary>
public partial class TournamentManager : SingletonManager<TournamentManager>
{
    public static IReadOnlyDictionary<int, DivisionDesign> GetDivisionDesignDictionary() => DesignTables.DivisionDesigns.ById;
}
