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
        HighlightText(Object.GetAbove<MarketChatTab>()?.searchField.Text ?? "");
    }

    /// <summary>Shows where the name holds what was typed.</summary>
    private void HighlightText(string query)
    {
        var (name, at) = (Row.ItemDesignName, Row.ItemDesignName.IndexOf(query, StringComparison.CurrentCultureIgnoreCase));
        if (query.Length > 0 && at >= 0 && at + query.Length <= name.Length) nameText.Text = $"{name[..at]}<color=yellow>{name[at..(at + query.Length)]}</color>{name[(at + query.Length)..]}";
    }
}
