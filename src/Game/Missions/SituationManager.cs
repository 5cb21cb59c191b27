using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>What happens in the world for some days.</summary>
public partial class SituationManager : SingletonManager<SituationManager>
{
    public static SituationDesign? GetSituationDesignById(int id) => DesignTables.SituationDesigns.Find(id);

    /// <summary>Takes one event that has begun or changed.</summary>
    public void ParseSituation(string xml) => Later.Answer();
}
