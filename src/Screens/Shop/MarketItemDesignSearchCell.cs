using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>An item that was found by its name.</summary>
public sealed class MarketItemDesignSearchCell : EnhancedScrollCellController<ItemDesign>
{
    public Slot slot = null!;
    public Label nameText = null!;

    public void InfoButtonPressed() => SharedManager.ShowItemInfoPanel(Row, null, "");

    protected override void UpdateUI()
    {
        slot.Show(Row.ImageSprite, Row.Rarity.RarityColor());
        (nameText.Text, nameText.Color) = (Row.ItemDesignName, Row.Rarity.RarityColor());
    }
}
