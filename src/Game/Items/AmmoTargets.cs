namespace Quorvane.Game;

/// <summary>The changes of a room's target stock when the player builds, cancels or throws away items.</summary>
public static class AmmoTargets
{
    /// <summary>Raises the target if more is built than it says, as far as the room has space.</summary>
    /// <param name="have">The quantity in stock and in all queues, without the new ones.</param>
    /// <returns>False if the target of another kind was lowered, since together they were already too high.</returns>
    public static bool Raise(List<QVResourceGroup> targets, ItemDesign design, int quantity, int have, int capacity)
    {
        var own = targets.Find(entry => entry.resourceId == design.ItemDesignId);
        var target = own?.quantity ?? 0;
        var used = QVMainRoom.SpaceOf(targets);
        var wanted = have >= target ? quantity : Math.Max(0, have + quantity - target);
        var added = Math.Clamp(wanted, 0, Math.Max(0, Fitting(capacity - used, design)));
        if (added > 0)
        {
            if (own != null) own.quantity += added;
            else targets.Add(new QVResourceGroup(CurrencyType.Item, added, design.ItemDesignId));
        }
        if (used <= capacity) return true;

        QVSDebug.LogWarning("Target Queue higher than Manufacture Capacity detected! Fixing...");
        if (own != null) Reduce(own, ref used, capacity);
        if (used <= capacity || targets.Find(entry => entry.resourceId != design.ItemDesignId) is not { } other)
            return true;
        Reduce(other, ref used, capacity);
        return false;
    }

    /// <summary>Lowers the target after a unit was cancelled, since the player doesn't want it any more.</summary>
    public static void Lower(List<QVResourceGroup> targets, int itemDesignId, int have)
    {
        if (targets.Find(entry => entry.resourceId == itemDesignId) is { quantity: > 0 } own && own.quantity >= have)
            own.quantity--;
    }

    /// <summary>
    /// Lowers the target after items were thrown away, so that they aren't built again. A
    /// target above the previous stock drops by as many, and a lower one only to what is left.
    /// </summary>
    public static void Discard(List<QVResourceGroup> targets, int itemDesignId, int discarded, int have)
    {
        if (targets.Find(entry => entry.resourceId == itemDesignId) is not { } own) return;
        own.quantity =
            Math.Max(0, own.quantity >= have ? own.quantity - discarded : Math.Min(own.quantity, have - discarded));
    }

    /// <summary>The number of items of a design that fit into a space.</summary>
    public static int Fitting(int space, ItemDesign design) => design.ItemSpace == 0 ? 0 : space / design.ItemSpace;

    private static void Reduce(QVResourceGroup entry, ref int used, int capacity)
    {
        if (Designs.Find<ItemDesign>(entry.resourceId) is not { ItemSpace: > 0 and var space }) return;
        // Rounded up, since only whole units can go.
        var tooMany = (used - capacity + space - 1) / space;
        var fewer = Math.Min(entry.quantity, tooMany);
        entry.quantity -= fewer;
        used -= fewer * space;
    }
}
