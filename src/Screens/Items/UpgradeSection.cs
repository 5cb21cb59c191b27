/*
 * Finds the designs that take the selected item as an ingredient and lets the player pick one.
 * ShowUpgradePanel builds the list and opens either the selection panel or, with fewer than two
 * recipes, the recipe itself. The list and CurrentUpgradeIndex together give Target, which the
 * recipe display and the combining request work on. The way back leads from the recipe to the
 * selection, if there is one, and then to the item.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What can be made of the item: the choice among several recipes.</summary>
public sealed partial class UpgradeSection : ItemPart
{
    /// <summary>
    /// The second colour is red moved 35% of the way to black.
    /// </summary>
    private static readonly Color CanMake = Color.White, CannotMake = Color.Lerp(Markup.Red, Color.Black, 0.35f);

    private List<ItemDesign> validUpgrades = [];

    public SceneObject recipePanel = null!, upgradeSelectionPanel = null!, upgradeSelectionContainer = null!;
    public Template upgradeSelectionPrefab = null!;
    public Button upgradeBackButton = null!, previousUpgradeItemButton = null!, nextUpgradeItemButton = null!;

    /// <summary>Runs once, after items were combined.</summary>
    [PerSession] public static partial Action? upgradeEndAction { get; set; }

    /// <summary>
    /// The setter passes the list's count to Around, so the list must be filled first.
    /// </summary>
    [NotCopied] public int CurrentUpgradeIndex { get; set => field = Around(value, validUpgrades.Count, field); }

    /// <summary>
    /// Null when the list is empty, which the recipe methods check before they do anything.
    /// </summary>
    private ItemDesign? Target => validUpgrades.ElementAtOrDefault(CurrentUpgradeIndex);

    public void ShowUpgradePanel()
    {
        if (selectedItem is not { } item) return;
        validUpgrades = ItemManager.GetItemDesignsList()
            .FindAll(design => design.Ingredients.Exists(ingredient => ingredient.resourceId == item.ItemDesignId));
        CurrentUpgradeIndex = 0;
        // A newly opened item starts at one; the slider is set to match.
        currentUpgradeQuantity = 1;
        upgradeSlider.SetSilently(1);
        if (validUpgrades.Count > 1) ShowUpgradeSelectionPanel();
        else OpenRecipe();
    }

    public void ShowUpgradeSelectionPanel()
    {
        Panel.buttonsPanel.Active = false;
        Panel.selectionPanel.Active = false;
        RefreshUpgradeSelectionPanel();
        upgradeSelectionPanel.Active = true;
        Object.Active = true;
    }

    /// <summary>What can be made now comes first.</summary>
    public void RefreshUpgradeSelectionPanel()
    {
        if (selectedItem?.ItemDesign is { } own) Panel.ShowTitle(own);
        upgradeSelectionContainer.DestroyChildren();
        // True sorts before false, and the sort is stable: of four recipes where only the second
        // and fourth can be made, the order becomes second, fourth, first, third. A recipe can
        // change its place here, so an index from before the sort may mean another one. The cells
        // are therefore made afterwards.
        validUpgrades = [.. validUpgrades.OrderByDescending(static design => design.HasAllIngredientsForUpgrade)];
        for (var i = 0; i < validUpgrades.Count; i++)
        {
            // The loop variable is shared by all its closures, so without this copy each cell
            // would pass the final count instead of its own index.
            var (index, design) = (i, validUpgrades[i]);
            var cell = upgradeSelectionPrefab.Make<ItemOptionsTargetItem>(upgradeSelectionContainer);
            cell.Object.Name = design.ItemDesignName;
            cell.SetImage(design.ImageSprite);
            cell.nameText.OrNull()?.Text = design.ItemDesignName;
            cell.icon.Color = design.HasAllIngredientsForUpgrade ? CanMake : CannotMake;
            cell.SetAction(() => UpgradeSelectionSet(index));
        }
    }

    public void UpgradeSelectionSet(int index)
    {
        CurrentUpgradeIndex = index;
        upgradeSelectionPanel.Active = false;
        OpenRecipe();
    }

    public void CloseUpgradeSelectionPanel()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        upgradeSelectionPanel.Active = false;
        ReturnToItem();
    }

    public void ReturnToUpgradeSelectionPanel()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        var panel = Panel;
        // Hides the recipe's parts one by one, since they lie in both this section and the main
        // panel. OpenRecipe shows the ones it needs again.
        upgradeIngredientsPanel.Object.Active = false;
        recipePanel.Active = false;
        panel.requirementsContainer.Active = false;
        panel.rewardPanel.Active = false;
        panel.itemIconPanel.Object.Active = false;
        upgradeBackButton.Object.Active = false;
        upgradeToTextObject.Object.Active = false;
        // With fewer than two recipes no selection was offered, so the way back leads straight to
        // the item.
        if (validUpgrades.Count < 2)
        {
            ReturnToItem();
            return;
        }
        panel.trainingResultsPanel.Object.Active = false;
        panel.selectionPanel.Active = false;
        upgradeSelectionPanel.Active = true;
        // Stock may have changed through combining, so the order and colours are worked out again.
        RefreshUpgradeSelectionPanel();
    }

    public void SwitchUpgadeItem(int step)
    {
        if (step == 0) return;
        CurrentUpgradeIndex += step;
        StartUpdateUpgradeItemPanel();
    }

    private void OpenRecipe()
    {
        Panel.OpenSection(Object);
        recipePanel.Active = true;
        upgradeBackButton.Object.Active = true;
        upgradeToTextObject.Object.Active = true;
        StartUpdateUpgradeItemPanel();
    }

    /// <summary>Shows the item again, or closes the panel if all of it has been spent in the meantime.</summary>
    private void ReturnToItem()
    {
        Object.Active = false;
        // The pattern also fails when no item is selected, so that closes the panel too.
        if (selectedItem is not { Quantity: > 0 })
        {
            Panel.HandleClose();
            return;
        }
        Panel.UpdateMainPanel(overrideWishlist: null);
        Panel.ShowButtons();
    }
}
