namespace Quorvane.Game;

/// <summary>Rewards that wait for players who reach them.</summary>
public partial class RewardManager : SingletonManager<RewardManager>
{
    public static RewardDesign? GetRewardDesignById(int id) => DesignTables.RewardDesigns.Find(id);
}
