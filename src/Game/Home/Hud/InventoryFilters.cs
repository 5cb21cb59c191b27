namespace Quorvane.Game;

/// <summary>Which rooms and items a filter of the inventory shows, and the order of items.</summary>
public static class InventoryFilters
{
    public static bool Passes(RoomFilter filter, RoomDesign? design) => filter switch
    {
        RoomFilter.WPN => design?.CategoryType is CategoryType.Weapon or CategoryType.Superweapon,
        RoomFilter.DEF => design?.CategoryType == CategoryType.Defence,
        RoomFilter.SUP => design?.CategoryType == CategoryType.Support,
        RoomFilter.RES => design?.CategoryType == CategoryType.Resources,
        _ => true,
    };

    public static bool Passes(ItemFilter filter, ItemDesign? design) => filter switch
    {
        ItemFilter.EQP => (int?)design?.ItemSubType is >= 1 and <= 32,
        ItemFilter.HEA => design?.ItemSubType == ItemSubType.EquipmentHead,
        ItemFilter.BOD => design?.ItemSubType == ItemSubType.EquipmentBody,
        ItemFilter.LEG => design?.ItemSubType == ItemSubType.EquipmentLeg,
        ItemFilter.WEP => design?.ItemSubType == ItemSubType.EquipmentWeapon,
        ItemFilter.ACC => design?.ItemSubType == ItemSubType.EquipmentAccessory,
        ItemFilter.PET => design?.ItemSubType == ItemSubType.EquipmentPet,
        ItemFilter.RES => design?.IsResourceItem == true,
        ItemFilter.MAT => design?.ItemSubType == ItemSubType.Artifact,
        ItemFilter.IMU => design?.ItemSubType == ItemSubType.Immunity,
        ItemFilter.ITM => (int?)design?.ItemSubType is 68 or 70 or 73 or (>= 76 and <= 79) or (>= 85 and <= 91) or 94 or (>= 96 and <= 99),
        ItemFilter.PRZ => design?.ItemSubType is ItemSubType.Scratchy or ItemSubType.InstantPrize or ItemSubType.CrewDraw,
        ItemFilter.MOD => design?.ItemSubType == ItemSubType.Module,
        ItemFilter.COS => design?.ItemSubType is ItemSubType.Sticker or ItemSubType.ShipSkin,
        ItemFilter.AI => design?.ItemSubType == ItemSubType.AIBook,
        ItemFilter.BP => design?.ItemSubType is ItemSubType.BlueprintShip or ItemSubType.BlueprintRoom or ItemSubType.Skin,
        _ => true,
    };

    /// <summary>New ones first, either way round.</summary>
    public static List<T> Sort<T>(IEnumerable<T> cells, Func<T, QVItem?> item, bool descending)
    {
        var order = cells.OrderBy(cell => item(cell)?.IsNewThisSession != true);
        foreach (var key in (Func<QVItem?, int>[])[static i => (int?)i?.ItemDesign?.ItemType ?? 0, static i => (int?)i?.ItemDesign?.ItemSubType ?? 0,
            static i => (int?)i?.ItemDesign?.Rarity ?? 0, static i => (int?)i?.ItemDesign?.EnhancementType ?? 0, static i => i?.ItemId ?? 0])
            order = descending ? order.ThenByDescending(cell => key(item(cell))) : order.ThenBy(cell => key(item(cell)));
        return [.. order];
    }
}
