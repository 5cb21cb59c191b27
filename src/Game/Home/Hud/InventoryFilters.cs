/*
 * Maps each item kind to one inventory filter and uses that to decide what a filter shows; rooms
 * are tested directly by their design's category. The table is written filter by filter, then
 * turned round once into a lookup by kind, so a kind listed twice would make the type's set-up
 * throw. FilterOf reads that lookup, and the item test builds on it. Sorting is separate and
 * doesn't filter, so a caller that needs both has to do both.
 */
using System.Collections.Frozen;

namespace Quorvane.Game;

/// <summary>Decides which rooms and items a filter of the inventory shows, and sorts the items.</summary>
public static class InventoryFilters
{
    /// <summary>
    /// A room without a design matches none of the four categories, so it passes only filters that
    /// fall through to the last case, which let everything pass.
    /// </summary>
    public static bool Passes(RoomFilter filter, RoomDesign? design) => filter switch
    {
        RoomFilter.WPN => design?.CategoryType is CategoryType.Weapon or CategoryType.Superweapon,
        RoomFilter.DEF => design?.CategoryType == CategoryType.Defence,
        RoomFilter.SUP => design?.CategoryType == CategoryType.Support,
        RoomFilter.RES => design?.CategoryType == CategoryType.Resources,
        _ => true,
    };

    /// <summary>The filter for each kind of item. A new kind needs its place here.</summary>
    private static readonly FrozenDictionary<ItemSubType, ItemFilter> Filters =
        new Dictionary<ItemFilter, ItemSubType[]>
        {
            [ItemFilter.HEA] = [ItemSubType.EquipmentHead],
            [ItemFilter.BOD] = [ItemSubType.EquipmentBody],
            [ItemFilter.LEG] = [ItemSubType.EquipmentLeg],
            [ItemFilter.WEP] = [ItemSubType.EquipmentWeapon],
            [ItemFilter.ACC] = [ItemSubType.EquipmentAccessory],
            [ItemFilter.PET] = [ItemSubType.EquipmentPet],
            [ItemFilter.RES] =
            [
                ItemSubType.GasPack, ItemSubType.MineralPack, ItemSubType.FillMineralStorage,
                ItemSubType.FillGasStorage, ItemSubType.BoostMineralPercentage, ItemSubType.BoostGasPercentage,
            ],
            [ItemFilter.MAT] = [ItemSubType.Artifact],
            [ItemFilter.IMU] = [ItemSubType.Immunity],
            [ItemFilter.ITM] =
            [
                ItemSubType.Revive, ItemSubType.Consumable, ItemSubType.Rename, ItemSubType.InstantTraining,
                ItemSubType.ReduceFatigue,
                ItemSubType.ReducePrestige, ItemSubType.ResetTraining, ItemSubType.SpeedUpConstruction,
                ItemSubType.IncreaseXPReward,
                ItemSubType.IncreaseMineralReward, ItemSubType.IncreaseGasReward, ItemSubType.IncreaseLootReward,
                ItemSubType.Rearm,
                ItemSubType.Situation, ItemSubType.SpeedUpResearch, ItemSubType.InstantXP,
                ItemSubType.SkipBattlePassTiers, ItemSubType.RerollBonusStats, ItemSubType.SpecialCRISPR,
            ],
            [ItemFilter.PRZ] = [ItemSubType.Scratchy, ItemSubType.InstantPrize, ItemSubType.CrewDraw],
            [ItemFilter.MOD] = [ItemSubType.Module],
            [ItemFilter.COS] = [ItemSubType.Sticker, ItemSubType.ShipSkin],
            [ItemFilter.AI] = [ItemSubType.AIBook],
            [ItemFilter.BP] = [ItemSubType.BlueprintShip, ItemSubType.BlueprintRoom, ItemSubType.Skin],
        }.SelectMany(static filter => filter.Value, static (filter, kind) => (kind, filter.Key))
            .ToFrozenDictionary(static pair => pair.kind, static pair => pair.Key);

    /// <summary>
    /// The filter for a kind of item. Kinds without one, such as ammunition, are shown only by "all".
    /// </summary>
    public static ItemFilter FilterOf(ItemSubType kind) => Filters.GetValueOrDefault(kind);

    /// <summary>
    /// An item without a design counts as kind None, which has no entry in the table, so it is
    /// treated like other kinds without a filter.
    /// </summary>
    public static bool Passes(ItemFilter filter, ItemDesign? design)
    {
        var own = FilterOf(design?.ItemSubType ?? ItemSubType.None);
        // EQP is a group, tested as a range of enum values: HEA to PET must stay adjacent in
        // ItemFilter, with no other filter between them. A head item, for example, passes under
        // ALL, HEA and EQP, but not under PET.
        return filter == ItemFilter.ALL || filter == own
            || filter == ItemFilter.EQP && own is >= ItemFilter.HEA and <= ItemFilter.PET;
    }

    /// <summary>Sorts items. New ones come first in both directions.</summary>
    public static List<T> Sort<T>(IEnumerable<T> cells, Func<T, QVItem?> item, bool descending)
    {
        // False sorts before true, so new items get the lower key. A cell without an item counts
        // as not new.
        var order = cells.OrderBy(cell => item(cell)?.IsNewThisSession != true);
        // Each key only breaks ties left by those before it, from type down to id. Missing items
        // or designs give 0. With descending set, an old item of type 3 precedes an old one of
        // type 1, yet a new one of type 1 precedes both.
        foreach (var key in (Func<QVItem?, int>[])
        [
            static i => (int?)i?.ItemDesign?.ItemType ?? 0, static i => (int?)i?.ItemDesign?.ItemSubType ?? 0,
            static i => (int?)i?.ItemDesign?.Rarity ?? 0, static i => (int?)i?.ItemDesign?.EnhancementType ?? 0,
            static i => i?.ItemId ?? 0
        ])
            order =
                descending ? order.ThenByDescending(cell => key(item(cell))) : order.ThenBy(cell => key(item(cell)));
        // LINQ defers the sorting until this copy; the caller's sequence keeps its own order.
        return [.. order];
    }
}
