/*
 * Computes what the next investment in a star system's building costs and what the building yields
 * at its present level. Both figures start from ClientInvestmentLevel and from Design, which is
 * reached through two lookups by id. Nothing computed is stored, so results follow the clock and
 * the loaded designs; without a design, cost is null and reward is 0.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A building of a star system that a fleet invests in.</summary>
public class StarSystemInfrastructure : QVObject
{
    public int StarSystemInfrastructureId { get; set; }
    public int StarSystemInfrastructureDesignId { get; set; }
    public int InvestmentLevel { get; set; } = 1;
    public DateTime InvestmentEndDate { get; set; } = new(2000, 1, 1);
    public int StarSystemId { get; set; }

    public StarSystemInfrastructureDesign? StarSystemInfrastructureDesign =>
        Designs.Find<StarSystemInfrastructureDesign>(StarSystemInfrastructureDesignId);
    /// <summary>Means something only for investments. For buildings that are upgraded it is always true.</summary>
    public bool InvestmentExpired => InvestmentEndDate <= Clock.Current.Utc;

    /// <summary>The present level. An investment that has run out starts over.</summary>
    public int ClientInvestmentLevel =>
        Design?.InfrastructureType == InfrastructureType.Investment && InvestmentExpired ? 1 : InvestmentLevel;

    /// <summary>
    /// Grows in a straight line with the level: with a multiplier of 1.5, an increment of 100 and
    /// level 3, it adds 1.5 * 100 * 2 = 300 to the base quantity. The sum goes into a new group, so
    /// the design's own cost keeps its quantity.
    /// </summary>
    public QVResourceGroup? CalculatedCost
    {
        get
        {
            if (Design is not { BaseCost: { } cost } design) return null;
            var growth = design.InvestmentLevelMultiplier * design.CostIncrement * (ClientInvestmentLevel - 1);
            return new QVResourceGroup(cost) { quantity = cost.quantity + (int)growth };
        }
    }

    public int CalculatedRewardQuantity
    {
        get
        {
            if (Design is not { } design) return 0;
            // RewardLevelMultiplier is an exponent here: at level 4, with 2 and an increment of
            // 10, the growth is 3² * 10 = 90. The cast drops any fraction.
            var growth =
                (int)(Math.Pow(ClientInvestmentLevel - 1, design.RewardLevelMultiplier) * design.RewardIncrement);
            if (design.InfrastructureRewardType != InfrastructureRewardType.Default)
                return growth + design.BaseRewardArgument;
            return design.BaseReward is { } reward ? growth + reward.quantity : 0;
        }
    }

    public SpriteDesign? RewardSprite => Design?.InfrastructureRewardType switch
    {
        InfrastructureRewardType.ShipCapacity => SpriteDesign.ByKey("Icon_Garrison"),
        InfrastructureRewardType.EngagementLives => SpriteDesign.ByKey("Icon_Lives"),
        InfrastructureRewardType.EngagementAttacks => SpriteDesign.ByKey("RoomTargetWhiteCross"),
        _ => Design?.BaseReward?.SpriteForMember ?? SpriteDesign.ByKey("unknown_Item_icon"),
    };

    internal InfrastructureDesign? Design => StarSystemInfrastructureDesign?.InfrastructureDesign;

    public void MapFrom(StarSystemInfrastructure infrastructure)
    {
        StarSystemId = infrastructure.StarSystemId;
        StarSystemInfrastructureId = infrastructure.StarSystemInfrastructureId;
        StarSystemInfrastructureDesignId = infrastructure.StarSystemInfrastructureDesignId;
        InvestmentLevel = infrastructure.InvestmentLevel;
        // Cuts the end down to the whole second, so 12:00:05.7 becomes 12:00:05.
        InvestmentEndDate = infrastructure.InvestmentEndDate.AddTicks(
            -(infrastructure.InvestmentEndDate.Ticks % TimeSpan.TicksPerSecond));
    }
}
