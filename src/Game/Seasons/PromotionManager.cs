namespace Quorvane.Game;

/// <summary>Offers, deals and VIP levels.</summary>
public sealed partial class PromotionManager : SingletonManager<PromotionManager>
{
    /// <summary>
    /// The longest time for which the list of offers is kept. Offers also begin and end by themselves, but many panels
    /// ask, some in each frame.
    /// </summary>
    private static readonly TimeSpan MaxAge = TimeSpan.FromMinutes(1);

    /// <summary>The present offers. They are kept for a minute, or until the player can buy something else.</summary>
    private List<QVPromotionDesign>? valid;
    private DateTime validSince;

    public static QVPromotionDesign? GetPromotionDesignByID(int id) => DesignTables.PromotionDesigns.Find(id);
    public static List<QVPromotionDesign> GetPromotionDesignList() => [.. Designs.All<QVPromotionDesign>()];
    public static List<QVPromotionDesign> GetPromotionDesigns() => GetPromotionDesignList();

    /// <summary>Whether the player hasn't bought the promotion yet.</summary>
    public static bool CheckPromoIsValid(int promotionDesignId) =>
        !UserManager.Instance.user.UserHasActivatedPromotion(promotionDesignId);

    /// <summary>The promotions that the player can have now, in their order.</summary>
    public List<QVPromotionDesign> GetAllValidPromotions()
    {
        var now = SharedManager.CurrentTime();
        if (valid != null && (now - validSince).Duration() < MaxAge) return valid;
        validSince = now;
        valid =
        [
            .. DesignTables.PromotionDesigns.All
                .Where(static design => CheckPromoIsValid(design.PromotionDesignId)
                    && design.IsAvailable(UserManager.Instance.user, ShipManager.Instance.PlayerShip))
                .OrderBy(static design => design.OrderIndex),
        ];
        return valid;
    }

    public QVPromotionDesign? GetValidPromotion() => GetAllValidPromotions().FirstOrDefault();

    /// <summary>Whether there is a promotion to show. Only the first one counts.</summary>
    public bool HasValidPromotion(bool includeVip) =>
        GetValidPromotion() is { } first && first.PromotionType != PromotionType.WebPromotion
        && (includeVip || first.PromotionType != PromotionType.VIP);

    public QVPromotionDesign? GetValidSplashPromotion() =>
        GetAllValidPromotions().Find(static design => (design.Flags & (int)PromotionDesignFlag.ShowSplash) != 0);
    public QVPromotionDesign? GetValidDailySalePromotion() => FirstOf(PromotionType.DailyDealOffer);
    public QVPromotionDesign? GetValidValueOfferPromotion() => FirstOf(PromotionType.ValueOffer);
    public QVPromotionDesign? GetValidSpecialPromotion() => FirstOf(PromotionType.Offer);

    /// <summary>The highest VIP level that the player has reached.</summary>
    public QVPromotionDesign? GetCurrentVipLevel() =>
        QVPromotionDesign.VipLevelOf(ShipManager.Instance.PlayerShip, UserManager.Instance.user);

    /// <summary>The lowest VIP level that the player hasn't reached.</summary>
    public QVPromotionDesign? GetNextVipLevel() =>
        DesignTables.PromotionDesigns.All.Where(static design => design.PromotionType == PromotionType.VIP)
            .OrderBy(static design => design.OrderIndex)
            .FirstOrDefault(static design => !ExpressionHelper.EvaluateExpression(ShipManager.Instance.PlayerShip,
                UserManager.Instance.user, design.RequirementString));

    /// <summary>
    /// Forgets the list of offers. Call this when the player has bought something, or another player has logged in.
    /// </summary>
    public void ResetPromotionCache() => valid = null;

    public override void ClearData() => ResetPromotionCache();

    /// <summary>Finds the picture for an offer: its crew's, otherwise its items'.</summary>
    /// <param name="characterProfile">Whether crew is shown by its face, which may have to be fetched first.</param>
    public static void GetFirstRewardSpriteOfPromotion(QVPromotionDesign? design, bool characterProfile,
        Action<SpriteDesign?> del)
    {
        var first = design?.Rewards.OrderBy(static reward => reward.resourceType switch
        {
            CurrencyType.Character => 0,
            CurrencyType.Item => 1,
            _ => 2
        }).FirstOrDefault();
        if (first == null || !characterProfile || first.resourceType != CurrencyType.Character)
            del(first?.GetSpriteForReward());
        else if (Face() is { EngineSprite: not null } face) del(face);
        else CharacterManager.Instance.FetchCharacterImageAsset(first.resourceId, () => del(Face()));

        SpriteDesign? Face() => CharacterManager.GetCharacterDesignByID(first.resourceId)?.ProfileSprite;
    }

    /// <summary>Lets the server correct which promotions count as bought.</summary>
    public void FixUserPromotions(QVSDownloadCompletionHandler? handler) =>
        Call("/PromotionService/FixUserPromotions").Token().Post()
            .Lost(static (error, _) => $"(PromotionService:FixUserPromotions) {error}")
            .Read<QVUser>("User", static newest => UserManager.Instance.user.MapPromotionDataFromUser(newest))
            .Send(handler);

    private QVPromotionDesign? FirstOf(PromotionType type) =>
        GetAllValidPromotions().Find(design => design.PromotionType == type);
}
