using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Rooms build only items that have a stack aboard, even an empty one.</summary>
internal static class Ammunition
{
    /// <summary>
    /// Makes sure that the player has one stack of each line that may be built, of the best design researched. Returns
    /// those that have changed. Also removes empty stacks of gear with a bonus.
    /// </summary>
    public static List<QVItem> RenewStacks(Ask ask)
    {
        var changed = new List<QVItem>();
        // Each piece of gear with a bonus has a stack of its own, which nothing fills again.
        foreach (var usedUp in ask.Ship.QVMainItems.Where(static item =>
            item is { Quantity: 0, ItemDesign.HasBonusStats: true }).ToList())
        {
            ask.Ship.QVMainItems.Remove(usedUp);
            ask.World.Delete<QVMainItem>(ask.PlayerId, usedUp.ItemId);
        }
        foreach (var line in Designs.All<ItemDesign>().Where(static design => design.IsAmmo)
            .GroupBy(static design => design.RootItemDesignId))
        {
            if (line.Where(static design => QVResearch.IsCompleted(design.RequiredResearchDesignId))
                    .MaxBy(static design => design.Level) is not { } best)
                continue;
            var stacks = ask.Ship.QVMainItems.Where(item => item.ItemDesign?.RootItemDesignId == line.Key).ToList();
            if (stacks is [{ } only] && only.ItemDesignId == best.ItemDesignId) continue;
            var kept = stacks.FirstOrDefault() ?? new QVMainItem { ShipId = ask.Ship.ShipId };
            kept.Quantity = stacks.Sum(static item => item.Quantity);
            kept.ItemDesignId = best.ItemDesignId;
            ask.Save(kept);
            if (stacks.Count == 0) ask.Ship.QVMainItems.Add(kept);
            changed.Add(kept);
            foreach (var other in stacks.Skip(1))
            {
                ask.Ship.QVMainItems.Remove(other);
                ask.World.Delete<QVMainItem>(ask.PlayerId, other.ItemId);
            }
        }
        foreach (var room in ask.Ship.QVMainRooms)
        {
            if (room.TargetManufactureString.Length > 0 && room.RenewTarget()) ask.Save(room);
        }
        return changed;
    }
}
