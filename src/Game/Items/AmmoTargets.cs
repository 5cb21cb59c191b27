namespace Quorvane.Game;

/// <summary>How a room's target stock follows what the player builds, cancels and throws away.</summary>
public static class AmmoTargets
{
    /// <summary>Building more than the target raises it, as far as the room has space.</summary>
    /// <param name="have">In stock and in all queues, before the new ones.</param>
    /// <returns>False when another kind had to give way, since the targets were too many already.</returns>
    public static bool Raise(List<QVResourceGroup> targets, ItemDesign design, int quantity, int have, int capacity)
    {
        var own = targets.Find(entry => entry.resourceId == design.ItemDesignId);
        var (target, used) = (own?.quantity ?? 0, SpaceOf(targets));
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
        if (used <= capacity || targets.Find(entry => entry.resourceId != design.ItemDesignId) is not { } other) return true;
        Reduce(other, ref used, capacity);
        return false;
    }

    /// <summary>A cancelled unit isn't wanted any more.</summary>
    public static void Lower(List<QVResourceGroup> targets, int itemDesignId, int have)
    {
        if (targets.Find(entry => entry.resourceId == itemDesignId) is { quantity: > 0 } own && own.quantity >= have) own.quantity--;
    }

    /// <summary>What was thrown away isn't rebuilt: a target above what there was shrinks by as much, one below only to what remains.</summary>
    public static void Discard(List<QVResourceGroup> targets, int itemDesignId, int discarded, int have)
    {
        if (targets.Find(entry => entry.resourceId == itemDesignId) is not { } own) return;
        own.quantity = Math.Max(0, own.quantity >= have ? own.quantity - discarded : Math.Min(own.quantity, have - discarded));
    }

    /// <summary>How many of a design fit into so much space.</summary>
    public static int Fitting(int space, ItemDesign design) => design.ItemSpace == 0 ? 0 : space / design.ItemSpace;

    private static void Reduce(QVResourceGroup entry, ref int used, int capacity)
    {
        if (Designs.Find<ItemDesign>(entry.resourceId) is not { ItemSpace: > 0 and var space }) return;
        var fewer = Math.Min(entry.quantity, (used - capacity + space - 1) / space);
        entry.quantity -= fewer;
        used -= fewer * space;
    }

    private static int SpaceOf(List<QVResourceGroup> queue) => queue.Sum(static entry => entry.quantity * (Designs.Find<ItemDesign>(entry.resourceId)?.ItemSpace ?? 0));
}
