/*
 * Turns the values of enumerations into text, either translated for the player or as plain names
 * for code, as userReadable says. Kinds of items are looked up by key in one table, and the
 * market's filters by position in the other. The market's categories, and the types within them,
 * use the names of their enumerations, with one exception.
 */
using System.Collections.Frozen;

namespace Quorvane.Game;

/// <summary>The names of rarities, kinds of items and the market's filters.</summary>
public partial class ItemManager
{
    /// <summary>The names of kinds, in the order of the enumeration. Kinds that aren't shown have none.</summary>
    private static readonly FrozenDictionary<ItemSubType, string> SubTypeNames = new Dictionary<ItemSubType, string>
    {
        [ItemSubType.None] = "None", [ItemSubType.EquipmentHead] = "Head", [ItemSubType.EquipmentBody] = "Body",
        [ItemSubType.EquipmentLeg] = "Legs",
        [ItemSubType.EquipmentWeapon] = "Weapon", [ItemSubType.EquipmentAccessory] = "Accessory",
        [ItemSubType.EquipmentPet] = "Pet",
        [ItemSubType.GasPack] = "Gas", [ItemSubType.MineralPack] = "Mineral", [ItemSubType.Immunity] = "Immunity",
        [ItemSubType.Artifact] = "Material",
        [ItemSubType.Revive] = "Revive", [ItemSubType.Scratchy] = "Scratchy", [ItemSubType.Consumable] = "Consumable",
        [ItemSubType.InstantPrize] = "Instant Prize", [ItemSubType.Module] = "Module", [ItemSubType.Rename] = "Rename",
        [ItemSubType.Sticker] = "Sticker",
        [ItemSubType.ShipSkin] = "Ship Wrap", [ItemSubType.InstantTraining] = "Instant Training",
        [ItemSubType.ReduceFatigue] = "Reduce Fatigue",
        [ItemSubType.ReducePrestige] = "Instant Prestige", [ItemSubType.ResetTraining] = "Reset Training",
        [ItemSubType.AIBook] = "AI Book",
        [ItemSubType.Situation] = "Situation", [ItemSubType.BlueprintShip] = "Ship Blueprint",
        [ItemSubType.BlueprintRoom] = "Room Blueprint",
        [ItemSubType.SpeedUpResearch] = "Boost Research", [ItemSubType.Skin] = "Skin",
        [ItemSubType.InstantXP] = "Instant XP",
        [ItemSubType.SkipBattlePassTiers] = "Skip Season Tier",
        [ItemSubType.RerollBonusStats] = "Re-roll Item Bonus Stats",
        [ItemSubType.SpecialCRISPR] = "Special CRISPR", [ItemSubType.CrewDraw] = "Crew Draw",
    }.ToFrozenDictionary();

    /// <summary>The names of filters, by the numbers of <see cref="MarketFilterItemType"/>.</summary>
    private static readonly string[] MarketNames =
    [
        "All", "Head", "Body", "Legs", "Weapon", "Accessory", "Pet", "Gas", "Mineral", "Immunity", "Material", "Revive",
        "Scratchy", "Consumable",
        "Instant Prize", "Module", "Rename", "Sticker", "Ship Wrap", "Instant Training", "Instant XP", "Reduce Fatigue",
        "Instant Prestige", "Reset Training",
        "Situation Item", "Ship Blueprint", "Room Blueprint", "Skin", "Skip Battle Pass Tiers",
        "Re-roll Item Bonus Stats", "Special CRISPR", "Crew Draw",
    ];

    /// <summary>
    /// Gives the bare name, or the translated name inside a colour tag that is made from the
    /// rarity's own colour. The second form suits only labels that understand such tags.
    /// </summary>
    public static string RarityEnumString(Rarity rarity, bool userReadable)
    {
        // ToString would give an undefined value as digits, such as "99", so it is replaced by an
        // empty text.
        var name = Enum.IsDefined(rarity) ? rarity.ToString() : "";
        return userReadable ? $"<color=#{rarity.RarityColor().ToHex()}>{name.Translate()}</color>" : name;
    }

    /// <summary>
    /// The table also decides for the plain form: a kind without an entry gives an empty text
    /// either way. AIBook gives "AI Book" for translation, and "AIBook" otherwise.
    /// </summary>
    public static string SubTypeEnumString(ItemSubType subType, bool userReadable)
    {
        if (!SubTypeNames.TryGetValue(subType, out var name)) return "";
        return userReadable ? name.Translate() : subType.ToString();
    }

    public static string MarketFilterItemTypeEnumString(MarketFilterItemType type, bool userReadable)
    {
        // This check also protects the array below from numbers that aren't in the enumeration.
        if (!Enum.IsDefined(type)) return "";
        // The number of the filter is its position in the array, so 0 is "All" and 4 is "Weapon".
        // A new filter needs its text at the matching place, or the names after it shift.
        if (userReadable) return MarketNames[(int)type].Translate();
        // The filter and the kind of item have different names for the same thing. The plain form
        // uses the name from ItemSubType, so that it can be matched with items.
        return type == MarketFilterItemType.ShipWrap ? nameof(ItemSubType.ShipSkin) : type.ToString();
    }

    public static string MarketFilterItemCategoryEnumString(MarketFilterItemCategory category, bool userReadable)
    {
        // An undefined category becomes All, not an empty text as with the methods above.
        var name = (Enum.IsDefined(category) ? category : MarketFilterItemCategory.All).ToString();
        return userReadable ? name.Translate() : name;
    }

    /// <param name="type">A member of the category's own enumeration.</param>
    public static string MarketFilterItemTypeEnumString(MarketFilterItemCategory category, int type, bool userReadable)
    {
        // The same number means something else in each category, so the category picks the
        // enumeration for the cast. The cast checks nothing, and a number without a member comes
        // out as digits. The case for "Speed Ups" must stand before the general one for
        // Consumables, which would otherwise catch it. It applies to readable text only, so the
        // plain form stays "SpeedUps". Categories that aren't listed give "All", whatever the
        // type.
        var name = category switch
        {
            MarketFilterItemCategory.Equipment => ((MarketFilterEquipmentType)type).ToString(),
            MarketFilterItemCategory.Resources => ((MarketFilterResourceType)type).ToString(),
            MarketFilterItemCategory.Consumables when userReadable
                && type == (int)MarketFilterConsumableType.SpeedUps => "Speed Ups",
            MarketFilterItemCategory.Consumables => ((MarketFilterConsumableType)type).ToString(),
            MarketFilterItemCategory.Rewards => ((MarketFilterRewardType)type).ToString(),
            MarketFilterItemCategory.Modules => ((MarketFilterModuleType)type).ToString(),
            MarketFilterItemCategory.Cosmetics => ((MarketFilterCosmeticType)type).ToString(),
            MarketFilterItemCategory.Blueprints => ((MarketFilterBlueprintType)type).ToString(),
            _ => nameof(MarketFilterItemCategory.All),
        };
        return userReadable ? name.Translate() : name;
    }
}
