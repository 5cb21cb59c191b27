using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A piece of gear in the list: what it adds, and how many are free.</summary>
internal sealed class CharacterInventoryEquipmentSelection : GridScrollCellController<GearRow>
{
    private const float Tint = 0.12f;

    private GearRow? row;

    public Image background = null!;
    public Image itemIcon = null!;
    public Image rim = null!;
    public Label statText = null!;
    public Label quantityText = null!;

    /// <summary>The stats that a piece of gear adds, and those that were rolled onto this piece.</summary>
    /// <param name="bonus">How the rolled stats are written, by default in red.</param>
    public static IEnumerable<(EnhancementType Kind, string Text)> StatsOf(QVItem item,
        string bonus = "<color=red>{0}</color>")
    {
        if (item.ItemDesign is not { } design) yield break;
        if (design.EnhancementType != EnhancementType.None)
            yield return (design.EnhancementType, Line(design, design.EnhancementType, design.EnhancementValue));
        if (item.BonusEnhancementType != EnhancementType.None)
            yield return (item.BonusEnhancementType,
                string.Format(CultureInfo.InvariantCulture, bonus,
                    Line(design, item.BonusEnhancementType, item.BonusEnhancementValue)));
    }

    protected override void ShowRow(GearRow shown, int index)
    {
        row = shown;
        itemIcon.SetImageSprite(shown.Item.ItemDesign?.ImageSprite);
        rim.Color = (shown.Item.ItemDesign?.Rarity ?? Rarity.Common).RarityColor();
        background.Color = rim.Color.WithAlpha(Tint);
        statText.Text = string.Join('\n', StatsOf(shown.Item).Select(static stat => stat.Text));
        var free = shown.Item.QuantityAvailable;
        quantityText.Text = $"{(free < 1 ? $"<color=red>{free}</color>" : $"{free}")}/{shown.Item.Quantity}";
        Get<Button>()!.IsSelected = shown.IsChosen;
    }

    private void ItemSelected() => row?.Page.Choose(row.Item);

    private static string Line(ItemDesign design, EnhancementType kind, double value)
    {
        // A turret's attack is kept in hundredths, as damage is in battles.
        if (kind == EnhancementType.Attack && design.ModuleType == ModuleType.Turret) value /= 100;
        return StatText.Named(kind, value);
    }
}
