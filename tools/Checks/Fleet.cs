/*
 * Brings first ships and captains' ships into one form, so that checks can treat them alike.
 * Starts builds a captain record in XML for each design in FirstShips; All puts the captains'
 * records behind these, and ShipOf turns a record of either kind into a loaded ship.
 */
using System.Xml.Linq;
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane.Checks;

/// <summary>The ships that the world itself puts together: what players start with, and the captains'.</summary>
internal static class Fleet
{
    private const int LaserDesign = 6, LaserRow = 3, LaserColumn = 6;

    public static IEnumerable<(string Name, QVShip Ship)> All(BattleSession world) =>
        Starts(world).Concat(world.Captains.All)
            .Select(captain => ((string)captain.Attribute("Name")!, ShipOf(world, captain)));

    /// <summary>
    /// Has the session write the record as ship XML and reads that back as a ship. ReadMask runs
    /// before the ship is handed out, so callers needn't do it.
    /// </summary>
    public static QVShip ShipOf(BattleSession world, XElement captain)
    {
        var ship = QVObject.Deserialize<QVMainShip>(world.Captains.ShipOf(captain, 1).ToString());
        ship.ReadMask();
        return ship;
    }

    /// <summary>
    /// Level 1 designs for players that neither require nor unlock from another design. Their order
    /// matters: MissionAims builds its newcomer from the first.
    /// </summary>
    public static IEnumerable<ShipDesign> FirstShips =>
        DesignTables.ShipDesigns.All.Where(static design =>
            design is { ShipLevel: 1, RequiredShipDesignId: 0, UnlockFromShipDesignId: 0, ShipType: ShipType.Player });

    /// <summary>First ships, written as captains are, with the laser that every player builds first.</summary>
    public static IEnumerable<XElement> Starts(BattleSession world)
    {
        foreach (var design in FirstShips)
        {
            // The elements are copied because the next step changes them. ToList makes the copies
            // once; a lazy query would copy afresh for the record and bring RoomStatus back.
            var things =
                world.Designs.StartOf(design.ShipDesignId).Select(static thing => new XElement(thing)).ToList();
            foreach (var thing in things) thing.SetAttributeValue("RoomStatus", null);
            yield return new XElement("Captain", new XAttribute("Name", design.ShipDesignName),
                new XAttribute("ShipName", design.ShipDesignName), new XAttribute("Trophy", 0),
                new XAttribute("ShipDesignId", design.ShipDesignId), new XAttribute("Aim", "anything"), things,
                new XElement("Room", new XAttribute("RoomDesignId", LaserDesign), new XAttribute("Row", LaserRow),
                    new XAttribute("Column", LaserColumn), new XAttribute("Priority", 1)));
        }
    }

}
