namespace Quorvane.Game;

/// <summary>What an ammunition room is building, in order. Game and server calculate it the same way.</summary>
public partial class QVMainRoom
{
    /// <summary>More units than any ship has room for.</summary>
    public const int MaxQueueLength = 1000;

    /// <summary>
    /// Read from the text each time, so a changed list must be set again. Items that the tables no longer hold would
    /// block the rest, and are left out.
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

    /// <summary>A room goes on building ammunition while it is being upgraded, but not while it is in store.</summary>
    public bool BuildsAmmunition => RoomStatus is RoomStatus.Normal or RoomStatus.Upgrading;

    /// <summary>Puts all finished units aboard.</summary>
    public virtual void UpdateManufactureQueue()
    {
        while (BuildsAmmunition && ManufactureQvItem is { } item && TakeFinished(SharedManager.CurrentTime()))
            item.Quantity++;
    }

    /// <summary>Takes a unit that is finished by a date out of the queue; the next one begins at once.</summary>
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

    /// <summary>The space that a queue's items take up in a store.</summary>
    internal static int SpaceOf(List<QVResourceGroup> queue) =>
        queue.Sum(static entry => entry.quantity * (Designs.Find<ItemDesign>(entry.resourceId)?.ItemSpace ?? 0));

    /// <summary>
    /// What a room builds or keeps in stock. Worlds may hold texts with other goods, or with negative or huge
    /// quantities: nobody has paid for these.
    /// </summary>
    internal static List<QVResourceGroup> ReadQueue(string text)
    {
        var queue = RewardText.Read(text)
            .FindAll(static entry => entry is { resourceType: CurrencyType.Item, quantity: > 0 });
        return queue.Sum(static entry => (long)entry.quantity) <= MaxQueueLength ? queue : [];
    }

    private static string QueueText(IEnumerable<QVResourceGroup> queue) =>
        string.Join('|',
            queue.Select(static entry => entry.ConvertCurrencyTypeToStringFormat(returnTypeString: false)));
}
