/*
 * Finds the designs that need the selected item as an ingredient and leads to the recipe of one of
 * them. ShowUpgradePanel collects them: several open a list to choose from, while one or none goes
 * straight to OpenRecipe. validUpgrades and CurrentUpgradeIndex together give the Target, so an
 * index holds only for the present order of the list. The way back ends at the list if it has two
 * or more entries, otherwise at the item's own buttons.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What can be made of the item: the choice among several recipes.</summary>
public sealed partial class ItemOptionsMenuPanel
{
    private static readonly Color CanMake = Color.White, CanNotMake = Color.Lerp(Markup.Red, Color.Black, 0.35f);

    private List<ItemDesign> validUpgrades = [];

    public SceneObject upgradePanel = null!, upgradeSelectionPanel = null!, upgradeSelectionContainer = null!;
    public Template upgradeSelectionPrefab = null!;
    public Button upgradeBackButton = null!, previousUpgradeItemButton = null!, nextUpgradeItemButton = null!;

    /// <summary>Runs once, after items were combined.</summary>
    [PerSession] public static partial Action? upgradeEndAction { get; set; }

    [NotCopied] public int CurrentUpgradeIndex { get; set => field = Around(value, validUpgrades.Count, field); }

    /// <summary>
    /// Null if nothing can be made of the item, as an empty list has no element at any index.
    /// </summary>
    private ItemDesign? Target => validUpgrades.ElementAtOrDefault(CurrentUpgradeIndex);

    public void UpgradeButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        ShowUpgradePanel();
    }

    public void ShowUpgradePanel()
    {
        if (selectedItem is not { } item) return;
        // A design counts even if its other ingredients are missing. The list must be replaced
        // before the index is reset, because the setter reads its length.
        validUpgrades = ItemManager.GetItemDesignsList()
            .FindAll(design => design.Ingredients.Exists(ingredient => ingredient.resourceId == item.ItemDesignId));
        CurrentUpgradeIndex = 0;
        currentUpgradeQuantity = 1;
        upgradeSlider.SetSilently(1);
        if (validUpgrades.Count > 1) ShowUpgradeSelectionPanel();
        else OpenRecipe();
    }

    public void ShowUpgradeSelectionPanel()
    {
        selectionPanel.Active = buttonsPanel.Active = false;
        RefreshUpgradeSelectionPanel();
        upgradeSelectionPanel.Active = true;
    }

    /// <summary>What can be made now comes first.</summary>
    public void RefreshUpgradeSelectionPanel()
    {
        if (selectedItem?.ItemDesign is { } own) ShowTitle(own);
        upgradeSelectionContainer.DestroyChildren();
        // True sorts before false in descending order, and equals keep their order. If only B and
        // D of A, B, C, D can be made, the result is B, D, A, C. This changes the indexes, so it
        // must precede the loop that hands them to the cells.
        validUpgrades = [.. validUpgrades.OrderByDescending(static design => design.HasAllIngredientsForUpgrade)];
        for (var i = 0; i < validUpgrades.Count; i++)
        {
            // Each cell needs its own copy of the index. The loop variable is shared, so a click
            // on any cell would otherwise see its final value, one past the end.
            var (index, design) = (i, validUpgrades[i]);
            var cell = upgradeSelectionPrefab.Make<ItemOptionsTargetItem>(upgradeSelectionContainer);
            cell.Object.Name = design.ItemDesignName;
            cell.SetImage(design.ImageSprite);
            cell.nameText.OrNone()?.Text = design.ItemDesignName;
            cell.icon.Color = design.HasAllIngredientsForUpgrade ? CanMake : CanNotMake;
            cell.SetAction(() => UpgradeSelectionSet(index));
        }
    }

    public void UpgradeSelectionSet(int index)
    {
        // Set before the recipe opens, because Target depends on it.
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
        // Clears away what the recipe has shown. UpdateMainPanel turns on again whatever the item
        // itself needs.
        upgradePanel.Active = itemIconPanel.Object.Active =
            rewardPanel.Active = upgradeIngredientsPanel.Active = requirementsContainer.Active = false;
        upgradeToTextObject.Object.Active = upgradeBackButton.Object.Active = false;
        if (validUpgrades.Count < 2)
        {
            ReturnToItem();
            return;
        }
        selectionPanel.Active = trainingResultsPanel.Object.Active = false;
        upgradeSelectionPanel.Active = true;
        // Combining may have spent ingredients, which changes the order and the colours.
        RefreshUpgradeSelectionPanel();
    }

    public void SwitchUpgadeItem(int mod)
    {
        if (mod == 0) return;
        CurrentUpgradeIndex += mod;
        StartUpdateUpgradeItemPanel();
    }

    private void OpenRecipe()
    {
        OpenSection(upgradePanel);
        upgradeToTextObject.Object.Active = upgradeBackButton.Object.Active = true;
        StartUpdateUpgradeItemPanel();
    }

    /// <summary>All of it may have been spent meanwhile.</summary>
    private void ReturnToItem()
    {
        // No selected item and a quantity of 0 both close the panel. Otherwise the item's own
        // details are drawn again before its buttons return.
        if (selectedItem is not { Quantity: > 0 })
        {
            HandleClose();
            return;
        }
        UpdateMainPanel(null);
        ShowButtons();
    }
}
