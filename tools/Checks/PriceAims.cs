/*
 * Compares prices in the design tables with what ships can hold, and yields a line for each part
 * of a price that is too large. Payable joins one method per kind of thing; each passes a ship
 * level and a price to TooExpensive, which asks StoreOf for the capacity at that level. The
 * LevelFor methods turn room requirements into ship levels, and PromiseAims relies on them too.
 */
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane.Checks;

/// <summary>Nothing except merges and legendary crew costs more than the first ship that can buy it can hold.</summary>
internal static class PriceAims
{
    [Aim("Stores are large enough for every price")]
    public static IEnumerable<string> Payable(BattleSession world) =>
        Ships().Concat(Rooms()).Concat(Researches()).Concat(Trainings()).Concat(Draws()).Concat(Ammunition());

    /// <summary>
    /// An upgrade is paid from the store of the hull before it, hence the level minus one, while
    /// the unlock cost is measured by the hull's own level. For a hull of level 4 these are the
    /// stores of levels 3 and 4.
    /// </summary>
    private static IEnumerable<string> Ships() =>
        DesignTables.ShipDesigns.All.Where(static design => design.ShipType == ShipType.Player)
            .SelectMany(static design => TooExpensive(design.ShipDesignName, design.ShipLevel - 1, design.UpgradeCost)
                .Concat(TooExpensive(design.ShipDesignName + "'s hull", design.ShipLevel, design.UnlockCost)));

    /// <summary>
    /// Only the first entry of PlayerCost is compared; an empty list yields nothing.
    /// </summary>
    private static IEnumerable<string> Rooms() => DesignTables.RoomDesigns.All.SelectMany(static design =>
        TooExpensive(design.RoomName, LevelFor(design), design.PlayerCost.Take(1)));

    private static IEnumerable<string> Researches() => DesignTables.ResearchDesigns.All.SelectMany(static design =>
        TooExpensive(design.ResearchName, LevelFor(RoomType.Research, design.RequiredLabLevel),
            design.PlayerCost.Take(1)));

    private static IEnumerable<string> Trainings() => DesignTables.TrainingDesigns.All.SelectMany(static design =>
        TooExpensive(design.TrainingName, LevelFor(RoomType.Training, design.RequiredRoomLevel),
            [new QVResourceGroup(CurrencyType.Mineral, design.MineralCost,
                0), new QVResourceGroup(CurrencyType.Gas, design.GasCost, 0)]));

    /// <summary>Prices of the draws, each by the first ship that can have it.</summary>
    private static IEnumerable<string> Draws() =>
        DesignTables.DrawDesigns.All.Where(static design => design.Cost != null)
            .SelectMany(static design => TooExpensive(design.DrawName, LevelFor(RoomType.Research,
                Designs.Find<ResearchDesign>(design.RequiredResearchDesignId)?.RequiredLabLevel ?? 0), [design.Cost!]));

    /// <summary>
    /// Goes through all items, and measures each by the stores of ship level 1.
    /// </summary>
    private static IEnumerable<string> Ammunition() =>
        DesignTables.ItemDesigns.All.SelectMany(static design => TooExpensive(design.ItemDesignName, 1,
            [new QVResourceGroup(CurrencyType.Mineral, design.MineralCost,
                0), new QVResourceGroup(CurrencyType.Gas, design.GasCost, 0)]));

    /// <summary>
    /// A price equal to the store passes: if the store holds 4000, a part of 4000 is fine and 4001
    /// is reported.
    /// </summary>
    private static IEnumerable<string> TooExpensive(string name, int level, IEnumerable<QVResourceGroup> price) =>
        from part in price
        let store = StoreOf(level, part.resourceType)
        where part.quantity > store
        select $"{name}: {part.quantity} {part.resourceType}, the store of ship level {level} holds {store}";

    /// <summary>The smallest store of any hull of a level, without storage rooms.</summary>
    private static int StoreOf(int level, CurrencyType currency)
    {
        // Level 0, which Ships passes for a hull of level 1, counts as 1. The query runs only in
        // the mineral and gas cases below; there, some player hull must have the level, because
        // Min throws on an empty sequence.
        var ships = DesignTables.ShipDesigns.All.Where(design => design.ShipType == ShipType.Player
            && design.ShipLevel == Math.Max(level, 1));
        // Other currencies have no store: no quantity exceeds int.MaxValue, so they are never
        // reported.
        return currency switch
        {
            CurrencyType.Mineral => ships.Min(static design => design.MineralCapacity),
            CurrencyType.Gas => ships.Min(static design => design.GasCapacity),
            _ => int.MaxValue,
        };
    }

    /// <summary>The first ship level that may have it.</summary>
    public static int LevelFor(RoomDesign design) => Math.Max(design.MinPlayerShipLevel,
        RoomManager.GetRootRoomDesignPurchaseForRoomDesign(design.RootRoomDesignId)?.Level ?? 1);

    /// <summary>
    /// Takes the earliest ship level among the rooms with exactly this type and level: if two such
    /// rooms open at ship levels 4 and 5, the result is 4. Room level 0 means that no room is
    /// needed. int.MaxValue tells callers that no such room exists.
    /// </summary>
    public static int LevelFor(RoomType type, int level) =>
        level == 0
            ? 1
            : DesignTables.RoomDesigns.All.Where(design => design.RoomType == type && design.Level == level)
                .Select(LevelFor).DefaultIfEmpty(int.MaxValue).Min();
}
