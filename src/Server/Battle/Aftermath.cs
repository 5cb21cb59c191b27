using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>A ship after a battle: its hull in points, what was used up, and what the crew has learnt.</summary>
/// <param name="ModulesLost">Fitted modules that were destroyed: each one's room and item.</param>
internal sealed record Aftermath(double Hull, Dictionary<int, int> ItemsUsed, Dictionary<int, int> ChargesUsed,
    Dictionary<int, int> CrewXp, List<(int Room, int Item)> ModulesLost)
{
    /// <param name="before">What the ship had before the first step.</param>
    public static Aftermath Of(ShipBattleEntity ship, Stocks before, int xp)
    {
        // Squadrons and androids that are still outside come back. Only the report knows how many were lost.
        foreach (var item in ship.QVShip.Items)
        {
            if (item is QVBattleItem { ItemDesign.ItemType: ItemType.Craft or ItemType.Android, ItemReport: { } used })
                item.Quantity = used.originalQuantity - used.quantityUsed;
        }
        var after = Stocks.Of(ship.QVShip);
        return new Aftermath(Math.Max(0, ship.Hp / 100), Used(before.Items, after.Items),
            Used(before.Charges, after.Charges), ship.XpGained(xp),
            [.. ship.Rooms.SelectMany(static room => Lost(room).Select(item => (room.Id, item)))]);
    }

    /// <summary>
    /// The modules that a room has lost. One that works again after an EMP isn't lost, whatever the report says.
    /// </summary>
    private static List<int> Lost(RoomBattleEntity room)
    {
        var lost = new List<int>(room.Room?.ModuleItemIds ?? []);
        foreach (var module in room.modules.Where(static module => module is ModuleBattleEntity { IsAlive: true }))
            lost.Remove(module.Item.ItemId);
        return lost;
    }

    /// <summary>A stack that is gone was used up.</summary>
    private static Dictionary<int, int> Used(Dictionary<int, int> before, Dictionary<int, int> after) =>
        before.Select(stock => (stock.Key, Used: stock.Value - after.GetValueOrDefault(stock.Key)))
            .Where(static stock => stock.Used > 0).ToDictionary(static stock => stock.Key, static stock => stock.Used);
}
