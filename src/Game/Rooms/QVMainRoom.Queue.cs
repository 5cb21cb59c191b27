namespace Quorvane.Game;

/// <summary>What an ammunition room builds now, in its order. Game and server reckon it alike.</summary>
public partial class QVMainRoom
{
    /// <summary>More units than any ship has room for.</summary>
    public const int LongestQueue = 1000;

    /// <summary>
    /// Read anew each time, so a changed list must be set. Items that the tables no longer hold would block the rest,
    /// and are left out.
    /// </summary>
    [NotXml]
    public virtual List<QVResourceGroup> ManufactureItemQueue
    {
        get => ReadQueue(ManufactureString)
            .FindAll(static entry => Designs.Find<ItemDesign>(entry.resourceId) != null);
        set => ManufactureString = QueueText(value);
    }

    /// <summary>The stack aboard to which the next finished unit goes.</summary>
    public virtual QVItem? ManufactureQvItem =>
        CurrentPlayer.Instance.Ship is { } ship && ship.ShipId == ShipId && ManufactureDesign is { } design
            ? ship.GetStackFor(design)
            : null;

    /// <summary>What is being built.</summary>
    public ItemDesign? ManufactureDesign => Designs.Find<ItemDesign>(ManufactureItemQueue.FirstOrDefault()?.resourceId);

    /// <summary>In seconds; below 0 when the unit is finished, and perhaps others after it.</summary>
    public virtual double ManufactureTimeRemaining => ManufactureQvItem != null && ManufactureDesign is { } design
        ? design.BuildTime - (SharedManager.CurrentTime() - ManufactureStartDate).TotalSeconds : 0;

    /// <summary>Ammunition is built on while the room is upgraded, but not while the room is in store.</summary>
    public bool BuildsAmmunition => RoomStatus is RoomStatus.Normal or RoomStatus.Upgrading;

    /// <summary>Puts all finished units aboard.</summary>
    public virtual void UpdateManufactureQueue()
    {
        while (BuildsAmmunition && ManufactureQvItem is { } item && TakeFinished(SharedManager.CurrentTime()))
            item.Quantity++;
    }

    /// <summary>Takes a unit out of the queue that is finished by a date; the next one begins at once.</summary>
    public bool TakeFinished(DateTime until)
    {
        var queue = ManufactureItemQueue;
        if (queue.Count == 0 || Designs.Find<ItemDesign>(queue[0].resourceId) is not { } design
                || ManufactureStartDate.AddSeconds(design.BuildTime) > until)
            return false;
        // All entries of this kind count down together, up to the first one that is empty.
        foreach (var entry in queue.FindAll(entry => entry.resourceId == design.ItemDesignId))
        {
            entry.quantity--;
            if (entry.quantity > 0) continue;
            queue.Remove(entry);
            break;
        }
        ManufactureItemQueue = queue;
        ManufactureStartDate = ManufactureStartDate.AddSeconds(design.BuildTime);
        return true;
    }

    public int GetManufactureQueueItemCountById(int itemDesignId) => CountIn(ManufactureItemQueue, itemDesignId);
    public int ManufactureSpaceUsed => SpaceOf(ManufactureItemQueue);

    /// <summary>The quantity of the first entry of a kind. Others of that kind are left out on purpose.</summary>
    private static int CountIn(List<QVResourceGroup> queue, int itemDesignId) =>
        queue.Find(entry => entry.resourceId == itemDesignId)?.quantity ?? 0;

    /// <summary>What so many items take up in a store.</summary>
    internal static int SpaceOf(List<QVResourceGroup> queue) =>
        queue.Sum(static entry => entry.quantity * (Designs.Find<ItemDesign>(entry.resourceId)?.ItemSpace ?? 0));

    /// <summary>
    /// What a room builds or keeps in stock. Worlds may hold texts with other goods, with numbers below 0 or without
    /// end: nobody has paid for these.
    /// </summary>
    internal static List<QVResourceGroup> ReadQueue(string text)
    {
        var queue = RewardText.Read(text)
            .FindAll(static entry => entry is { resourceType: CurrencyType.Item, quantity: > 0 });
        return queue.Sum(static entry => (long)entry.quantity) <= LongestQueue ? queue : [];
    }

    private static string QueueText(IEnumerable<QVResourceGroup> queue) =>
        string.Join('|',
            queue.Select(static entry => entry.ConvertCurrencyTypeToStringFormat(returnTypeString: false)));
}
