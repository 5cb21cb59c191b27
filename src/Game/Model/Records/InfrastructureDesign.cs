namespace Quorvane.Game;

/// <summary>The costs and yields of a kind of building, level by level.</summary>
public class InfrastructureDesign : QVObject
{
    private Meaning<QVResourceGroup> reward;
    private Meaning<QVResourceGroup> cost;

    public int InfrastructureDesignId { get; set; }
    public string Name { get; set; } = "";
    public string BaseRewardString { get; set; } = "";

    /// <summary>A power, not a factor: the levels above the first are raised to it for the reward.</summary>
    public double RewardLevelMultiplier { get; set; } = 1;
    public string BaseInvestmentCostString { get; set; } = "";

    /// <summary>A factor on <see cref="CostIncrement"/>.</summary>
    public double InvestmentLevelMultiplier { get; set; } = 1;

    /// <summary>The days for which an investment lasts.</summary>
    public int RewardDuration { get; set; } = 5;
    public InfrastructureType InfrastructureType { get; set; }
    public InfrastructureRewardType InfrastructureRewardType { get; set; }

    /// <summary>What the first level gives if that isn't goods: places, lives or attacks.</summary>
    public int BaseRewardArgument { get; set; }
    public int RewardIncrement { get; set; }

    /// <summary>How much more each level costs than the one before it.</summary>
    public int CostIncrement { get; set; }
    public string Description { get; set; } = "";

    [NotXml]
    public QVResourceGroup? BaseReward
    {
        get => reward.Of(BaseRewardString, RewardText.First);
        set => reward.Set(value);
    }

    [NotXml]
    public QVResourceGroup? BaseCost
    {
        get => cost.Of(BaseInvestmentCostString, RewardText.First);
        set => cost.Set(value);
    }
}
