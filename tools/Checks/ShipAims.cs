/*
 * Checks the ships and hulls of the game's data against the rules that players are bound by. A
 * method marked with Aim returns one text for each breach, so an empty sequence means that the aim
 * is met. Ships come from Fleet and the captains of the session, hulls and purchase rules from the
 * design tables. The checks don't build on one another, and they do their work while the result is
 * enumerated. Walkable alone starts a battle, which it has to close again.
 */
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane.Checks;

/// <summary>Ships can be flown as they are written.</summary>
internal static class ShipAims
{
    /// <summary>
    /// The shares are percentages, and both ends are allowed: 60 and 95 pass. Captains with fewer
    /// than 50 trophies are exempt.
    /// </summary>
    private const int MinPowerShare = 60, MaxPowerShare = 95, PowerCountsFrom = 50;

    /// <summary>
    /// Judges each room at the place it already has. A verdict that proposes a swap is a breach
    /// too, even if it isn't invalid, because the place is then not free.
    /// </summary>
    [Aim("Rooms are where players may put them")]
    public static IEnumerable<string> Fit(BattleSession world) =>
        from flown in Fleet.All(world)
        from room in flown.Ship.Rooms
        let verdict = RoomSpace.Judge(flown.Ship, room.RoomDesign!, room.Row, room.Column, room)
        where verdict.IsInvalid || verdict.Swap != null
        select $"{flown.Name}: {room.RoomDesign!.RoomName} at {room.Row}, {room.Column}. {verdict.Message}";

    /// <summary>
    /// A mask holds one digit per cell, row by row, and the digit is a set of bits: 3 allows both
    /// kind 1 and kind 2. With 10 columns, cell 23 is row 2, column 3; offsets of 1 and 2 move it
    /// to row 3, column 5, which is index 47 on a hull with 14 columns. The digit there must
    /// contain all bits of the old one, so 1 in place of 3 is reported. Cells beyond the new hull
    /// are reported before the mask is indexed.
    /// </summary>
    [Aim("Whatever fits on a hull also fits on the next")]
    public static IEnumerable<string> Grown(BattleSession world) =>
        from next in DesignTables.ShipDesigns.All
        let hull = DesignTables.ShipDesigns.Find(
            next.RequiredShipDesignId != 0 ? next.RequiredShipDesignId : next.UnlockFromShipDesignId)
        where hull != null
        from cell in Enumerable.Range(0, hull.Mask.Length)
        let kinds = hull.Mask[cell] - '0'
        let row = cell / hull.Columns + next.UpgradeOffsetRows
        let column = cell % hull.Columns + next.UpgradeOffsetColumns
        let isInside = row < next.Rows && column < next.Columns
        where kinds != 0 && (!isInside || (next.Mask[row * next.Columns + column] - '0' & kinds) != kinds)
        select $"{hull.ShipDesignName} to {next.ShipDesignName}: {cell / hull.Columns}, {cell % hull.Columns}";

    /// <summary>
    /// Groups by root design, so all levels of a room count towards one limit. Without a purchase
    /// rule the limit is 0, and a single room is a breach. A room that needs a higher ship level is
    /// one as well, even within the limit.
    /// </summary>
    [Aim("Ships have no more rooms than players may buy")]
    public static IEnumerable<string> Allowed(BattleSession world) =>
        from flown in Fleet.All(world)
        from rooms in flown.Ship.Rooms.GroupBy(static room => room.RoomDesign!.RootRoomDesignId)
        let rule = RoomManager.GetValidRoomDesignPurchaseByRootRoomDesignIdForShipLevel(rooms.Key, flown.Ship, true)
        where rooms.Count() > (rule?.TotalQuantity ?? 0)
            || rooms.Any(room => room.RoomDesign!.MinShipLevel > flown.Ship.ShipDesign!.ShipLevel)
        select $"{flown.Name}: {rooms.Count()} {rooms.First().RoomDesign!.RoomName}, {rule?.TotalQuantity ?? 0} allowed up to level {flown.Ship.ShipDesign!.ShipLevel}";

    /// <summary>Captains' cannons are full from the start: they are never refilled.</summary>
    [Aim("Cannons are full")]
    public static IEnumerable<string> Charged(BattleSession world) =>
        from captain in world.Captains.Everybody
        from room in Fleet.ShipOf(world, captain).Rooms
        where room.RoomDesign!.HasCharges && room.CapacityUsed != room.RoomDesign.Capacity
        select $"{(string)captain.Attribute("Name")!}: {room.RoomDesign!.RoomName} {room.CapacityUsed} of {room.RoomDesign.Capacity}";

    [Aim("Crew can get into every room")]
    public static IEnumerable<string> Walkable(BattleSession world)
    {
        foreach (var captain in Fleet.Starts(world).Concat(world.Captains.All))
        {
            // The captain fights a copy of himself, as only the layout of the attacking ship
            // matters.
            var run = new BattleRun(world.Captains.Fight(captain, captain, 1, BattleSession.Date));
            var ship = run.Frames.attackingShipEntity;
            // Rooms of a single grid are left out, both as start and as goal.
            var rooms =
                ship.roomEntities.Where(static room => room.Room!.RoomDesign is { IsSingleGrid: false }).ToList();
            // Paths start from the first room, and an empty path means no way. If that first room
            // is itself cut off, the others are reported in its stead.
            var cut = rooms.Where(room => ship.FindingPathFromStart(rooms[0].GetGridByPositionNum(0, false),
                room.GetGridByPositionNum(0, false)).Count == 0)
                .Select(room => $"{(string)captain.Attribute("Name")!}: {room.Room!.RoomDesign!.RoomName}").ToList();
            // ToList has already searched the paths, which need the running battle. Closing before
            // the first yield means that a caller who stops early leaves no battle open.
            run.Close();
            foreach (var miss in cut) yield return miss;
        }
    }

    /// <summary>Reactors feed only a part of the rooms, so that power is a choice.</summary>
    [Aim("Reactors feed most of the rooms, not all")]
    public static IEnumerable<string> Powered(BattleSession world) =>
        from captain in world.Captains.All
        where (int)captain.Attribute("Trophy")! >= PowerCountsFrom
        let rooms = Fleet.ShipOf(world, captain).Rooms
        let share = 100 * rooms.Sum(static room => room.RoomDesign!.ServerMaxPowerGenerated)
            / rooms.Sum(static room => room.RoomDesign!.ServerMaxSystemPower)
        where share is < MinPowerShare or > MaxPowerShare
        select $"{(string)captain.Attribute("Name")!}: {share} %";

    /// <summary>Hulls can be filled: players have no space for which they can't buy anything.</summary>
    [Aim("There are enough rooms to fill every hull")]
    public static IEnumerable<string> Filled(BattleSession world)
    {
        foreach (var hull in DesignTables.ShipDesigns.All.Where(static design => design.ShipType == ShipType.Player))
        {
            // The kinds are bits of the mask, so a cell marked 3 counts as space in both rounds.
            foreach (var cells in (int[])[1, 2])
            {
                var ship = new QVMainShip { ShipDesignId = hull.ShipDesignId };
                ship.ReadMask();
                // Counts only rooms made for exactly this kind, and each design once, even if
                // several rules name it. Two rooms of 3 by 2 add 12 cells.
                var bought = RoomManager.GetRoomDesignPurchaseList()
                    .Where(rule => rule.IsForPlayer && rule.Level <= hull.ShipLevel
                        && rule.RoomDesign!.SupportedGridTypes == cells)
                    .DistinctBy(static rule => rule.RoomDesignId)
                    .Sum(static rule => rule.TotalQuantity * rule.RoomDesign!.Rows * rule.RoomDesign.Columns);
                // Three quarters are enough, rounded down: for 50 cells the limit is 37, so 37
                // passes and 36 is reported. A hull without cells of this kind passes.
                var space = ship.mask.Cast<int>().Count(cell => (cell & cells) != 0);
                // Lifts and gaps between large rooms take the rest.
                if (bought < space * 3 / 4)
                    yield return $"{hull.ShipDesignName}: {bought} of {space} cells of kind {cells}";
            }
        }
    }
}
