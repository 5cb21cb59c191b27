using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>The missiles, craft and androids that a victory brings back, out of those that it has cost.</summary>
internal static class Salvage
{
    /// <summary>
    /// Stores the most expensive ones, as many as all crates together have room for, in the first room that builds
    /// them.
    /// </summary>
    public static void Store(Ask ask, List<(ItemDesign Ammunition, int Count)> spent)
    {
        var space = (ResearchManager.GetHighestCompletedResearchOfType(
            ResearchDesignType.AmmoSalvageCapacity)?.ResearchDesign?.Argument ?? 0)
            - ask.Ship.QVMainRooms.Sum(static room => room.SalvageItems.Sum(static item => item.quantity));
        foreach (var (item, count) in spent.OrderByDescending(static stack =>
            stack.Ammunition.MineralCost + stack.Ammunition.GasCost))
        {
            var found = Math.Min(count, space);
            if (found < 1 || ask.Ship.MakersOf(item).FirstOrDefault() is not { } room) continue;
            space -= found;
            var crate = room.SalvageItems;
            if (crate.Find(held => held.resourceId == item.ItemDesignId) is { } held) held.quantity += found;
            else crate.Add(new(CurrencyType.Item, found, item.ItemDesignId));
            room.SalvageItems = crate;
            ask.Save(room);
        }
    }
}
