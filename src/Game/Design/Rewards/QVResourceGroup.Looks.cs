using Quorvane.Engine;

namespace Quorvane.Game;

public partial class QVResourceGroup
{
    public string GetRewardName() => SharedManager.GetNameForCurrencyTypeAndId(resourceType, resourceId);

    /// <summary>The name of the kind of resource, not translated. A design's own name isn't used.</summary>
    public string GetRawRewardName() => CurrencyInfo.Of(resourceType).Name;

    /// <summary>A format for the quantity, not translated.</summary>
    public string GetFormatString() => CurrencyInfo.Of(resourceType).Form;

    /// <summary>The quantity as text, such as "10,000".</summary>
    public string Written => quantity.ToString("#,0", LocalizationStringExtension.NumberCulture);

    public string AsLocalizedString(string stringFormat) => stringFormat.Filled(Written);

    /// <summary>A list of quantities as text, such as "100 Minerals, 31 Gas".</summary>
    public static string Listed(IEnumerable<QVResourceGroup> amounts) => string.Join(", ".Translate(),
        amounts.Where(static amount => amount.quantity > 0).Select(static amount => amount.Counted(amount.Written)));

    /// <summary>The name after a number, in the form that the player's language needs there.</summary>
    public string Counted(string number) =>
        HasDesign ? "{0} {1}".Filled(number, GetRewardName()) : GetFormatString().Filled(number);

    /// <summary>Whether a design names it. Gas and minerals have ids as well, but no names of their own.</summary>
    public bool HasDesign => resourceId != 0 && CurrencyInfo.Of(resourceType).Follows == CurrencyInfo.Rest.Id;

    /// <summary>The name of something for sale, such as "2x Power Cell". A single piece has no number.</summary>
    public string GetOfferedName() => quantity > 1 ? Listed([this]) : GetRewardName();

    /// <summary>
    /// The question whether to buy what is missing. The placeholders before the two quantities stay empty.
    /// </summary>
    public static string GetRewardVorazirCostString(QVResourceGroup rewardObject, QVResourceGroup costObject) =>
        "Acquire {0}{1} {2} using {3}{4} {5}?".Filled("", rewardObject.Written, rewardObject.GetRewardName(), "",
            costObject.Written, costObject.GetRewardName());

    public SpriteDesign? GetSpriteForReward() => resourceType switch
    {
        CurrencyType.Vorazir when CurrentPlayer.Instance.IsAtStarbase => SpriteDesign.ByKey("iconCash2"),
        // A fleet pays minerals and gas with its supplies.
        CurrencyType.Gas or CurrencyType.Mineral when CurrentPlayer.Instance.IsAtStarbase =>
            SpriteDesign.ByKey("Supply_Icon"),
        _ => SpriteForMember,
    };

    /// <summary>
    /// The picture for resources that members get at home, such as their share of a star. It stays the
    /// same aboard the starbase.
    /// </summary>
    public SpriteDesign? SpriteForMember => resourceType switch
    {
        CurrencyType.Item => Item?.ImageSprite,
        CurrencyType.Character or CurrencyType.CharacterId => Character?.PrimaryCharacterPart?.StandardSprite,
        CurrencyType.Room or CurrencyType.RoomId => Room?.LogoSprite ?? Room?.InteriorSprite,
        CurrencyType.Research when Designs.Find<ResearchDesign>(resourceId) is { } research => research.Sprite,
        CurrencyType.Situation when Designs.Find<SituationDesign>(resourceId) is { } situation => situation.IconSprite,
        CurrencyType.Skin when Designs.Find<SkinSet>(resourceId) is { } skin => skin.Sprite,
        CurrencyType.Achievement when Achievement is { } achievement =>
            achievement.Sprite ?? achievement.RibbonSprite ?? SpriteDesign.ByKey(CurrencyInfo.UnknownPicture),
        _ => SpriteDesign.ByKey(CurrencyInfo.Of(resourceType).Picture),
    };

    /// <summary>The larger picture for a profile, if there is one.</summary>
    public SpriteDesign? GetProfileSpriteForReward() => resourceType switch
    {
        CurrencyType.Vorazir when !CurrentPlayer.Instance.IsAtStarbase => SpriteDesign.ByKey("inAppPurchaseVoraZir_1"),
        CurrencyType.Item => Item?.LogoSprite,
        CurrencyType.Character or CurrencyType.CharacterId => Character?.ProfileSprite,
        CurrencyType.Room => Room?.InteriorSprite,
        _ => GetSpriteForReward(),
    };

    /// <summary>The description; null if the design isn't loaded.</summary>
    public string? GetDescriptionForReward() => resourceType switch
    {
        CurrencyType.Item => Item?.ItemDesignDescription,
        CurrencyType.Character or CurrencyType.CharacterId => Character?.CharacterDesignDescription,
        CurrencyType.Room => Room?.RoomDescription,
        CurrencyType.Achievement => Achievement?.AchievementDescription,
        _ => CurrencyInfo.Of(resourceType).Description.Translate(),
    };

    public Color GetRarityColor() => (resourceType switch
    {
        CurrencyType.Character or CurrencyType.CharacterId => Character?.Rarity,
        CurrencyType.Item => Item?.Rarity,
        _ => null,
    })?.RarityColor() ?? Color.White;

    private ItemDesign? Item => Designs.Find<ItemDesign>(resourceId);
    private AchievementDesign? Achievement => Designs.Find<AchievementDesign>(resourceId);
    private RoomDesign? Room => resourceType == CurrencyType.RoomId
        ? CurrentPlayer.Instance.DesignOfRoom(resourceId)
        : Designs.Find<RoomDesign>(resourceId);

    private CharacterDesign? Character =>
        resourceType == CurrencyType.CharacterId
            ? CurrentPlayer.Instance.DesignOfCharacter(resourceId)
            : Designs.Find<CharacterDesign>(resourceId);
}
