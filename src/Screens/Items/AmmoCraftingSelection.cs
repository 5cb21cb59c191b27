/*
 * Shows one buildable kind with its price, space and stock, and passes the player's input on to
 * the crafting menu. The menu creates the rows and sets index and ammoCraftingMenu; Show then
 * fills in the content. The row decides nothing itself: every action goes back to the menu with
 * the row's index, and does nothing once the menu is gone.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One kind of ammunition that the room can build. A tap builds one, holding asks how many.</summary>
public sealed class AmmoCraftingSelection : Component
{
    private HoldWatch hold = null!;

    /// <summary>
    /// Tells the menu which kind is meant, so it has to match the row's place in the menu's list.
    /// </summary>
    [NotCopied] public int index { get; set; }
    [NotCopied] public AmmoCraftingMenuPanel? ammoCraftingMenu { get; set; }

    public Button buildButton = null!, infoButton = null!, deleteButton = null!;
    public Label nameText = null!, costText = null!, spaceText = null!, storedText = null!;
    public Image itemIcon = null!, costIcon = null!, rim = null!;

    public void OnPointerDownCraftAmmo() => ammoCraftingMenu.OrNull()?.OnPointerDownCraftItem(index);
    public void OnPointerUpCraftAmmo() => ammoCraftingMenu.OrNull()?.OnPointerUpCraftItem(index);
    public void BuildAmmo() => ammoCraftingMenu.OrNull()?.CraftItem(index, quantity: 1);
    public void ViewAmmoInfo() => ammoCraftingMenu.OrNull()?.ShowAmmoCraftingSelectionInfoPanel(index);
    public void DeleteStoredAmmo() => ammoCraftingMenu.OrNull()?.DeleteItem(index);

    public void Show(QVItem item, ItemDesign design)
    {
        var (icon, cost) = AmmoCost.Of(design);
        costIcon.SetImageSprite(icon);
        costText.Text = cost.ToString(CultureInfo.InvariantCulture);
        spaceText.Text = design.ItemSpace.ToString(CultureInfo.InvariantCulture);
        storedText.Text = item.Quantity.ToString(CultureInfo.InvariantCulture);
        nameText.Text = design.ItemDesignName;
        itemIcon.SetImageSprite(item.DisplayedImageSprite);
        rim.Color = design.Rarity.RarityColor();
        // Discarding needs both something in stock and the player's permission for it.
        deleteButton.Interactable = item.Quantity > 0 && UserManager.MayAct(static may => may.canDiscardAmmo);
    }

    protected override void OnCreated() =>
        hold = new HoldWatch(buildButton, OnPointerDownCraftAmmo, OnPointerUpCraftAmmo);
    /// <summary>
    /// The hold is noticed by polling, so it has to be looked at in each frame.
    /// </summary>
    protected override void OnFrame() => hold.Look();
}
