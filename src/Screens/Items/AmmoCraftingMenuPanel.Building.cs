/*
 * Takes orders from a pressed row through to the server. Holding a row opens the quantity panel,
 * whose confirm button leads to CraftItem; that checks the space and the price, and
 * AddItemToCraftingQueue then changes the room's queue and its targets. SendAndShow sends the
 * result and redraws the menu. Rows are known by their index in validItems, and the pointer flags
 * are shared with cancelling, so that only one control works at a time.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Orders for new items. What is ordered is shown and paid for at once, before the server answers.</summary>
public sealed partial class AmmoCraftingMenuPanel
{
    /// <summary>
    /// Also the wait before a held slot starts to cancel, and the first pause between two cancelled
    /// units.
    /// </summary>
    private const double HoldTime = 0.3;

    /// <summary>
    /// Kept while the quantity panel is open, since its confirm button passes no index.
    /// </summary>
    private int selectedItemIndex;

    /// <summary>One of the panel's controls is held, or may yet count as held: the others do nothing.</summary>
    private bool craftingPointerDisable;
    private bool craftingPointerDown;

    public AmmoQuantityPanel quantityPanel = null!;

    public void OnPointerDownCraftItem(int index)
    {
        if (craftingPointerDisable || !MayBuild) return;
        SoundManager.Instance.PlaySound("Click.ogg");
        craftingPointerDisable = true;
        craftingPointerDown = true;
        Run(HoldToChoose(index));
    }

    /// <param name="index">Unused, since only one can be held at a time.</param>
    public void OnPointerUpCraftItem(int index) => craftingPointerDown = false;

    public void CraftItem(int index, int quantity)
    {
        if (validItems?.ElementAtOrDefault(index) is not { ItemDesign: { } design } item)
        {
            Log.Error("Invalid index count!");
            return;
        }
        // Ends without a message when the order is empty or no longer fits.
        if (quantity < 1 || !space.Fits(design, quantity)) return;
        var price = design.PriceToBuild(quantity);
        // Payment and queueing wait in this callback, so nothing is queued before the cost check
        // lets it run.
        CostCheck.Cover(Object, price, () =>
        {
            price.ForEach(static part => PaymentHelper.Instance.MakeAPayment(part, afterAction: null));
            AddItemToCraftingQueue(item, quantity);
        });
    }

    /// <summary>Queues units that have been paid for.</summary>
    public void AddItemToCraftingQueue(QVItem item, int quantity)
    {
        if (Room is not { RoomDesign: { } room } held || item.ItemDesign is not { } design) return;
        var targets = held.TargetManufactureItemQueue;
        var allFit =
            AmmoTargets.Raise(targets, design, quantity, CountOf(design.ItemDesignId), room.ManufactureCapacity);
        if (!allFit && ammoCraftingMenuTargetQueuePanel.Active)
            AlertController.ShowAlert("Error".Translate(),
                "Some ammo have been removed from your target queue due to invalid amounts.".Translate(),
                isError: true);
        var queue = held.ManufactureItemQueue;
        // Only an empty queue gets a new start date. Otherwise the unit being built would lose the
        // time already spent on it.
        if (queue.Count == 0) held.ManufactureStartDate = SharedManager.CurrentTime();
        // One entry for each kind: 3 more of a kind with 2 queued make a single entry of 5, at its
        // old place.
        if (queue.Find(entry => entry.resourceId == design.ItemDesignId) is { } same) same.quantity += quantity;
        else queue.Add(new QVResourceGroup(CurrencyType.Item, quantity, design.ItemDesignId));
        held.ManufactureItemQueue = queue;
        held.TargetManufactureItemQueue = targets;
        SendAndShow();
    }

    public void ShowCraftingQuantityPanel(int index)
    {
        if (validItems?.ElementAtOrDefault(index) is not { ItemDesign: { } design } item) return;
        SoundManager.Instance.PlaySound("Click.ogg");
        selectedItemIndex = index;
        quantityPanel.Ask(QuantityQueueMode.Crafting, "Select Quantity to Build", item, start: 0,
            AmmoTargets.Fitting(space.Left, design));
    }

    public void QuantityConfirmButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // The same panel asks for rearm targets and for units to build; its mode tells which
        // answer this is.
        if (quantityPanel.currentQueueMode == QuantityQueueMode.Rearm) ConfirmTargetRearmQuantity();
        else ConfirmCraftingQuantity();
    }

    public void ConfirmCraftingQuantity()
    {
        CraftItem(selectedItemIndex, quantityPanel.Chosen);
        quantityPanel.CloseQuantityPanel();
    }

    /// <summary>The number of items of a kind, in stock and in the queues of all such rooms.</summary>
    private int CountOf(int itemDesignId) => Ship is { } ship && Room?.RoomDesign is { } design
        ? (ship.GetItemByItemDesignId(itemDesignId)?.Quantity ?? 0) + ship.GetTotalManufactureQueueCountForItem(
                itemDesignId, design.ItemRank, design.RoomType, design.ManufactureType)
        : 0;

    private void SendAndShow()
    {
        // The queue is sent before the menu and the resource display are drawn again.
        UpdateMissileQueueToServer();
        UpdateAmmoCraftingMenu();
        Hud()?.UpdateResourcePanel();
    }

    /// <summary>
    /// Letting go after 0.2 seconds opens nothing, yet the other controls stay locked for the full
    /// 0.3. The lock ends here, not when the pointer is lifted.
    /// </summary>
    private IEnumerator<Wait> HoldToChoose(int index)
    {
        yield return Wait.Seconds(HoldTime);
        if (craftingPointerDown) ShowCraftingQuantityPanel(index);
        craftingPointerDisable = false;
    }
}
