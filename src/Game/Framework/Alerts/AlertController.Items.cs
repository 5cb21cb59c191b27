/*
 * Builds an item's description from its design and hands it to ShowAlert as an alert with one
 * button; Enhancement supplies the coloured line for the item's main effect.
 */
namespace Quorvane.Game;

public static partial class AlertController
{
    /// <summary>Tells what an item is and does.</summary>
    public static void ShowItemInfoPopup(ItemDesign? itemDesign)
    {
        if (itemDesign == null) return;
        // Tells only that there are bonus stats, not how large they are.
        var bonus = itemDesign.HasBonusStats ? "\n<color=red>+??</color>" : "";
        ShowAlert(new AlertContent
        {
            Title = itemDesign.ItemDesignName, TitleColor = itemDesign.Rarity.RarityColor(),
            Picture = itemDesign.ImageSprite,
            Message = itemDesign.ItemDesignDescription + Enhancement(itemDesign) + bonus,
        });
    }

    private static string Enhancement(ItemDesign design)
    {
        if (design.EnhancementType == EnhancementType.None) return "";
        double value = design.EnhancementValue;
        // A turret's attack is shown as a hundredth of its stored value: 250 becomes "+2.5", since
        // the format keeps at most two decimals.
        if (design is { EnhancementType: EnhancementType.Attack, ModuleType: ModuleType.Turret }) value /= 100;
        var unit = design.EnhancementType == EnhancementType.Ability ? "%" : "";
        return $"\n<color=lime>{design.EnhancementType.ToShortString()} +{value.ToString("##.##", LocalizationStringExtension.NumberCulture)}{unit}</color>";
    }
}
