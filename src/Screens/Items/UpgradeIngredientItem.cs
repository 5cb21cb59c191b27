/*
 * Draws one ingredient cell of a recipe: whoever makes the cell sets the ingredient, then calls
 * Show or, as PieceChoice does, fills the icon and text itself.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One ingredient of a recipe, with how many there are and how many it takes.</summary>
public sealed class UpgradeIngredientItem : Component
{
    [NotCopied] public QVResourceGroup? ingredient { get; set; }

    public Image icon = null!;
    public Label amountText = null!;

    public void Show(int owned, int needed)
    {
        icon.SetImageSprite(ingredient?.GetSpriteForReward());
        amountText.Text = string.Create(CultureInfo.InvariantCulture, $"{owned}/{needed}");
        // Just enough is enough: 4/4 is white, 3/4 is red.
        amountText.Color = owned >= needed ? Color.White : Markup.Red;
    }

    public void ShowItemInfo()
    {
        if (Designs.Find<ItemDesign>(ingredient?.resourceId) is { } design)
            SharedManager.ShowItemInfoPanel(design, buttonAction: null, actionButtonText: "");
    }
}
