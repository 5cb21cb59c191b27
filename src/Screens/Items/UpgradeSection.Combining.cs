/*
 * Shows the current recipe, limits how many can be made by what is in stock, and sends the request
 * to combine. StartUpdateUpgradeItemPanel fetches the pictures first, then UpdateUpgradeItemPanel
 * builds the ingredient cells and the choice of gear. Both that method and the slider end in
 * ShowQuantities, which reads the cells, so they must exist before it runs. ItemsCombined handles
 * the answer, redraws the recipe and runs the one-time upgradeEndAction.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One recipe: what it takes, how often it can be made, and making it.</summary>
public sealed partial class UpgradeSection
{
    /// <summary>
    /// Upper end of the slider for a recipe without ingredients, where no stock sets a limit.
    /// </summary>
    private const int MaxWithoutIngredients = 999999;

    private readonly List<UpgradeIngredientItem> upgradeIngredientItemList = [];
    private int currentUpgradeQuantity = 1;

    public Label upgradeToTextObject = null!, upgradeAmountText = null!;
    public SceneObject upgradeMaterialsPanel = null!;
    public PieceChoice upgradeIngredientsPanel = null!;
    public Button upgradeCombineButton = null!;
    public Slider upgradeSlider = null!;
    public Template upgradeIngredientPrefab = null!;

    public void StartUpdateUpgradeItemPanel()
    {
        if (Target is not { } target) return;
        upgradeToTextObject.Text = "Upgrade To".Translate()
            + (validUpgrades.Count > 1
                ? string.Create(CultureInfo.InvariantCulture, $" ({CurrentUpgradeIndex + 1}/{validUpgrades.Count})")
                : "");
        var files = new HashSet<int>();
        AssetDownloadHelper.ExtractFileIds(files, target);
        // The recipe's content needs its pictures only when the design shows a reward.
        foreach (var entry in target.ShowReward ? target.Ingredients.Concat(target.Content) : target.Ingredients)
            AssetDownloadHelper.ExtractFileIds(files, entry);
        AlertController.StartAssetDownload(files, endAction: _ =>
        {
            // The section may have been destroyed while the files were loading.
            if (this.IsAlive()) UpdateUpgradeItemPanel();
        });
    }

    public void UpdateUpgradeItemPanel()
    {
        if (Target is not { } target) return;
        ShowArrows(validUpgrades.Count, previousUpgradeItemButton, nextUpgradeItemButton);
        upgradeMaterialsPanel.DestroyChildren();
        upgradeIngredientItemList.Clear();
        foreach (var ingredient in target.Ingredients)
        {
            var cell = upgradeIngredientPrefab.Make<UpgradeIngredientItem>(upgradeMaterialsPanel);
            cell.ingredient = ingredient;
            upgradeIngredientItemList.Add(cell);
        }
        // Drops the pieces chosen for the recipe shown before; otherwise they would still be part
        // of Ids.
        upgradeIngredientsPanel.Clear();
        // The last kind of gear decides whether its pieces are chosen one by one.
        var gear =
            target.Ingredients.FindLast(static ingredient => HasBonusStats(ingredient) && ingredient.Spendable > 0);
        // One spendable piece leaves nothing to choose, so this takes at least two. Without such
        // gear the comparison with null gives false.
        var choosing = gear?.Spendable > 1;
        if (choosing) upgradeIngredientsPanel.Offer(target);
        upgradeIngredientsPanel.Object.Active = choosing;
        ShowQuantities(choosing);

        var panel = Panel;
        panel.PopulateRewardsList(target, overrideWishlist: null);
        panel.UpdateSelectionPanel(target);
        panel.trainingResultsPanel.Object.Active = target.TrainingDesign != null;
        if (target.TrainingDesign is { } training)
            panel.trainingResultsPanel.ShowTrainingResultsPanel(training, charRef: null);
    }

    public void AddUpgradeAmount(int change) => upgradeSlider.Value += change;

    public void UpdateUpgradeAmount()
    {
        // The cast drops any fraction, so 2.9 makes 2.
        currentUpgradeQuantity = (int)upgradeSlider.Value;
        UpdateUpgradeQuantities();
    }

    /// <summary>
    /// Follows the slider. From here on pieces are chosen one by one if there are several of any kind of gear. A recipe
    /// that was just opened goes by its last kind.
    /// </summary>
    public void UpdateUpgradeQuantities() => ShowQuantities(upgradeIngredientItemList.Exists(static cell =>
        HasBonusStats(cell.ingredient!) && cell.ingredient!.Spendable > 1));

    public void CombineItems()
    {
        if (Target is not { } target) return;
        AlertController.ShowWaitPanel("Combining...".Translate());
        ItemManager.Instance.CombineItem(upgradeIngredientsPanel.Ids, target.ItemDesignId, currentUpgradeQuantity,
            ItemsCombined);
        SoundManager.Instance.PlaySound("weld.ogg");
    }

    internal static bool HasBonusStats(QVResourceGroup ingredient) =>
        Designs.Find<ItemDesign>(ingredient.resourceId)?.HasBonusStats == true;

    private int Needed(QVResourceGroup ingredient) => ingredient.quantity * currentUpgradeQuantity;

    /// <summary>
    /// Sets the slider's range, the amount text and the cells from the current quantity. It runs
    /// again on each change of quantity, so the limits follow the stock.
    /// </summary>
    private void ShowQuantities(bool choosing)
    {
        var ingredients = upgradeIngredientItemList.ConvertAll(static cell => cell.ingredient!);
        upgradeSlider.Min = 1;
        // The scarcest ingredient decides. With 10 in stock at 3 each and 5 at 2 each, the results
        // are 3 and 2, so the maximum is 2. An entry with quantity 0 counts as 0, which avoids a
        // division by zero. The maximum never drops below the minimum of 1, even if nothing can be
        // made; the button is what stops that.
        upgradeSlider.Max = Math.Max(1,
            ingredients.Select(static entry => entry.quantity == 0 ? 0 : entry.Spendable / entry.quantity)
                .DefaultIfEmpty(MaxWithoutIngredients).Min());
        upgradeAmountText.Text = string.Create(CultureInfo.InvariantCulture, $"x{currentUpgradeQuantity}");
        upgradeIngredientItemList.ForEach(cell => cell.Show(cell.ingredient!.Spendable, Needed(cell.ingredient!)));
        // When pieces are chosen, stock alone doesn't decide the button. ShowCounter raises
        // Changed, and PiecesChanged sets the button by whether the chosen numbers match.
        if (choosing) upgradeIngredientsPanel.ShowCounter(Target, currentUpgradeQuantity);
        else OfferToCombine(ingredients.TrueForAll(entry => entry.Spendable >= Needed(entry)));
    }

    private void PiecesChanged() => OfferToCombine(upgradeIngredientsPanel.IsComplete);

    /// <summary>
    /// Also turns the button off when there is no current recipe.
    /// </summary>
    private void OfferToCombine(bool hasAll) =>
        upgradeCombineButton.Interactable = hasAll && Target is { RequirementsMet: true };

    private void ItemsCombined(QVServerMessage? error, List<QVItem> combinedItems)
    {
        AlertController.HideWaitPanel();
        if (error != null)
        {
            // A failure ends here, so upgradeEndAction is not run and stays set.
            AlertController.ShowReloadAlert(error.Message);
            return;
        }
        foreach (var item in combinedItems.OfType<QVMainItem>()) Hud()?.RefreshEquipmentInInventory(item);
        // Equipment that comes back with a quantity below 1 was used up, and a crew member may
        // have worn it.
        if (combinedItems.Exists(static item => item is { Quantity: < 1, ItemDesign.ItemType: ItemType.Equipment }))
            DressCrew();
        Hud()?.UpdateResourcePanel();
        // The section may be gone by the time the answer comes. The inventory, crew and resources
        // above are updated regardless.
        if (this.IsAlive())
        {
            // Rebuilds the cells from the new stock and clears the chosen pieces, which may no
            // longer exist.
            UpdateUpgradeItemPanel();
            // The last item in the list is taken as the one that was made.
            if (combinedItems.LastOrDefault() is QVMainItem { ItemDesign: { } made } piece)
            {
                if (made.HasBonusStats) BPItemInfoPanel.Reveal(piece);
                Hud()?.CreateUINotificationForCombineItemSuccessfully(made, Panel.itemIcon.Object);
            }
        }
        var ended = upgradeEndAction;
        // Cleared before the call, so an action that sets a new one keeps it and the old one can't
        // run twice.
        upgradeEndAction = null;
        ended?.Invoke();
    }

    /// <summary>Crew that wore a piece which was used up is shown without it.</summary>
    private static void DressCrew()
    {
        foreach (var figure in IHomeScene.Current?.playerShipEntity.OrNull()?.characterEntities ?? [])
            figure.ShowGears();
    }
}
