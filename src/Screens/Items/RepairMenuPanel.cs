/*
 * Turns part or all of a stack of spent items back into their parent design, in an amount set by a
 * slider. Open stores the stack for the session and asks the main scene for the menu. ShowMenu
 * then reads the stack, its price and the parent item already owned, and UpdateAmount works out
 * the texts. ConfirmRepair passes a priced repair through the cost check first, and Repair sends
 * the request that ItemRepairComplete answers.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Repairs spent items.</summary>
public sealed partial class RepairMenuPanel : MenuPanel
{
    private int repairAmount;
    private QVItem? repairedQvItem;

    /// <summary>The price of one piece; null when it is free.</summary>
    private QVResourceGroup? repairCost;

    public Label descriptionText = null!, sourceAmountText = null!, targetAmountText = null!, totalCostText = null!;
    public Slider repairSlider = null!;
    public Image sourceItemIcon = null!, targetItemIcon = null!, totalCostIcon = null!;
    public Button confirmButton = null!;

    [PerSession] public static partial QVItem? SelectedExpendedQvItem { get; set; }

    public static void Open(QVItem spent)
    {
        // Must be set before the menu is shown: ShowMenu returns at once when there is no stack or
        // it has no design.
        SelectedExpendedQvItem = spent;
        MainSceneUIManager.Instance.OrNull()?.ShowRepairMenu();
    }

    public override void ShowMenu()
    {
        if (SelectedExpendedQvItem is not { ItemDesign: { } design } spent) return;
        base.ShowMenu();
        repairedQvItem = CurrentPlayer.Instance.Ship?.GetItemByItemDesignId(design.ParentItemDesignId);
        repairCost = design.ManufactureCost;
        descriptionText.Text = repairCost == null
            ? "Restores item at no cost.".Translate()
            : "Restores item for {0} {1} each.".Filled($"<color=yellow>{repairCost.Written}</color>",
                repairCost.GetRewardName());
        sourceItemIcon.SetImageSprite(design.ImageSprite);
        targetItemIcon.SetImageSprite(design.ParentDesign?.ImageSprite);
        repairSlider.Max = spent.Quantity;
        // Called directly, so the texts are filled before the player moves the slider.
        UpdateAmount();
    }

    public void UpdateAmount()
    {
        if (SelectedExpendedQvItem is not { } spent) return;
        repairAmount = (int)repairSlider.Value;
        // Null means that none is owned and counts as 0. With 3 whole, 5 spent and 2 chosen, the
        // source reads 3/5 and the target 5/8.
        var whole = repairedQvItem?.Quantity ?? 0;
        sourceAmountText.Text =
            string.Create(CultureInfo.InvariantCulture, $"{spent.Quantity - repairAmount}/{spent.Quantity}");
        targetAmountText.Text =
            string.Create(CultureInfo.InvariantCulture, $"{whole + repairAmount}/{whole + spent.Quantity}");
        totalCostIcon.Object.Active = repairCost != null;
        totalCostIcon.SetImageSprite(repairCost?.GetSpriteForReward());
        totalCostText.Text = repairCost == null
            ? "FREE".Translate()
            : (repairCost.quantity * repairAmount).ToString(CultureInfo.InvariantCulture);
        confirmButton.Interactable = repairAmount > 0;
    }

    public void AddAmount(int change) => repairSlider.Value += change;

    public void ConfirmRepair()
    {
        if (SelectedExpendedQvItem is not { } spent) return;
        if (repairCost == null) Repair(spent);
        else CostCheck.Cover(Object,
            [new QVResourceGroup(repairCost) { quantity = repairCost.quantity * repairAmount }], () => Repair(spent));
    }

    public void ItemRepairComplete(QVServerMessage? error)
    {
        AlertController.HideWaitPanel();
        // After a refusal the menu stays open, with the chosen amount kept.
        if (error != null) AlertController.ShowRefusal(error);
        else MenuPanelController.CloseAllMenuPanels();
    }

    private void Repair(QVItem spent)
    {
        AlertController.ShowWaitPanel("Please wait...".Translate());
        ItemManager.Instance.RepairItem(roomId: 0, spent.ItemId, repairAmount, ItemRepairComplete);
    }
}
