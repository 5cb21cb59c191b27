/*
 * Keeps the lists and limits of the menu in step with the room. UpdateAmmoCraftingMenu does a full
 * redraw: it fetches and sorts validItems, then counts stock and space, then fills the queue,
 * targets and limit texts. Refresh repeats all but the fetching while the panel is open. The row
 * index in validItems is what the buttons pass back, and the space worked out by UpdateAmmoCounts
 * is what orders are checked against, so both must be set before a player can order.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What the room can build, what it is building, and how much room there is.</summary>
public sealed partial class AmmoCraftingMenuPanel
{
    private const double RefreshTime = 0.5;
    private const float RetryTime = 0.1f;

    /// <summary>
    /// The items that such rooms build, some only for higher levels; null while the server is repairing them.
    /// </summary>
    private List<QVItem>? validItems;
    /// <summary>
    /// Set by UpdateAmmoCounts, and only as fresh as its last run.
    /// </summary>
    private AmmoSpace space;

    public AmmoCraftingQueue[] ammoCraftingMenuBuildItems = null!;
    public Button ammoCraftingMenuRushButton = null!;
    public Image ammoCraftingMenuRushCostIcon = null!;
    public Label ammoCraftingMenuRushCostText = null!, ammoCraftingMenuRushTimeText = null!;
    public Label ammoCraftingMenuQueueLimitText = null!, ammoCraftingMenuStorageLimitText = null!;
    public Bar? storageBar;

    public void UpdateAmmoCraftingMenu()
    {
        // Other panels and delayed tasks call this too, perhaps after this panel has closed.
        if (!this.IsAlive() || Room is not { RoomDesign: { } design } room) return;
        validItems = room.ValidManufactureItems;
        // Retry waits a tenth of a second and calls this method again, until the list is there.
        if (validItems == null)
        {
            // The task ends with the panel, so it doesn't ask for ever.
            Run(Retry());
            return;
        }
        // Sorting by root design keeps each kind in the same row from one fetch to the next, as
        // long as the kinds stay the same.
        validItems.Sort(static (one, other) =>
            one.ItemDesign!.RootItemDesignId.CompareTo(other.ItemDesign!.RootItemDesignId));
        titleText.Text = design.RoomShortName;
        // Has to come before the limit texts, which print the space it works out.
        UpdateAmmoCounts();
        ShowQueue(room);
        UpdateTargetManufactureQueue();
        UpdateStorageLimitText();
    }

    public void UpdateAmmoCounts()
    {
        if (Ship is not { } ship || Room is not { RoomDesign: { } design } current || validItems == null) return;
        var maxStorage = 0;
        // Storage is shared by rooms of the same rank and manufacture type: two with a capacity of
        // 20 give 40. Rooms in the inventory or under construction don't count.
        foreach (var room in ship.QVMainRooms.Where(room =>
            room.RoomStatus is not (RoomStatus.Inventory or RoomStatus.Building)
                && room.RoomDesign is { } other && other.ItemRank == design.ItemRank
                && other.ManufactureType == design.ManufactureType))
        {
            maxStorage += room.RoomDesign!.Capacity;
            room.UpdateManufactureQueue();
        }
        // Queued units already take up storage, so they are counted before the stock is added.
        var totalStorageUsed = ship.GetTotalItemsQueuedStorageUsedByRoomDesign(design);
        for (var i = 0; i < ammoCraftingMenuSelections.Count; i++)
        {
            var item = validItems.ElementAtOrDefault(i);
            var row = ammoCraftingMenuSelections[i];
            // An item this room can't build has its row hidden, but its stock still counts below.
            row.Object.Active = item?.ItemDesign is { } kind && design.Builds(kind);
            if (row.Object.Active) row.Show(item!, item!.ItemDesign!);
            if (item != null) totalStorageUsed += item.ItemDesign!.ItemSpace * item.Quantity;
        }
        // The buttons need a loop of their own after this: whether a unit fits depends on the
        // total over all items.
        space = new AmmoSpace(current.ManufactureSpaceUsed, design.ManufactureCapacity, totalStorageUsed, maxStorage);
        foreach (var (row, item) in ammoCraftingMenuSelections.Zip(validItems))
            row.buildButton.Interactable =
                MayBuild && item.ItemDesign!.RequirementsMet && space.Fits(item.ItemDesign, quantity: 1);
    }

    public void UpdateStorageLimitText()
    {
        ammoCraftingMenuQueueLimitText.Text = "Queue limit: {0}/{1}".Filled(space.totalQueue, space.maxQueue);
        ammoCraftingMenuStorageLimitText.Text =
            "Storage limit: {0}/{1}".Filled(space.totalStorageUsed, space.maxStorage);
        // Without the cast, whole numbers would be divided, and 30 of 40 would give 0 instead of
        // 0.75.
        storageBar.OrNull()?.Value = space.totalStorageUsed / (float)space.maxStorage;
    }

    public void UpdateAmmoRushCostUI(int rushCost) => ammoCraftingMenuRushCostText.Text = rushCost < 1
        ? "Free".Translate()
        : rushCost.ToString(CultureInfo.InvariantCulture);

    private void ShowQueue(QVMainRoom room)
    {
        // Used-up entries are left out here, so the number of slots shown follows the entries that
        // still have units.
        var entries = room.ManufactureItemQueue.FindAll(static entry => entry.quantity > 0);
        for (var i = 0; i < ammoCraftingMenuBuildItems.Length; i++)
        {
            var slot = ammoCraftingMenuBuildItems[i];
            slot.Object.Active = i < entries.Count;
            if (!slot.Object.Active) continue;
            slot.QVRoom = room;
            // A slot that finishes redraws the whole menu, because stock, space and queue change
            // together.
            slot.finishAction = UpdateAmmoCraftingMenu;
            slot.menu = this;
            slot.UpdateBar();
            slot.UpdateUI();
            slot.button.Interactable = MayBuild;
        }
        ShowRush(room);
    }

    private void ShowRush(QVMainRoom room)
    {
        // An empty queue string means no time left, which hides the button and clears the time
        // text.
        var time = room.ManufactureString.Length > 0 ? RoomPrices.SecondsToBuild(room, SharedManager.CurrentTime()) : 0;
        ammoCraftingMenuRushButton.Object.Active = time > 0;
        ammoCraftingMenuRushCostIcon.SetImageSprite(
            SpriteDesign.ByKey(UserManager.stationLogin ? "iconCash2" : "iconCash"));
        UpdateAmmoRushCostUI(SharedManager.RushPrice(time, Haste.Ammunition));
        // The cast drops fractions: 59.9 seconds are shown as 59.
        ammoCraftingMenuRushTimeText.Text =
            time > 0 ? SharedManager.ConvertTimeToString((int)time, TimeFormat.NoSuffix, showSeconds: true) : "";
    }

    private IEnumerator<Wait> Retry()
    {
        yield return Wait.Seconds(RetryTime);
        UpdateAmmoCraftingMenu();
    }

    /// <summary>
    /// Waits first, since a full update has its own drawing. While validItems is null it skips its
    /// turn and leaves the asking to Retry.
    /// </summary>
    private IEnumerator<Wait> Refresh()
    {
        while (true)
        {
            yield return Wait.Seconds(RefreshTime);
            if (validItems == null || Room is not { } room) continue;
            UpdateAmmoCounts();
            // The room may have finished a unit since the last look.
            ShowQueue(room);
            UpdateTargetManufactureQueue();
            UpdateStorageLimitText();
        }
    }
}
