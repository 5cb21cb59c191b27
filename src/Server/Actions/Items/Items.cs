using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Steps that all actions on items have in common.</summary>
internal static class Items
{
    public static QVMainItem Named(Ask ask, string field = "itemId") => Find(ask, ask.Int(field));

    public static QVMainItem Find(Ask ask, int id) =>
        ask.Ship.QVMainItems.FirstOrDefault(item => item.ItemId == id && item.ItemDesign != null)
        ?? throw new Refusal("This isn't yours.");

    public static ItemDesign Design(Ask ask, string field = "itemDesignId") =>
        Designs.Find<ItemDesign>(ask.Int(field)) ?? throw new Refusal("This item is unknown.");

    /// <summary>Takes items that no crew member wears and nothing holds.</summary>
    public static void Spend(Ask ask, QVMainItem item, int count)
    {
        if (count < 1 || count > item.QuantityAvailable) throw new Refusal("You have no more of this item.");
        item.Quantity -= count;
        ask.Save(item);
    }

    /// <summary>Takes items that are used for their effect, which counts for tasks.</summary>
    public static void UseUp(Ask ask, QVMainItem item, int count)
    {
        Spend(ask, item, count);
        ask.Count(ObjectiveType.UseItemCount, count);
    }

    /// <summary>The item as goods for another player: a piece keeps its bonus.</summary>
    public static QVResourceGroup Packed(QVItem item, int count)
    {
        var goods = new QVResourceGroup(CurrencyType.Item, count, item.ItemDesignId);
        if (item.BonusEnhancementType != EnhancementType.None)
        {
            goods.enhancementString = item.BonusEnhancementType.ToString();
            goods.enhancementValue = item.BonusEnhancementValue;
        }
        return goods;
    }

    /// <summary>Takes this piece off all crew members who wear it.</summary>
    public static void TakeOff(Ask ask, QVItem item)
    {
        foreach (var member in ask.Ship.QVMainCharacters)
        {
            if (member.EquippedItemIds.Remove(item.ItemId)) ask.Save(member);
        }
    }
}
