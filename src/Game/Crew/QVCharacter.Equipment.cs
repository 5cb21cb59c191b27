namespace Quorvane.Game;

/// <summary>What it wears and what can be used on it.</summary>
public partial class QVCharacter
{
    private List<QVItem> equippedItems = [];

    [NotXml]
    public virtual List<QVItem> EquippedItems
    {
        get => equippedItems;
        set => (equippedItems, EquippedItemIds) = (value, [.. value.Select(static item => item.ItemId)]);
    }

    /// <summary>What came with the crew member of another ship.</summary>
    public virtual QVItem[]? Items => null;

    public QVItem? GetItemByItemId(int itemId) => Items == null ? null : Array.Find(Items, item => item.ItemId == itemId);
    public bool IsWearingItem(int itemId) => EquippedItems.Exists(item => item.ItemId == itemId);
    public QVItem? GetFirstEquippedItemOfItemSubType(ItemSubType subType) => EquippedItems.Find(item => item.ItemDesign?.ItemSubType == subType);

    /// <summary>Whether there is a slot for it.</summary>
    public bool CanWear(ItemDesign? item) => item is { IsGear: true } && ((int)item.ItemSubType & (CharacterDesign?.EquipmentMask ?? 0)) != 0;

    public bool CanConsumeItem(QVItem item)
    {
        if (item.ItemDesign is not { } design || (design.Flags & (int)ItemDesignFlagType.Consumable) == 0) return false;
        var most = CharacterManager.GetXPRequired(CharacterManager.MAX_CHARACTER_LEVEL, CharacterDesign?.Rarity ?? Rarity.Common);
        return design.ItemSubType switch
        {
            ItemSubType.ReducePrestige => !IsAvailable,
            _ when !IsAvailable => false,
            ItemSubType.InstantXP => Level < CharacterManager.MAX_CHARACTER_LEVEL && Xp < most,
            ItemSubType.InstantTraining => TrainingUsed < TotalTrainingCapacity,
            ItemSubType.ReduceFatigue => Fatigue - (int)(SharedManager.CurrentTime() - TrainingEndDate).TotalHours > 0,
            ItemSubType.ResetTraining => TrainingUsed > 0,
            ItemSubType.RerollBonusStats => EquippedItems.Exists(static worn => worn.ItemDesign?.HasBonusStats == true),
            ItemSubType.SpecialCRISPR => CharacterDesign is { Rarity: Rarity.Special } own && !own.IsCaptain && IsOwnCrew && BoostLevel < own.MaxBoostLevel,
            _ => true,
        };
    }
}
