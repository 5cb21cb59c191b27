namespace Quorvane.Game;

public partial class RewardDesign : QVObject
{
    public int RewardDesignId { get; set; }
    public int SeasonDesignId { get; set; }
    public int BattlePassTierIndex { get; set; }
}
