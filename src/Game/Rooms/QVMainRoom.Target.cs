namespace Quorvane.Game;

/// <summary>The stock towards which an ammunition room rearms.</summary>
public partial class QVMainRoom
{
    public const int MaxKindsOfItems = 6;

    private bool targetIsVerified, isFixing, wasFixed;

    /// <summary>When first read, it is brought up to date, and the server is told of what has changed.</summary>
    [NotXml]
    public List<QVResourceGroup> TargetManufactureItemQueue
    {
        get
        {
            if (!targetIsVerified)
            {
                targetIsVerified = true;
                if (VerifyTargetManufactureQueue())
                {
                    QVSDebug.LogWarning("Error: Invalid TargetManufactureQueue!");
                    RoomManager.Instance.SetTargetManufactureString(RoomId, TargetManufactureString);
                }
            }
            return ReadQueue(TargetManufactureString);
        }
        set => TargetManufactureString = QueueText(value.Where(static entry => entry.quantity > 0));
    }

    public int GetTargetManufactureQueueItemCountById(int itemId) => CountIn(TargetManufactureItemQueue, itemId);
    public int GetTotalTargetManufactureQueueSpaceUsed() => SpaceOf(TargetManufactureItemQueue);

    /// <summary>
    /// The player's items that this room can build: one of each line, the newest that research allows. If they don't
    /// fit together, reading this asks the server to repair them; null until it has.
    /// </summary>
    public List<QVItem>? ValidManufactureItems
    {
        get
        {
            if (isFixing) return null;
            var (items, isDoubled) = Buildable();
            if (wasFixed) return items;
            var fitTogether = !isDoubled && items.Count <= MaxKindsOfItems && !items.Exists(IsOutdated);
            if (fitTogether) return items;
            Repair();
            return null;
        }
    }

    /// <summary>Brings the target up to what can be built today; true when something had to go or to change.</summary>
    public bool VerifyTargetManufactureQueue()
    {
        var target = ReadQueue(TargetManufactureString);
        var isShorter = target.RemoveAll(entry => !IsBuiltHere(entry)) > 0;
        TargetManufactureItemQueue = target;
        return RenewTarget() || isShorter;
    }

    private bool IsBuiltHere(QVResourceGroup entry)
    {
        if (Designs.Find<ItemDesign>(entry.resourceId) is not { } design) return false;
        if (RoomDesign?.Builds(design) == false) return false;
        return ValidManufactureItems is not { } valid
            || valid.Exists(item => item.ItemDesign?.RootItemDesignId == design.RootItemDesignId);
    }

    /// <summary>
    /// Replaces old items with those that research has improved; otherwise rearming would never find them aboard. True
    /// if something has changed.
    /// </summary>
    public bool RenewTarget()
    {
        var (result, changed) = (new List<QVResourceGroup>(), false);
        foreach (var entry in ReadQueue(TargetManufactureString))
        {
            if (Designs.Find<ItemDesign>(entry.resourceId) is { } design
                && ItemManager.GetHighestResearchedItemDesign(design.RootItemDesignId) is { } newest
                && newest.ItemDesignId != design.ItemDesignId)
            {
                entry.resourceId = newest.ItemDesignId;
                changed = true;
            }
            if (result.Find(other => other.resourceId == entry.resourceId) is { } same) same.quantity += entry.quantity;
            else result.Add(entry);
        }
        TargetManufactureItemQueue = result;
        return changed;
    }

    private (List<QVItem> Items, bool IsDoubled) Buildable()
    {
        var (items, isDoubled) = (new List<QVItem>(), false);
        if (RoomDesign is not { } room) return (items, isDoubled);
        foreach (var item in CurrentPlayer.Instance.Ship?.ItemsBelongingToShip ?? [])
        {
            if (item.ItemDesign is not { } design || design.ItemType != room.ManufactureType
                    || design.Rank != room.ItemRank)
                continue;
            if (!QVResearch.IsCompleted(design.RequiredResearchDesignId)) continue;
            var others = items.FindAll(other => other.ItemDesign!.RootItemDesignId == design.RootItemDesignId);
            isDoubled |= others.Count > 0;
            if (others.Exists(other => other.ItemDesignId >= item.ItemDesignId)) continue;
            items.RemoveAll(others.Contains);
            items.Add(item);
        }
        return (items, isDoubled);
    }

    private static bool IsOutdated(QVItem item)
    {
        var design = item.ItemDesign!;
        var research = Designs.Find<ResearchDesign>(design.RequiredResearchDesignId);
        var done = research == null
            ? null
            : ResearchManager.GetHighestCompletedResearchOfSameRootDesignId(research.RootResearchDesignId);
        if (done != null && done.ResearchDesignId != research!.ResearchDesignId) return true;
        return ItemManager.GetHighestResearchedItemDesign(design.RootItemDesignId) is { } newest
            && newest.ItemDesignId != design.ItemDesignId;
    }

    /// <summary>
    /// Runs once for each record. Items that the server leaves as they are would be asked for without end.
    /// </summary>
    private void Repair()
    {
        isFixing = true;
        wasFixed = true;
        QVSDebug.LogWarning("Error: Invalid Items present!");
        AlertController.ShowWaitPanel("Please wait...".Translate());
        ItemManager.Instance.FixUnsynchronizedItems((_, items) =>
        {
            AlertController.HideWaitPanel();
            if (ShipManager.Instance.PlayerShip is { } ship) items?.ForEach(item => ship.AddItemToShip(item));
            isFixing = false;
        });
    }
}
