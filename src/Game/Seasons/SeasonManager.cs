namespace Quorvane.Game;

/// <summary>Seasons and their passes.</summary>
public partial class SeasonManager : SingletonManager<SeasonManager>
{
    public static SeasonDesign? GetSeasonDesignById(int id) => DesignTables.SeasonDesigns.Find(id);
}
