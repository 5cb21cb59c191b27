using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>What happens in the world for some days.</summary>
public partial class SituationManager : SingletonManager<SituationManager>
{
    public static SituationDesign? GetSituationDesignById(int id) => DesignTables.SituationDesigns.Find(id);

    /// <summary>Events that touch the player now.</summary>
    public List<Situation> GetActiveSituations() => Later.Answer<List<Situation>>();

    /// <summary>Takes one event that has begun or changed.</summary>
    public void ParseSituation(string xml) => Later.Answer();
}
