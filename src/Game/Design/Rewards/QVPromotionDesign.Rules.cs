using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>An offer, a VIP level, a gift or another event of the shop.</summary>
public partial class QVPromotionDesign
{
    /// <summary>The most seconds that are reported for a promotion without rounds.</summary>
    private const double MaxWithoutRounds = 9999999;

    private Meaning<List<QVResourceGroup>> rewards, cost;
    private Meaning<List<QVRequirementSet>> requirements;

    public QVPromotionDesign() { }

    /// <summary>Makes a stand-in for a design that isn't in the tables.</summary>
    public QVPromotionDesign(int promotionDesignId)
    {
        PromotionDesignId = promotionDesignId;
        Description = Unknown.Description("Promotion");
        Name = Unknown.Name("Promotion");
        Title = Name;
    }

    public SpriteDesign? IconSprite => Designs.Find<SpriteDesign>(IconSpriteId);
    public SpriteDesign? Sprite => Designs.Find<SpriteDesign>(SpriteId);
    public SpriteDesign? BackgroundSprite => Designs.Find<SpriteDesign>(BackgroundSpriteId);
    public SpriteDesign? TitleSprite => Designs.Find<SpriteDesign>(TitleSpriteId);
    public SpriteDesign? CloseButtonSprite => Designs.Find<SpriteDesign>(CloseButtonSpriteId);
    public SpriteDesign? ButtonSprite => Designs.Find<SpriteDesign>(ButtonSpriteId);
    public SpriteDesign? BonusFrameSprite => Designs.Find<SpriteDesign>(BonusFrameSpriteId);
    public SpriteDesign? PurchaseSprite => Designs.Find<SpriteDesign>(PurchaseSpriteId);

    public List<QVResourceGroup> Rewards => rewards.Of(RewardString, RewardText.Read)!;
    public List<QVResourceGroup> CostItems => cost.Of(CostString, RewardText.Read)!;
    public List<QVRequirementSet> RequirementSets =>
        requirements.Of(RequirementString, QVRequirementSet.ParseRequirementSets)!;

    /// <summary>Seconds until the promotion or its present round ends.</summary>
    public double PromotionTimeRemaining
    {
        get
        {
            var now = Clock.Current.Utc;
            var untilEnd = Math.Max(0, (ToDate - now).TotalSeconds);
            if (AvailableEveryXDays < 2 || AvailableForDays < 1) return Math.Min(untilEnd, MaxWithoutRounds);
            var passed = (int)Math.Floor((now - FromDate).TotalDays);
            var roundEnd = FromDate.AddDays(passed - passed % AvailableEveryXDays + AvailableForDays);
            return Math.Min(untilEnd, Math.Max(0, (roundEnd - now).TotalSeconds));
        }
    }

    /// <summary>
    /// The points from purchases that the promotion needs. If there are several such conditions, the last one counts.
    /// </summary>
    public int RequiredPromotionPoints => RequirementSets
        .Select(static set => set.requirements.OfType<QVRequirement>()
            .FirstOrDefault(static r => r.type == RequirementConditionType.Divos))
        .LastOrDefault(static r => r != null) is { } points
            ? points.goal + (points.requirementOperator == RequirementOperator.Greater ? 1 : 0)
            : 0;

    /// <summary>Whether the player can buy the promotion. Some can be bought only once, or once a day.</summary>
    public bool IsPurchasable =>
        !IsSinglePurchase || CurrentPlayer.Instance.User?.UserHasActivatedPromotion(PromotionDesignId) != true;

    private bool IsSinglePurchase =>
        (Flags & (int)(PromotionDesignFlag.SinglePurchase | PromotionDesignFlag.SinglePurchasePerDay)) != 0;

    /// <summary>
    /// Whether a new purchase is possible after one on that date. Some promotions can be bought each day, others in
    /// each round of several days.
    /// </summary>
    public bool IsOfferedAgainSince(DateTime date) =>
        date < Clock.Current.Utc && !IsSameRound(date, Clock.Current.Utc);

    /// <summary>Whether a purchase on one of these dates rules out one on the other.</summary>
    public bool IsOnceFor(DateTime date, DateTime other) => IsSinglePurchase && IsSameRound(date, other);

    private bool IsSameRound(DateTime date, DateTime other) =>
        (Flags & (int)PromotionDesignFlag.SinglePurchasePerDay) != 0
            ? date.Date == other.Date
            : AvailableEveryXDays < 2 || RoundAt(date) == RoundAt(other);

    private double RoundAt(DateTime date) => Math.Floor((date - FromDate).TotalDays / AvailableEveryXDays);

    public bool IsAvailable(QVUser? user, QVShip? ship)
    {
        var isRunning = Availability.IsWithin(FromDate, ToDate);
        if (Configuration.showAllBankOffers || !isRunning) return isRunning;
        if (RequiredPromotionDesignId != 0 && user?.UserHasActivatedPromotion(RequiredPromotionDesignId) != true)
            return false;
        return Availability.IsOpenDay(FromDate, AvailableEveryXDays, AvailableForDays)
            && ExpressionHelper.EvaluateExpression(ship, user, RequirementString);
    }
}
