/*
 * Keeps snapshots of a ship's room positions, room rules and crew rules as XML in ShipLayout
 * records, and puts them back on a ship of the same design. SaveLayout checks name and slots, then
 * lets Write turn the ship into XML. LoadLayout parses that XML, stores standing rooms it doesn't
 * name, moves the others, judges the finished arrangement, and then restores the crew's rules.
 * Write and Rules must agree on the format: rules are the direct children of each Room or
 * Character element.
 */
using System.Xml.Linq;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Where the rooms are, and the rules of rooms and crew: players save these for a hull and restore them.
/// </summary>
internal static class ShipLayoutActions
{
    private const int MaxNameLength = 50;

    [Action("/ShipService/ListShipLayouts")]
    public static Reply ListLayouts(Ask ask)
    {
        Ships.CheckNamed(ask);
        return new Reply { { "ShipLayouts", ask.World.All<ShipLayout>(ask.PlayerId) } };
    }

    [Action("/ShipService/SaveShipLayout", Right = nameof(AlliancePermissions.canMoveRoom))]
    public static Reply SaveLayout(Ask ask)
    {
        var ship = Ships.Named(ask);
        var id = ask.Int("shipLayoutId");
        // Trimmed before it is measured, so a name of spaces only has length 0 and is refused.
        var name = ask.Text("shipLayoutName").Trim();
        if (name.Length is 0 or > MaxNameLength)
            throw new Refusal("A name must have {0} to {1} characters.") { Filling = [1, MaxNameLength] };
        // Only a new layout (id 0) needs a free slot, so overwriting works when all are taken.
        // Slots count per ship design: with 3, the third new layout passes (2 >= 3 is false) and
        // the fourth is refused.
        if (id == 0 && ask.World.All<ShipLayout>(ask.PlayerId).Count(layout => layout.ShipDesignId == ship.ShipDesignId)
                >= Slots(ask))
            throw new Refusal("You can't keep another layout.");
        var layout = id == 0 ? new ShipLayout { ShipLayoutType = ShipLayoutType.Custom } : ask.Own<ShipLayout>(id);
        layout.ShipId = ship.ShipId;
        layout.ShipDesignId = ship.ShipDesignId;
        layout.ShipLayoutName = name;
        layout.HasLabRoom = ship.QVMainRooms.Any(static room => room.RoomType == RoomType.Research
            && room.RoomStatus != RoomStatus.Inventory);
        layout.Xml = Write(ship);
        ask.Save(layout);
        return new Reply { layout };
    }

    /// <summary>Rooms added since go to the inventory. If a room still can't have its place, nothing moves.</summary>
    [Action("/ShipService/GetShipLayout2", Right = nameof(AlliancePermissions.canMoveRoom))]
    public static Reply LoadLayout(Ask ask)
    {
        var (ship, layout) = (ask.Ship, ask.Own<ShipLayout>(ask.Int("shipLayoutId")));
        if (layout.ShipDesignId != ship.ShipDesignId) throw new Refusal("This layout is for another ship.");
        if (ship.LayoutObstacle(ask.Now) is { } reason) throw new Refusal(reason);
        var saved = XElement.Parse(layout.Xml);
        var places = saved.Elements("Room").ToDictionary(static room => World.Number(room, "RoomId"));

        // Standing rooms that the layout doesn't name. The right to remove rooms is needed only if
        // there are some.
        var unplaced = ship.QVMainRooms.Where(room => room.RoomStatus != RoomStatus.Inventory
            && !places.ContainsKey(room.RoomId)).ToList();
        if (unplaced.Count > 0) ask.Need(static may => may.canRemoveRoom);
        unplaced.ForEach(room => Rooms.Store(ask, room));
        // Starts from the ship's present rooms, so a saved room that is gone is skipped, while one
        // in the inventory is brought back.
        var placed = ship.QVMainRooms.Where(room => places.ContainsKey(room.RoomId)).ToList();
        foreach (var room in placed)
        {
            var place = places[room.RoomId];
            var (row, column) = (World.Number(place, "Row"), World.Number(place, "Column"));
            if (room.RoomStatus == RoomStatus.Inventory) room.LeaveStorage(row, column, ask.Now);
            else
            {
                room.Row = row;
                room.Column = column;
            }
            room.RoomActions = Rules<QVRoomAction>(place);
        }
        // Judged only after every room has its new position: checked one by one, two rooms trading
        // places would collide. A result that offers a swap counts as a misfit too.
        if (placed.Exists(room => room.RoomDesign is not { } design
            || RoomSpace.Judge(ship, design, room.Row, room.Column, room) is { IsInvalid: true } or { Swap: not null }))
            throw new Refusal("This layout doesn't fit your rooms any more.");
        placed.ForEach(room => ask.Save(room));

        foreach (var member in saved.Elements("Character"))
        {
            // Crew who have left the ship are skipped, and crew missing from the layout keep their
            // present rules.
            if (ship.QVMainCharacters.FirstOrDefault(crew => crew.CharacterId == World.Number(member, "CharacterId"))
                    is not { } crew)
                continue;
            crew.CharacterActions = Rules<QVCharacterAction>(member);
            ask.Save(crew);
        }
        return [];
    }

    /// <summary>The number of places for layouts: as many as the research says, and one more for VIP players.</summary>
    private static int Slots(Ask ask)
    {
        // Without completed research the base is 0, which leaves a VIP player one slot and others
        // none.
        var research = ResearchManager.GetHighestCompletedResearchOfType(ResearchDesignType.ShipLayoutCapacity);
        var researched = research?.ResearchDesign?.Argument ?? 0;
        return ask.Player.IsVIP ? researched + 1 : researched;
    }

    /// <summary>
    /// Rooms in the inventory are left out, so loading stores them again if they stand by then.
    /// </summary>
    private static string Write(QVMainShip ship) => new XElement("Layout",
        ship.QVMainRooms.Where(static room => room.RoomStatus != RoomStatus.Inventory)
            .Select(static room => new XElement("Room", new XAttribute("RoomId", room.RoomId),
                new XAttribute("Row", room.Row), new XAttribute("Column", room.Column),
                room.RoomActions.Select(static rule => XElement.Parse(rule.Serialize())))),
        ship.QVMainCharacters.Select(static crew => new XElement("Character",
            new XAttribute("CharacterId", crew.CharacterId), crew.CharacterActions.Select(static rule =>
                XElement.Parse(rule.Serialize()))))).ToString(SaveOptions.DisableFormatting);

    /// <summary>
    /// Reads every child element as a rule, so any other kind of child in Room or Character would
    /// be taken for one.
    /// </summary>
    private static List<T> Rules<T>(XElement owner) where T : QVObject => [.. owner.Elements()
        .Select(static rule => QVObject.Deserialize<T>(rule.ToString(SaveOptions.DisableFormatting)))];
}
