namespace Quorvane.Game;

/// <summary>What a completed research changes aboard. Game and server do it alike.</summary>
public partial class ResearchManager
{
    /// <summary>The item that a research unlocks.</summary>
    public static ItemDesign? ItemOf(QVResearch research) => DesignTables.ItemDesigns.All.FirstOrDefault(design => design.RequiredResearchDesignId == research.ResearchDesignId);

    /// <summary>Puts an item in the place of what it is made better from: in stock, in queues and in salvage. Tells the changed stack.</summary>
    public static QVItem? UpgradeItems(QVMainShip ship, ItemDesign next)
    {
        if (next.ParentItemDesignId == 0 || ship.GetItemByItemDesignId(next.ParentItemDesignId) is not { } stack) return null;
        foreach (var room in ship.QVMainRooms)
        {
            var (queue, salvage) = (room.ManufactureItemQueue, room.SalvageItems);
            var changed = queue.Concat(salvage).Where(entry => entry.resourceId == next.ParentItemDesignId).ToList();
            if (changed.Count == 0) continue;
            foreach (var entry in changed) entry.resourceId = next.ItemDesignId;
            room.ManufactureItemQueue = queue;
            room.SalvageString = string.Join('|', salvage.Select(static entry => entry.ConvertCurrencyTypeToStringFormat(true, true)));
        }
        stack.ItemDesignId = next.ItemDesignId;
        return stack;
    }
}
