using System.Xml.Linq;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Arrangements of rooms that players save and put back.</summary>
internal static class ShipLayoutActions
{
    private const int MostLayouts = 10, LongestName = 50;

    [Action("/ShipService/ListShipLayouts")]
    public static Reply ListLayouts(Ask ask)
    {
        Ships.Named(ask);
        return new Reply { { "ShipLayouts", ask.World.All<ShipLayout>(ask.PlayerId) } };
    }

    [Action("/ShipService/SaveShipLayout")]
    public static Reply SaveLayout(Ask ask)
    {
        var (ship, id, name) = (Ships.Named(ask), ask.Int("shipLayoutId"), ask.Text("shipLayoutName").Trim());
        if (name.Length is 0 or > LongestName) throw new Refusal($"A name has 1 to {LongestName} characters.");
        if (id == 0 && ask.World.All<ShipLayout>(ask.PlayerId).Count(layout => layout.ShipDesignId == ship.ShipDesignId) >= MostLayouts)
            throw new Refusal("You have no room for another layout.");
        var layout = id == 0 ? new ShipLayout { ShipLayoutType = ShipLayoutType.Custom } : ask.Own<ShipLayout>(id);
        var rooms = ask.World.Rows(ask.PlayerId, "Room");
        (layout.ShipId, layout.ShipDesignId, layout.ShipLayoutName) = (ship.ShipId, ship.ShipDesignId, name);
        layout.HasLabRoom = rooms.Exists(static room => DesignOf(room)?.RoomType == RoomType.Research);
        layout.Xml = new XElement("Rooms", rooms.Select(static room =>
            new XElement("Room", room.Attribute("RoomId"), room.Attribute("Row"), room.Attribute("Column")))).ToString(SaveOptions.DisableFormatting);
        ask.Save(layout);
        return new Reply { layout };
    }

    /// <summary>Moves the rooms that the player still has. Where that leaves two in one place, nothing moves.</summary>
    [Action("/ShipService/GetShipLayout2")]
    public static Reply LoadLayout(Ask ask)
    {
        var (ship, layout) = (ask.Ship, ask.Own<ShipLayout>(ask.Int("shipLayoutId")));
        if (layout.ShipDesignId != ship.ShipDesignId) throw new Refusal("This layout is for another ship.");
        var places = XElement.Parse(layout.Xml).Elements().ToDictionary(static room => World.Number(room, "RoomId"));
        var rooms = ask.World.Rows(ask.PlayerId, "Room");
        foreach (var room in rooms)
        {
            if (!places.TryGetValue(World.Number(room, "RoomId"), out var place)) continue;
            room.SetAttributeValue("Row", place.Attribute("Row")?.Value);
            room.SetAttributeValue("Column", place.Attribute("Column")?.Value);
        }
        var taken = new HashSet<(int, int)>();
        if (!rooms.SelectMany(Cells).All(taken.Add)) throw new Refusal("This layout doesn't fit your rooms any more.");
        foreach (var room in rooms) ask.World.Save(ask.PlayerId, room);
        return [];
    }

    private static IEnumerable<(int, int)> Cells(XElement room) =>
        from row in Enumerable.Range(World.Number(room, "Row"), DesignOf(room)?.Rows ?? 1)
        from column in Enumerable.Range(World.Number(room, "Column"), DesignOf(room)?.Columns ?? 1)
        where room.Attribute("RoomStatus")?.Value != nameof(RoomStatus.Inventory)
        select (row, column);

    private static RoomDesign? DesignOf(XElement room) => Designs.Find<RoomDesign>(World.Number(room, "RoomDesignId"));
}
