/*
 * Decides whether an item may be used on a crew member, and copies the outcome from an updated
 * record into this one. CanConsumeItem only checks and changes nothing. The two Map methods
 * overwrite fields in place, so references to this object stay valid.
 */
namespace Quorvane.Game;

/// <summary>Items that a crew member can take.</summary>
public partial class QVCharacter
{
    public bool IsWearingItem(int itemId) => EquippedItems.Exists(item => item.ItemId == itemId);

    public QVItem? GetFirstEquippedItemOfItemSubType(ItemSubType subType) =>
        EquippedItems.Find(item => item.ItemDesign?.ItemSubType == subType);

    /// <summary>Whether an item would do this crew member any good.</summary>
    public bool CanConsumeItem(QVItem item)
    {
        if (item.ItemDesign is not { } design || !design.HasFlag(ItemDesignFlagType.Consumable)) return false;
        // Experience alone can be enough: a member whose points already cover the highest level
        // gains nothing from a book, even if its level hasn't been raised yet.
        var isMaxLevel = Level >= CharacterManager.MAX_CHARACTER_LEVEL
            || Xp >= CharacterManager.GetXPRequired(CharacterManager.MAX_CHARACTER_LEVEL,
                CharacterDesign?.Rarity ?? Rarity.Common);
        if (design.IsXPBook && isMaxLevel) return false;
        // Comes before the general check because it needs the opposite: this item only helps while
        // the member is not yet available.
        if (design.ItemSubType == ItemSubType.ReducePrestige) return !IsAvailable;
        // The switch binds tighter than the &&, so availability is required for every case,
        // including the default.
        return IsAvailable && design.ItemSubType switch
        {
            ItemSubType.InstantTraining => TrainingUsed < TotalTrainingCapacity,
            ItemSubType.ReduceFatigue => CurrentFatigue > 0,
            ItemSubType.ResetTraining => TrainingUsed > 0,
            ItemSubType.RerollBonusStats => EquippedItems.Exists(static worn => worn.ItemDesign?.HasBonusStats == true),
            ItemSubType.SpecialCRISPR => CharacterDesign is { Rarity: Rarity.Special, IsCaptain: false } own
                && !IsBorrowedCrew && BoostLevel < own.BoostValues.Length,
            _ => true,
        };
    }

    /// <summary>Takes over what training or an item has changed.</summary>
    public void MapTrainingData(QVCharacter? updated)
    {
        if (updated == null) return;
        HpImprovement = updated.HpImprovement;
        AttackImprovement = updated.AttackImprovement;
        RepairImprovement = updated.RepairImprovement;
        AbilityImprovement = updated.AbilityImprovement;
        StaminaImprovement = updated.StaminaImprovement;
        PilotImprovement = updated.PilotImprovement;
        ScienceImprovement = updated.ScienceImprovement;
        EngineImprovement = updated.EngineImprovement;
        WeaponImprovement = updated.WeaponImprovement;
        Xp = updated.Xp;
        Fatigue = updated.Fatigue;
        TrainingEndDate = updated.TrainingEndDate;
        TrainingDesignId = updated.TrainingDesignId;
        TrainingData = updated.TrainingData;
    }

    /// <summary>
    /// Takes over what training changes, and what only items change: an egg's hatching date, and a boost.
    /// </summary>
    public void MapItemData(QVCharacter updated)
    {
        // Accepts null and does nothing, but the lines after it read the record, so this method
        // needs a real one.
        MapTrainingData(updated);
        AvailableDate = updated.AvailableDate;
        BoostLevel = updated.BoostLevel;
    }
}
