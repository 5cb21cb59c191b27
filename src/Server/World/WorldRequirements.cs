/*
 * Registers with RequirementValues.Current how to look up each value a requirement can name, so
 * that Answer has to run before such texts are evaluated against this world. Amounts, rooms and
 * crew are read from the rows of the ship's owner at each question, capacities from the ship's
 * design. The keys that end in a colon take the id they are handed as a design's id.
 */
using System.Xml.Linq;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Answers from the rows of a ship's owner what requirement texts ask about the ship.</summary>
internal static class WorldRequirements
{
    public static void Answer(World world)
    {
        var values = RequirementValues.Current;
        values.OfShip("gas", (ship, _) => Items(world, ship, QVResourceGroup.GasItemDesignId));
        values.OfShip("mineral", (ship, _) => Items(world, ship, QVResourceGroup.MineralItemDesignId));
        values.OfShip("gascapacity", static (ship, _) => ship.ShipDesign?.GasCapacity);
        values.OfShip("mineralcapacity", static (ship, _) => ship.ShipDesign?.MineralCapacity);
        values.OfShip("item:", (ship, id) => Items(world, ship, id));
        // A room without a RoomStatus counts here as well; one in the inventory counts only for
        // "allrooms:".
        values.OfShip("room:", (ship, id) => Rooms(world, ship, id).Count(static room => room.Attribute("RoomStatus")?.Value != nameof(RoomStatus.Inventory)));
        values.OfShip("allrooms:", (ship, id) => Rooms(world, ship, id).Count());
        values.OfShip("character:", (ship, id) => world.Rows(ship.UserId, "Character").Count(crew => World.Number(crew, "CharacterDesignId") == id));
    }

    /// <summary>
    /// Takes the quantity of the first matching row, and 0 if the owner has none.
    /// </summary>
    private static double Items(World world, QVShip ship, int design) => world.All<QVItem>(ship.UserId).Find(item => item.ItemDesignId == design)?.Quantity ?? 0;

    /// <summary>Rooms of the same chain, at least as far up.</summary>
    private static IEnumerable<XElement> Rooms(World world, QVShip ship, int id) => Designs.Find<RoomDesign>(id) is not { } wanted ? [] :
        world.Rows(ship.UserId, "Room").Where(room => Designs.Find<RoomDesign>(World.Number(room, "RoomDesignId")) is { } design
            && design.RootRoomDesignId == wanted.RootRoomDesignId && design.Level >= wanted.Level);
}
