/*
 * Keeps a wanted stock for each ammunition kind and queues whatever is missing from it. A click on
 * a cell opens the quantity panel; confirming writes the number into the room's targets and sends
 * them, and the server's answer redraws the cells. Rearming takes another path: the shortfall is
 * priced, the player is asked, the cost is covered, and only then is the shortfall worked out once
 * more, queued and paid for. Both paths read the room from the panel again at each step, because
 * it may have changed or gone in between.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The stock that the player wants, and rearming up to it.</summary>
public sealed partial class AmmoCraftingMenuPanel
{
    /// <summary>
    /// Remembered from the click on a cell until the quantity is confirmed, as the quantity panel
    /// hands back only a number.
    /// </summary>
    private QVItem? selectedRearmQueueItem;

    public SceneObject ammoCraftingMenuTargetQueuePanel = null!;
    public AmmoCraftingTargetQueueItem[] ammoCraftingMenuTargetQueueItems = null!;
    public Button ammoCraftingMenuTargetQueueClearButton = null!, ammoCraftingMenuTargetQueueRearmButton = null!;

    public void UpdateTargetManufactureQueue()
    {
        if (Room is not { } room || validItems == null) return;
        var targets = room.TargetManufactureItemQueue;
        var buildable = validItems.FindAll(item => room.RoomDesign!.Builds(item.ItemDesign!));
        // Kinds with a target come first, in the order of the targets, then the rest of what the
        // room builds. Union drops repeats: with targets for C and A and buildable A, B, C, the
        // cells show C, A, B. A target for a kind that the room can't build finds no item and gets
        // no cell.
        var shown = targets.Where(static entry => entry.quantity > 0)
            .Select(entry => buildable.Find(item => item.ItemDesignId == entry.resourceId)).OfType<QVItem>()
            .Union(buildable).ToList();
        for (var i = 0; i < ammoCraftingMenuTargetQueueItems.Length; i++)
        {
            var cell = ammoCraftingMenuTargetQueueItems[i];
            // Spare cells are hidden, and kinds beyond the last cell aren't shown.
            cell.Object.Active = i < shown.Count;
            if (!cell.Object.Active) continue;
            // Declared inside the loop so that each click action keeps its own item.
            var item = shown[i];
            cell.icon.SetImageSprite(item.DisplayedImageSprite);
            cell.rim.Color = (item.ItemDesign?.Rarity ?? default).RarityColor();
            cell.quantityText.Text = string.Create(CultureInfo.InvariantCulture,
                $"x{room.GetTargetManufactureQueueItemCountById(item.ItemDesignId)}");
            cell.clickAction = () => ShowTargetRearmQueuePanel(item);
        }
        ammoCraftingMenuTargetQueueClearButton.Interactable = targets.Count > 0;
        // A target counts as unmet when stock and queue together fall short of it: 3 stored and 2
        // queued against a target of 6 is 5 < 6. A target whose kind isn't among the valid items
        // counts as unmet too.
        var isNeeded =
            targets.Exists(entry => validItems.Find(item => item.ItemDesignId == entry.resourceId) is not { } item
                || item.Quantity + room.GetManufactureQueueItemCountById(entry.resourceId) < entry.quantity);
        ammoCraftingMenuTargetQueueRearmButton.Interactable = MayBuild && isNeeded && space.Left > 0;
    }

    public void TargetQueueInfoClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        AlertController.ShowAlert("Rearm Target Queue".Translate(),
            "The Target Queue lists the maximum quantities of each available ammo type that will be rebuilt when Rearm is triggered.".Translate());
    }

    public void ShowTargetRearmQueuePanel(QVItem selectedItem)
    {
        if (Room is not { } room || selectedItem.ItemDesign is not { } design) return;
        selectedRearmQueueItem = selectedItem;
        // The present target already counts in the used target space, so the slider's maximum is
        // that target plus whatever still fits beside it. With 4 wanted and room for 3 more, the
        // slider goes up to 7.
        var target = room.GetTargetManufactureQueueItemCountById(design.ItemDesignId);
        quantityPanel.Ask(QuantityQueueMode.Rearm, "Select Quantity for Target Rearm Queue", selectedItem, target,
            target + AmmoTargets.Fitting(space.maxQueue - room.GetTotalTargetManufactureQueueSpaceUsed(), design));
    }

    public void ConfirmTargetRearmQuantity()
    {
        if (Room is not { } room || selectedRearmQueueItem is not { } item) return;
        var (targets, wanted) = (room.TargetManufactureItemQueue, quantityPanel.Chosen);
        // Every entry of this kind gets the new number, so duplicates can't disagree; a new entry
        // is added only when there was none.
        var own = targets.FindAll(entry => entry.resourceId == item.ItemDesignId);
        own.ForEach(entry => entry.quantity = wanted);
        if (own.Count == 0) targets.Add(new QVResourceGroup(CurrencyType.Item, wanted, item.ItemDesignId));
        // The edited list must be back in the room and verified before the target string is read
        // for the request.
        room.TargetManufactureItemQueue = targets;
        room.VerifyTargetManufactureQueue();
        RoomManager.Instance.SetTargetManufactureString(room.RoomId, room.TargetManufactureString,
            TargetManufactureQueueUpdated);
        quantityPanel.CloseQuantityPanel();
    }

    /// <summary>
    /// The answer may arrive after the panel was closed, hence the check before redrawing.
    /// </summary>
    public void TargetManufactureQueueUpdated(QVServerMessage? error)
    {
        if (error != null) AlertController.ShowRefusal(error);
        else if (this.IsAlive()) UpdateTargetManufactureQueue();
    }

    public void ClearTargetManufactureQueue()
    {
        if (Room is not { } room) return;
        SoundManager.Instance.PlaySound("Click.ogg");
        AlertController.ShowWaitPanel("Please wait...".Translate());
        // Unlike a confirmed quantity, clearing changes the room only once the server has agreed.
        // The callback keeps the room it was asked for, even if the panel has moved on to another.
        RoomManager.Instance.SetTargetManufactureString(room.RoomId, "", error =>
        {
            AlertController.HideWaitPanel();
            if (error == null) room.TargetManufactureString = "";
            TargetManufactureQueueUpdated(error);
        });
    }

    /// <summary>Asks whether to queue what is missing, as far as there is room.</summary>
    public void RearmRoom()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Only the price is used here; the queue is worked out again after the player agrees.
        if (Room is { } room && MayBuild) ConfirmRearmRoom(Missing(room).Costs);
    }

    /// <summary>
    /// The queue as it would be with everything that is missing, as far as there is room, and the price of what was
    /// added.
    /// </summary>
    private (List<QVResourceGroup> Queue, OrderedDictionary<CurrencyType, int> Costs) Missing(QVMainRoom room)
    {
        var queue = room.ManufactureItemQueue;
        var costs = new OrderedDictionary<CurrencyType, int>();
        // What was just queued may not be counted yet.
        var left = (space with { totalQueue = room.ManufactureSpaceUsed }).Left;
        // Targets are served in their order, so when space is short the earlier ones are filled
        // and the later ones wait.
        foreach (var target in room.TargetManufactureItemQueue)
        {
            if (left < 1) break;
            if (Designs.Find<ItemDesign>(target.resourceId) is not { } design) continue;
            var queued = queue.Find(entry => entry.resourceId == target.resourceId);
            // What is missing is the target less stock and queue, capped by what fits. With a
            // target of 10, 4 stored and 3 queued, 3 are missing; if only 2 fit, 2 are added. More
            // stock than wanted gives a negative number, which the next check skips.
            var added = Math.Min(target.quantity - (Ship?.GetItemByItemDesignId(target.resourceId)?.Quantity ?? 0)
                - (queued?.quantity ?? 0), AmmoTargets.Fitting(left, design));
            if (added < 1) continue;
            if (queued != null) queued.quantity += added;
            else queue.Add(new QVResourceGroup(CurrencyType.Item, added, target.resourceId));
            left -= added * design.ItemSpace;
            // Prices are summed per currency over all kinds, since two kinds may cost the same
            // one.
            foreach (var part in design.PriceToBuild(added))
                costs[part.resourceType] = costs.GetValueOrDefault(part.resourceType) + part.quantity;
        }
        return (queue, costs);
    }

    /// <summary>Units may be finished before the answer: what is missing is worked out again.</summary>
    public void ConfirmRearmRoom(OrderedDictionary<CurrencyType, int> costDictionary)
    {
        var price =
            QVResourceGroup.Listed(costDictionary.Select(static cost => new QVResourceGroup(cost.Key, cost.Value)));
        AlertController.ShowOptionPanel("Rearm".Translate(),
            price.Length == 0
                ? "Are you sure you want to rearm this room?".Translate()
                : "Are you sure you want to rearm this room for {0}?".Filled(price), () =>
                {
                    // The price in the question may be out of date by now, so the cost check gets
                    // a fresh one. QueueMissing is handed over to run after that check.
                    if (this.IsAlive() && Room is { } room)
                        CostCheck.Cover(Object,
                            Missing(room).Costs.Select(static cost => new QVResourceGroup(cost.Key, cost.Value)),
                            QueueMissing);
                });
    }

    private void QueueMissing()
    {
        if (Room is not { } room) return;
        // The clock starts only if nothing was queued; otherwise the unit in production would lose
        // its progress. This has to come before the new queue is assigned, after which the queue
        // would no longer look empty.
        if (string.IsNullOrWhiteSpace(room.ManufactureString)) room.ManufactureStartDate = SharedManager.CurrentTime();
        // Queue and costs come from the same call, so exactly what is added is paid for.
        var (queue, costs) = Missing(room);
        room.ManufactureItemQueue = queue;
        // A deposit below 0 takes the price without a refusal: the player was asked for it a moment ago.
        foreach (var (currency, amount) in costs) PaymentHelper.MakeADeposit(currency, -amount);
        SendAndShow();
    }
}
