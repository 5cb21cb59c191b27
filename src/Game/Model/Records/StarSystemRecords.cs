/*
 * Models a star system as players find it: who owns it, what guards it, which ships it builds,
 * what its buildings cost and yield, and which penalties a fleet bears there. StarSystemDetail is
 * the root and holds the buildings and penalties. Buildings reach their figures through
 * StarSystemInfrastructureDesign to InfrastructureDesign by id, so those designs must be loaded
 * first. Several values arrive as text and are parsed when first needed, and whatever depends on
 * time is worked out from Clock.Current at each read.
 */
using System.Text.Json;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The changing state of a star system: its owner, garrison, penalties and buildings.</summary>
public class StarSystemDetail : QVObject
{
    private Meaning<List<ShipGarrisonInfo>> garrison;
    /// <summary>
    /// Filled from ShipManufactureString at the first read and kept from then on. A later change to
    /// that text doesn't rebuild it.
    /// </summary>
    private Queue<ShipBuild>? queue;

    public int StarSystemDetailId { get; set; }
    public int StarSystemId { get; set; }
    public int? OwnerId { get; set; }
    public StarSystemOwnerType OwnerType { get; set; }
    [XmlName("OwnerIconSpriteId")] public int? ServerOwnerIconSpriteId { get; set; }
    public string OwnerName { get; set; } = "";
    public DateTime EngagementCooldownEndDate { get; set; } = new(2000, 1, 1);
    public DateTime ImmunityEndDate { get; set; } = new(2000, 1, 1);
    public DateTime ShipManufactureStartDate { get; set; } = new(2000, 1, 1);
    public string ShipGarrisonString { get; set; } = "";

    /// <summary>What is built next: ids of ship builds with quantities.</summary>
    public string? ShipManufactureString { get; set; }
    public DateTime LastConqueredDate { get; set; }
    public List<StarSystemInfrastructure> StarSystemInfrastructures { get; set; } = [];
    public List<FleetStarSystemPenalty>? FleetStarSystemPenalties { get; set; } = [];
    public string ShipGarrisonInfoString { get; set; } = "";

    /// <summary>
    /// Turns a missing icon into 0 and 0 back into null, so callers needn't deal with null.
    /// </summary>
    [NotXml]
    public int OwnerIconSpriteId
    {
        get => ServerOwnerIconSpriteId ?? 0;
        set => ServerOwnerIconSpriteId = value == 0 ? null : value;
    }

    public SpriteDesign? OwnerIconSprite => Designs.Find<SpriteDesign>(OwnerIconSpriteId);

    /// <summary>
    /// Empty text, or JSON that holds just null, gives an empty list, so callers can loop without a
    /// null check.
    /// </summary>
    public List<ShipGarrisonInfo> ShipGarrisonList => garrison.Of(ShipGarrisonInfoString,
        static text => string.IsNullOrEmpty(text) ? [] : JsonSerializer.Deserialize<List<ShipGarrisonInfo>>(text, Json.Lenient) ?? [])!;

    /// <summary>
    /// Assign a queue to change the text along with it. Adding to or taking from the queue that the
    /// getter returns leaves ShipManufactureString as it was.
    /// </summary>
    [NotXml]
    public Queue<ShipBuild> ShipManufactureQueue
    {
        get => queue ??= new Queue<ShipBuild>(ShipBuild.ParseManufactureStrings(ShipManufactureString));
        set
        {
            queue = value;
            ShipManufactureString = string.Join('|', value.Select(static b => b.ToStringFormat()));
        }
    }

    /// <summary>
    /// Looks at the head of the queue without removing it; null when nothing is being built.
    /// </summary>
    public ShipBuild? ManufactureShipBuild => ShipManufactureQueue.TryPeek(out var first) ? first : null;

    /// <summary>Seconds; negative once the time has passed.</summary>
    public double ShipManufactureTimeRemaining => ManufactureShipBuild is { } first
        ? (first.shipBuildDesign?.BuildTime ?? 0) - (Clock.Current.Utc - ShipManufactureStartDate).TotalSeconds : 0;

    /// <summary>
    /// The first active one in list order, or null if the player's fleet has none.
    /// </summary>
    public FleetStarSystemPenalty? CooldownPenalty => OwnPenalties(PenaltyType.Cooldown).FirstOrDefault();

    /// <summary>The largest one.</summary>
    public FleetStarSystemPenalty? CostPenalty => OwnPenalties(PenaltyType.CostPenalty).MaxBy(static p => p.PenaltyArgument);

    public List<StarSystemInfrastructure> GetAllStarSystemInfrastructuresByRewardType(InfrastructureRewardType rewardType) =>
        StarSystemInfrastructures.Where(i => i.Design?.InfrastructureRewardType == rewardType).ToList();

    /// <summary>
    /// Adds up the buildings that give ship capacity: two that yield 50 and 30 make 80, and none
    /// makes 0.
    /// </summary>
    public int GetStarSystemShipCapacity() => GetAllStarSystemInfrastructuresByRewardType(InfrastructureRewardType.ShipCapacity).Sum(static i => i.CalculatedRewardQuantity);

    /// <summary>
    /// Takes over just the penalties and three dates; owner, garrison, buildings and build queue
    /// stay. The penalty list is assigned, not copied, so both details then share it.
    /// </summary>
    public void UpdateNewPenaltiesData(StarSystemDetail newStarSystemDetail) =>
        (FleetStarSystemPenalties, EngagementCooldownEndDate, ImmunityEndDate, ShipManufactureStartDate) = (newStarSystemDetail.FleetStarSystemPenalties,
            newStarSystemDetail.EngagementCooldownEndDate, newStarSystemDetail.ImmunityEndDate, newStarSystemDetail.ShipManufactureStartDate);

    /// <summary>
    /// Keeps the active penalties of the current player's alliance. A null list counts as empty,
    /// and the filter runs when the result is read, so it uses the time of that moment.
    /// </summary>
    private IEnumerable<FleetStarSystemPenalty> OwnPenalties(PenaltyType type) =>
        (FleetStarSystemPenalties ?? []).Where(p => p.AllianceId == CurrentPlayer.Instance.AllianceId && p.PenaltyType == type && p.IsActive);
}

/// <summary>
/// One entry of the garrison, read from the JSON in ShipGarrisonInfoString. ShipDesign is looked up
/// by id and stays out of the JSON.
/// </summary>
public class ShipGarrisonInfo
{
    public int ShipId { get; set; }
    public int UserId { get; set; }
    public int ShipDesignId { get; set; }
    public string ShipName { get; set; } = "";
    public int Quantity { get; set; }
    public int PowerScore { get; set; }

    [System.Text.Json.Serialization.JsonIgnore] public ShipDesign? ShipDesign => Designs.Find<ShipDesign>(ShipDesignId);
}

/// <summary>A building of a star system that a fleet invests in.</summary>
public class StarSystemInfrastructure : QVObject
{
    public int StarSystemInfrastructureId { get; set; }
    public int StarSystemInfrastructureDesignId { get; set; }
    public int InvestmentLevel { get; set; } = 1;
    public DateTime InvestmentEndDate { get; set; } = new(2000, 1, 1);
    public int StarSystemId { get; set; }

    public StarSystemInfrastructureDesign? StarSystemInfrastructureDesign => Designs.Find<StarSystemInfrastructureDesign>(StarSystemInfrastructureDesignId);
    public bool InvestmentExpired => InvestmentEndDate <= Clock.Current.Utc;

    /// <summary>The level in force: an investment that ran out counts from the start.</summary>
    public int ClientInvestmentLevel => Design?.InfrastructureType == InfrastructureType.Investment && InvestmentExpired ? 1 : InvestmentLevel;

    /// <summary>
    /// Null if the design or its base cost is missing. At level 1 the growth is 0 and the base cost
    /// stands; with a multiplier of 2 and an increment of 50, level 4 adds 2 * 50 * 3 = 300.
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

    /// <summary>
    /// An investment that has run out counts as level 1, so its reward falls back without any
    /// change to the stored level.
    /// </summary>
    public int CalculatedRewardQuantity
    {
        get
        {
            if (Design is not { } design) return 0;
            var growth = (int)(Math.Pow(ClientInvestmentLevel - 1, design.RewardLevelMultiplier) * design.RewardIncrement);
            // Ship capacity is a plain number and starts from BaseRewardArgument. Other types
            // start from the quantity of BaseReward, and without one they yield 0 whatever the
            // growth.
            if (design.InfrastructureRewardType == InfrastructureRewardType.ShipCapacity) return growth + design.BaseRewardArgument;
            return design.BaseReward is { } reward ? growth + reward.quantity : 0;
        }
    }

    /// <summary>
    /// The placeholder icon also covers a building whose design isn't found.
    /// </summary>
    public SpriteDesign? RewardSprite => Design?.InfrastructureRewardType == InfrastructureRewardType.ShipCapacity
        ? SpriteDesign.ByKey("Icon_Garrison") : Design?.BaseReward?.GetSpriteForReward() ?? SpriteDesign.ByKey("unknown_Item_icon");

    /// <summary>
    /// Null if either lookup fails, which is why the members that use it check for null.
    /// </summary>
    internal InfrastructureDesign? Design => StarSystemInfrastructureDesign?.InfrastructureDesign;

    /// <summary>
    /// Copies ids and level, not designs: those follow from the copied
    /// StarSystemInfrastructureDesignId.
    /// </summary>
    public void MapFrom(StarSystemInfrastructure infrastructure)
    {
        (StarSystemId, StarSystemInfrastructureId, StarSystemInfrastructureDesignId, InvestmentLevel) = (infrastructure.StarSystemId,
            infrastructure.StarSystemInfrastructureId, infrastructure.StarSystemInfrastructureDesignId, infrastructure.InvestmentLevel);
        // Drops the fraction of a second, so the end may come up to a second earlier than in the
        // source.
        InvestmentEndDate = infrastructure.InvestmentEndDate.AddTicks(-(infrastructure.InvestmentEndDate.Ticks % TimeSpan.TicksPerSecond));
    }
}

/// <summary>
/// Joins a star system to a kind of building, so that many systems can share one
/// InfrastructureDesign.
/// </summary>
public class StarSystemInfrastructureDesign : QVObject
{
    public int StarSystemInfrastructureDesignId { get; set; }
    public int InfrastructureDesignId { get; set; }
    public int StarSystemId { get; set; }
    public int MaxInfrastructureLevel { get; set; } = 1;

    public InfrastructureDesign? InfrastructureDesign => Designs.Find<InfrastructureDesign>(InfrastructureDesignId);
}

/// <summary>What a kind of building costs and yields, level by level.</summary>
public class InfrastructureDesign : QVObject
{
    private Meaning<QVResourceGroup> reward;
    private Meaning<QVResourceGroup> cost;

    public int InfrastructureDesignId { get; set; }
    public string Name { get; set; } = "";
    public string BaseRewardString { get; set; } = "";
    /// <summary>
    /// The exponent on the level minus one, not a factor. At 1 the reward grows evenly; at 2 the
    /// steps get larger with each level.
    /// </summary>
    public double RewardLevelMultiplier { get; set; } = 1;
    public string BaseInvestmentCostString { get; set; } = "";
    /// <summary>
    /// A plain factor on CostIncrement, so cost grows evenly whatever its value.
    /// </summary>
    public double InvestmentLevelMultiplier { get; set; } = 1;
    public int RewardDuration { get; set; } = 5;
    public InfrastructureType InfrastructureType { get; set; }
    public InfrastructureRewardType InfrastructureRewardType { get; set; }
    public int BaseRewardArgument { get; set; }
    public int RewardIncrement { get; set; }
    public int CostIncrement { get; set; }
    public string Description { get; set; } = "";

    /// <summary>
    /// The first group that BaseRewardString names. Setting it leaves that text unchanged.
    /// </summary>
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

/// <summary>What a fleet has to bear in a star system for a while.</summary>
public class FleetStarSystemPenalty : QVObject
{
    public int FleetStarSystemPenaltyId { get; set; }
    public int AllianceId { get; set; }
    public int? StarSystemId { get; set; }
    public PenaltyType PenaltyType { get; set; }
    public double PenaltyArgument { get; set; }
    public DateTime PenaltyEndDate { get; set; } = new(2000, 1, 1);

    /// <summary>
    /// Both this and IsActive compare strictly, so at the exact moment of the end neither is true.
    /// </summary>
    public bool IsExpired => PenaltyEndDate < Clock.Current.Utc;
    public bool IsActive => Clock.Current.Utc < PenaltyEndDate;
}

/// <summary>What a player took from something that pays now and then.</summary>
public abstract class UserCollection : QVObject
{
    private Meaning<List<QVResourceGroup>> rewards;

    public int UserId { get; set; }
    public DateTime StartDate { get; set; } = Clock.Current.DeviceUtc;
    public DateTime CollectionDate { get; set; } = Clock.Current.DeviceUtc;
    public string RewardsString { get; set; } = "";

    [NotXml]
    public List<QVResourceGroup> Rewards
    {
        get => rewards.Of(RewardsString, RewardText.Read)!;
        set => rewards.Set(value);
    }
}

/// <summary>
/// Ties a player's collection to the building it came from.
/// </summary>
public class UserInfrastructureCollection : UserCollection
{
    public int UserInfrastructureCollectionId { get; set; }
    public int StarSystemInfrastructureId { get; set; }
}
