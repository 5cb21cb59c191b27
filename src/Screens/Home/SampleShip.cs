/*
 * Rebuilds the player's ship in place as a crowded sample. Fill switches the design, clears rooms
 * and crew, covers the grid with rooms, then adds stored rooms, crew and items. The order counts:
 * crew are assigned to rooms that were just placed, and one id counter runs through all of it.
 * Items already on the ship are kept.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Gives the player a ship full of rooms, crew and items: for pictures and measurements.</summary>
public static class SampleShip
{
    /// <summary>The largest ship that a Sparrow can be upgraded to, and one in between.</summary>
    public const int Largest = 5, Osprey = 3;

    /// <param name="aboard">Crew in rooms; the others wait in the inventory, with the items and some rooms.</param>
    public static void Fill(int shipDesignId, int aboard, int stored, int stacks)
    {
        if (ShipManager.Instance.PlayerShip is not { } ship) return;
        LoginNotices.newsAlreadyShown = true;
        Preferences.Current.SetInt("HasReviewed", 1);
        ship.ShipDesignId = shipDesignId;
        ship.ReadMask();
        // ToList makes a copy to walk through, since removing from a collection while enumerating
        // it would throw.
        foreach (var room in ship.QVMainRooms.ToList()) ship.RemoveRoom(room);
        foreach (var crew in ship.QVMainCharacters.ToList()) ship.QVMainCharacters.Remove(crew);

        // Leaves one design for each room type: the first in the table at level 1 with a logo.
        var rooms = DesignTables.RoomDesigns.All.Where(static design => design is { Level: 1, LogoSpriteId: not 0 })
            .DistinctBy(static design => design.RoomType).ToList();
        var lastId = 999;
        // Runs on from cell to cell, so that the kinds take turns. With 3 designs, a cell that
        // takes the second leaves 2 here, and the next cell tries the third, then the first.
        var next = 0;
        for (var row = 0; row < ship.rows; row++)
        {
            for (var column = 0; column < ship.columns; column++)
            {
                // Each design gets one try per cell. A cell where none fits stays empty and moves
                // the turn by a full round, so the next cell starts with the same design.
                for (var tried = 0; tried < rooms.Count; tried++)
                {
                    var design = rooms[next % rooms.Count];
                    next++;
                    if (RoomSpace.Judge(ship, design, row, column, moving: null).IsInvalid) continue;
                    ship.AddRoom(Room(ship, design, NewId(), RoomStatus.Normal, row, column));
                    break;
                }
            }
        }
        // Three of the first kind are in the store, and two of the second.
        foreach (var design in rooms.Take(6).Concat(rooms.Take(2)).Concat(rooms.Take(1)))
            ship.AddRoom(Room(ship, design, NewId(), RoomStatus.Inventory, row: 0, column: 0));

        var homes = ship.Rooms.Where(static room => room.RoomStatus == RoomStatus.Normal).ToList();
        var people = DesignTables.CharacterDesigns.All.Where(static design => !design.IsCaptain).ToList();
        for (var i = 0; i < aboard + stored; i++)
        {
            // Designs repeat once the crew outnumber them. Crew share rooms in pairs: with 3
            // rooms, 0 and 1 go to the first, 2 and 3 to the second, and 6 is back in the first.
            // RoomId 0 means no room.
            var design = people[i % people.Count];
            ship.AddCharacterToShip(new QVMainCharacter
            {
                CharacterId = NewId(), CharacterDesignId = design.CharacterDesignId,
                CharacterName = design.CharacterDesignName, Level = 1 + i % 9,
                ShipId = ship.ShipId, OwnerShipId = ship.ShipId,
                RoomId = i < aboard && homes.Count > 0 ? homes[i / 2 % homes.Count].RoomId : 0,
            });
        }
        foreach (var design in DesignTables.ItemDesigns.All.Where(static design =>
            design.ItemType == ItemType.Equipment).Take(stacks))
        {
            // The id also sets the quantity, which stays within 1 to 4: id 1043 gives 1 + 1044 % 4
            // = 1.
            var id = NewId();
            ship.AddItemToShip(new QVMainItem
            {
                ItemId = id, ItemDesignId = design.ItemDesignId, ShipId = ship.ShipId, Quantity = 1 + (id + 1) % 4
            });
        }
        int NewId()
        {
            // Counts up before returning, so the first id is 1000.
            lastId++;
            return lastId;
        }
    }

    private static QVMainRoom Room(QVShip ship, RoomDesign design, int id, RoomStatus status, int row, int column) =>
        new()
        {
            RoomId = id, RoomDesignId = design.RoomDesignId, ShipId = ship.ShipId, RoomStatus = status, Row = row,
            Column = column, ManufactureStartDate = SharedManager.CurrentTime()
        };
}
