using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Seasons and their passes.</summary>
public partial class SeasonManager : SingletonManager<SeasonManager>
{
    /// <summary>The one that runs now.</summary>
    public static SeasonDesign? CurrentActiveSeasonDesign => Later.Answer<SeasonDesign?>();
    public static SeasonDesign? NextSeasonDesign => Later.Answer<SeasonDesign?>();

    public static SeasonDesign? GetSeasonDesignById(int id) => DesignTables.SeasonDesigns.Find(id);
}
