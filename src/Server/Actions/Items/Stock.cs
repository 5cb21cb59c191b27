using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Puts items aboard the player's ship.</summary>
internal static class Stock
{
    /// <summary>Adds to the stack of the design. Each piece of gear with a bonus has its own.</summary>
    public static List<QVMainItem> Receive(this Ask ask, ItemDesign design, int count)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(count);
        if (design.HasBonusStats) return [.. Enumerable.Range(0, count).Select(_ => New(ask, design, count: 1))];
        if (ask.Ship.GetStackFor(design) is not QVMainItem held) return [New(ask, design, count)];
        held.IsNew |= held.Quantity < 1 && count > 0;
        // Older worlds may have a stack below zero, which would swallow the new pieces.
        held.Quantity = checked(Math.Max(0, held.Quantity) + count);
        ask.Save(held);
        return [held];
    }

    private static QVMainItem New(Ask ask, ItemDesign design, int count)
    {
        var item = new QVMainItem
        {
            ShipId = ask.Ship.ShipId, ItemDesignId = design.ItemDesignId, Quantity = count, IsNew = true
        };
        if (design.HasBonusStats) GearBonus.Draw(ask.Random, item, design.Rarity);
        ask.Save(item);
        ask.Ship.QVMainItems.Add(item);
        return item;
    }
}
