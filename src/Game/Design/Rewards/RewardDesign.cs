using System.Globalization;

namespace Quorvane.Game;

public partial class RewardDesign : QVObject
{
    private Meaning<RewardDesignMetadata> metadata;
    private Meaning<List<QVResourceGroup>> bonus, price, goods;

    public int RewardDesignId { get; set; }
    public string RewardName { get; set; } = "";
    public string RewardDescription { get; set; } = "";
    public RewardType RewardType { get; set; }

    /// <summary>What the player gets.</summary>
    public string ArgumentString { get; set; } = "";

    /// <summary>Points to pay, such as "points:40", or the season points to reach, such as "passpoints:50".</summary>
    public string PriceString { get; set; } = "";

    /// <summary>Not used.</summary>
    public int AvailableQuantity { get; set; }

    /// <summary>The most that a player can own; 0 sets no limit.</summary>
    public int MaxPerUser { get; set; }

    /// <summary>Not used.</summary>
    public int OrderIndex { get; set; }

    /// <summary>Required: without a date, the offer is over.</summary>
    [OrNoDate] public DateTime AvailableTo { get; set; } = XmlValues.OriginDate;
    [OrNoDate] public DateTime AvailableFrom { get; set; } = XmlValues.OriginDate;

    /// <summary>2 offers it every second day, 0 and 1 always.</summary>
    public int AvailableEveryXDays { get; set; }

    /// <summary>The size of its card in the tournament's store: 1 is small, 2 wide, 4 large.</summary>
    public int Grids { get; set; }
    public int BackgroundSpriteId { get; set; }
    public int SpriteId { get; set; }

    /// <summary>The <see cref="UserStatus"/> that marks its buyers, if the tournament offers it only once.</summary>
    public int Flags { get; set; }
    public string RequirementString { get; set; } = "";
    public int SeasonDesignId { get; set; }
    public int BattlePassTierIndex { get; set; }
    [XmlName("Metadata")] public string MetadataString { get; set; } = "";

    /// <summary>What the premium cards of a season pass bring on top.</summary>
    public string BonusRewardString { get; set; } = "";

    public SpriteDesign? Sprite => Designs.Find<SpriteDesign>(SpriteId);
    public SpriteDesign? BackgroundSprite => Designs.Find<SpriteDesign>(BackgroundSpriteId);
    public RewardDesignMetadata? Metadata => metadata.Of(MetadataString, QVJsonObject.Create<RewardDesignMetadata>);
    public List<QVResourceGroup> BonusRewardItems => bonus.Of(BonusRewardString, RewardText.Read)!;

    public List<QVResourceGroup> Goods => goods.Of(ArgumentString, RewardText.Read)!;
    public List<QVResourceGroup> Price =>
        price.Of(PriceString, static text => [.. SharedManager.ParseRewardStrings(text)])!;

    /// <summary>The points of its season that the reward needs.</summary>
    public int PassPoints => Price.FirstOrDefault()?.quantity ?? 0;

    /// <summary>The price in points in the tournament's store, after the discount of the player's VIP level.</summary>
    public int StorePrice =>
        Price.FirstOrDefault()?.quantity is { } full ? full - (int)(StoreDiscount / 100f * full) : 0;

    /// <summary>The discount of the player's VIP level, in percent.</summary>
    public static int StoreDiscount => QVPromotionDesign.VipLevelOf(CurrentPlayer.Instance.Ship,
        CurrentPlayer.Instance.User)?.RewardStoreDiscountPercentage ?? 0;

    /// <summary>Whether the player has reached the reward in the present season, and hasn't collected it yet.</summary>
    public bool IsCollectable =>
        IsBattlePassReward && !HasClaimed && SeasonDesignId == CurrentPlayer.Instance.ActiveSeason?.SeasonDesignId
            && CurrentPlayer.Instance.SeasonPoints >= PassPoints
            && (RewardType == RewardType.BattlePassStandard || SeasonManager.HasPass);

    public bool IsAvailable => Availability.IsWithin(AvailableFrom, AvailableTo)
        && (AvailableEveryXDays == 0 || Availability.IsOpenDay(AvailableFrom, AvailableEveryXDays));

    /// <summary>Whether the player may own more of what the reward grants.</summary>
    public bool IsAbleToPurchase
    {
        get
        {
            if (MaxPerUser == 0 || RewardText.First(ArgumentString) is not { } granted) return true;
            var ownLimit = granted.resourceType == CurrencyType.Item
                ? Designs.Find<ItemDesign>(granted.resourceId)?.MaxCount ?? 0
                : 0;
            return CurrentPlayer.Instance.OwnsFewer(granted.resourceType, granted.resourceId,
                ownLimit > 0 ? Math.Min(MaxPerUser, ownLimit) : MaxPerUser);
        }
    }

    /// <summary>
    /// Whether the price is still far out of the player's reach: more than twice all points ever earned, plus 50.
    /// </summary>
    public bool IsMystery => int.TryParse(PriceString.AsSpan(PriceString.LastIndexOf(':') + 1), NumberStyles.Integer,
        CultureInfo.InvariantCulture, out var points)
        && points > (CurrentPlayer.Instance.User?.TotalPoints ?? 0) * 2L + 50;

    public bool IsBattlePassReward => RewardType is RewardType.BattlePassStandard or RewardType.BattlePassPremium;

    public bool HasClaimed
    {
        get
        {
            var user = CurrentPlayer.Instance.User;
            if (RewardType == RewardType.Tournament) return ((int)(user?.UserStatus ?? 0) & Flags) != 0;
            return IsBattlePassReward
                && user?.UserSeason?.UnlockedRewardDesignIdsList.Contains(RewardDesignId) == true;
        }
    }

    public bool EvaluateRequirementStringExpression() => CurrentPlayer.Instance.Meets(RequirementString);
}
