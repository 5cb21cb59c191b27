using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Game;

public partial class QVResourceGroup
{
    private const string UnknownIcon = "unknown_Item_icon";

    public string GetRewardName() => SharedManager.GetNameForCurrencyTypeAndId(resourceType, resourceId);

    /// <summary>The untranslated name of what is counted, not of a design.</summary>
    public string GetRawRewardName() => resourceType switch
    {
        CurrencyType.Gas => "Gas",
        CurrencyType.Mineral => "Minerals",
        CurrencyType.Vorazir => "Vorazir",
        CurrencyType.Supply => "Supplies",
        CurrencyType.Points or CurrencyType.PurchasePoints => "Reward Points",
        CurrencyType.Score => "Score",
        CurrencyType.XP => "Xp",
        CurrencyType.PassPoints => "Season Points",
        CurrencyType.Skin => "Skin",
        CurrencyType.Achievement => "Achievement",
        _ => "",
    };

    /// <summary>A text for the quantity to be put into.</summary>
    public string GetFormatString() => resourceType switch
    {
        CurrencyType.Gas => "{0} Gas",
        CurrencyType.Mineral => "{0} Minerals",
        CurrencyType.Vorazir => "{0} Vorazir",
        CurrencyType.Supply => "{0} Supplies",
        CurrencyType.Points or CurrencyType.PurchasePoints => "{0} Reward Points",
        CurrencyType.Score => "{0} Score",
        CurrencyType.XP => "{0} Xp",
        CurrencyType.PassPoints => "{0} Season Points",
        CurrencyType.Skin => "{0} Skin",
        CurrencyType.Achievement => "{0} Achievement",
        _ => "{0} ",
    };

    public string AsLocalizedString(string stringFormat) => string.Format(CultureInfo.InvariantCulture, stringFormat.Translate(), quantity);

    /// <summary>Asks whether the player pays for what is missing.</summary>
    public static string GetRewardVorazirCostString(QVResourceGroup rewardObject, QVResourceGroup costObject) => string.Format(CultureInfo.InvariantCulture,
        "Acquire {0}{1} {2} using {3}{4} {5}?".Translate(), "", rewardObject.quantity, rewardObject.GetRewardName(), "", costObject.quantity, costObject.GetRewardName());

    public SpriteDesign? GetSpriteForReward() => resourceType switch
    {
        CurrencyType.Gas => SpriteDesign.ByKey("iconFuel"),
        CurrencyType.Mineral => SpriteDesign.ByKey("iconMineral"),
        CurrencyType.Vorazir => SpriteDesign.ByKey(CurrentPlayer.Instance.IsAtStarbase ? "iconCash2" : "iconCash"),
        CurrencyType.Supply => SpriteDesign.ByKey("Supply_Icon"),
        CurrencyType.Points or CurrencyType.PurchasePoints => SpriteDesign.ByKey("Tour_Point_Icon"),
        CurrencyType.Score => SpriteDesign.ByKey("TourPoint_Star_icon"),
        CurrencyType.XP => SpriteDesign.ByKey("Training_XP_icon"),
        CurrencyType.PassPoints => SpriteDesign.ByKey("BF_Point"),
        CurrencyType.Item => Item?.ImageSprite,
        CurrencyType.Character or CurrencyType.CharacterId => Character?.PrimaryCharacterPart?.StandardSprite,
        CurrencyType.Room or CurrencyType.RoomId => Room?.LogoSprite ?? Room?.InteriorSprite,
        CurrencyType.Research when Designs.Find<ResearchDesign>(resourceId) is { } research => research.Sprite,
        CurrencyType.Situation when Designs.Find<SituationDesign>(resourceId) is { } situation => situation.IconSprite,
        CurrencyType.Skin when Designs.Find<SkinSet>(resourceId) is { } skin => skin.Sprite,
        CurrencyType.Achievement when Achievement is { } achievement => achievement.Sprite ?? achievement.RibbonSprite ?? SpriteDesign.ByKey(UnknownIcon),
        _ => SpriteDesign.ByKey(UnknownIcon),
    };

    /// <summary>A larger picture, where there is one.</summary>
    public SpriteDesign? GetProfileSpriteForReward() => resourceType switch
    {
        CurrencyType.Vorazir when !CurrentPlayer.Instance.IsAtStarbase => SpriteDesign.ByKey("inAppPurchaseVoraZir_1"),
        CurrencyType.Item => Item?.LogoSprite,
        CurrencyType.Character or CurrencyType.CharacterId => Character?.ProfileSprite,
        CurrencyType.Room => Room?.InteriorSprite,
        _ => GetSpriteForReward(),
    };

    /// <summary>None when the design isn't loaded.</summary>
    public string? GetDescriptionForReward() => resourceType switch
    {
        CurrencyType.Vorazir => "Currency accepted all over the galaxy.".Translate(),
        CurrencyType.Supply => "A currency used for exclusively on Starbases.".Translate(),
        CurrencyType.Item => Item?.ItemDesignDescription,
        CurrencyType.Character or CurrencyType.CharacterId => Character?.CharacterDesignDescription,
        CurrencyType.Room => Room?.RoomDescription,
        CurrencyType.Achievement => Achievement?.AchievementDescription,
        _ => "",
    };

    public Color GetRarityColor() => (resourceType switch
    {
        CurrencyType.Character or CurrencyType.CharacterId => Character?.Rarity,
        CurrencyType.Item => Item?.Rarity,
        _ => null,
    })?.RarityColor() ?? Color.White;

    private ItemDesign? Item => Designs.Find<ItemDesign>(resourceId);
    private AchievementDesign? Achievement => Designs.Find<AchievementDesign>(resourceId);
    private RoomDesign? Room => resourceType == CurrencyType.RoomId ? CurrentPlayer.Instance.DesignOfRoom(resourceId) : Designs.Find<RoomDesign>(resourceId);

    private CharacterDesign? Character =>
        resourceType == CurrencyType.CharacterId ? CurrentPlayer.Instance.DesignOfCharacter(resourceId) : Designs.Find<CharacterDesign>(resourceId);
}
