/*
 * Shows one item found by the market's search, in the colour of its rarity. The part of its name
 * that matches the text in the tab's search field is marked.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>An item that was found by its name.</summary>
public sealed class MarketItemDesignSearchCell : EnhancedScrollCellController<ItemDesign>
{
    public Slot slot = null!;
    public Label nameText = null!;

    public void InfoButtonPressed() =>
        SharedManager.ShowItemInfoPanel(Row, buttonAction: null, actionButtonText: "");

    protected override void UpdateUI()
    {
        slot.Show(Row.ImageSprite, Row.Rarity.RarityColor());
        nameText.Text = Row.ItemDesignName;
        nameText.Color = Row.Rarity.RarityColor();
        // Runs after the plain name is set, since it replaces the text only where there is a
        // match.
        HighlightText(Object.GetAbove<MarketChatTab>()?.searchField.Text ?? "");
    }

    /// <summary>Shows where the name holds what was typed.</summary>
    private void HighlightText(string query)
    {
        var name = Row.ItemDesignName;
        // The length comes from the match and not from the query. For "Iron Wall" and "Wal" the
        // match is at 5 with length 3, giving "Iron ", "Wal" and "l". An empty match leaves the
        // name as it is.
        if (name.Find(query, out var length) is >= 0 and var at && length > 0)
            nameText.Text = $"{name[..at]}<color=yellow>{name[at..(at + length)]}</color>{name[(at + length)..]}";
    }
}
