using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Gear that can be spent on a recipe. Each piece has a bonus of its own, so the player chooses.</summary>
public sealed class UpgradeIngredientSelection : Component
{
    [NotCopied] public QVItem? item { get; private set; }
    [NotCopied] public bool selected { get; private set; }
    [NotCopied] public Action<UpgradeIngredientSelection>? selectAction { get; private set; }

    public Image? highlight;
    public Image image = null!;
    public Label statText = null!;
    public SceneObject tick = null!;

    /// <summary>Marks a piece that a crew member wears, and would lose.</summary>
    public SceneObject worn = null!;

    public void Initialize(QVItem theItem, Action<UpgradeIngredientSelection> action)
    {
        item = theItem;
        selectAction = action;
        var color = (theItem.ItemDesign?.Rarity ?? Rarity.None).RarityColor();
        Get<Image>()?.Color = color;
        highlight.OrNull()?.Color = color;
        image.SetImageSprite(theItem.ItemDesign?.ImageSprite);
        worn.Active =
            ShipManager.Instance.PlayerShip?.Characters.Any(member => member.IsWearingItem(theItem.ItemId)) == true;
        statText.Text = StatText.Named(theItem.BonusEnhancementType, theItem.BonusEnhancementValue);
    }

    public void ItemSelected()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        selectAction?.Invoke(this);
    }

    public void ToggleSelectionDisplay()
    {
        selected = !selected;
        highlight.OrNull()?.Object.Active = selected;
        tick.Active = selected;
    }
}
