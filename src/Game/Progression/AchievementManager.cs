using Quorvane.Engine;

namespace Quorvane.Game;

public sealed partial class AchievementManager : SingletonManager<AchievementManager>
{
    public static AchievementDesign? GetAchievementDesignById(int id) => DesignTables.AchievementDesigns.Find(id);

    /// <summary>Done, and their rewards still wait.</summary>
    public static int GetNumberOfCollectableAchievements() => Later.Answer(0);

    /// <summary>Takes how far the player is with achievements, from any reply that tells of them.</summary>
    public void ParseAchievements(string xml) => Later.Answer();
}
