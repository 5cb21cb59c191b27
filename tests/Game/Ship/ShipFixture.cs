/*
 * Gives ship tests a ship that already belongs to the player, a clock set to Monday and a matching
 * ship design. Derived tests fill the room and item tables with SetRooms and SetItems, then put
 * rooms and stock on the ship with Room and Item, which return the new object for further changes.
 */
namespace Quorvane.Game.Tests;

/// <summary>The player's ship of 4 × 3 cells, with tables that each test fills.</summary>
public abstract class ShipFixture : DesignFixture
{
    protected readonly QVMainShip ship = new() { ShipId = 1, ShipDesignId = 10, UserId = 5, ShipName = "Wren" };

    protected ShipFixture()
    {
        Game.Clock.SetDate(Monday);
        Player.OwnShip = ship;
        // The design's id must match the ship's ShipDesignId. The mask has one character for each
        // cell, 3 × 4 = 12.
        SetShips(new ShipDesign
        {
            ShipDesignId = 10, Rows = 3, Columns = 4, Mask = "111111331000", ServerHp = 20, RepairTime = 60,
            EquipmentCapacity = 50
        });
    }

    protected static void SetShips(params ShipDesign[] designs) => Set(static d => d.ShipDesignId, designs);
    protected static void SetRooms(params RoomDesign[] designs) => Set(static d => d.RoomDesignId, designs);
    protected static void SetItems(params ItemDesign[] designs) => Set(static d => d.ItemDesignId, designs);

    protected QVMainRoom Room(int design, RoomStatus status = RoomStatus.Normal, int row = 0, int column = 0)
    {
        // Ids count up from 1 and stay unique as long as rooms are only added.
        var room = new QVMainRoom
        {
            RoomId = ship.QVMainRooms.Count + 1, ShipId = ship.ShipId, RoomDesignId = design,
            RoomStatus = status, Row = row, Column = column
        };
        ship.AddRoom(room);
        return room;
    }

    protected QVMainItem Item(int design, int quantity)
    {
        var item = new QVMainItem
        {
            ItemId = ship.QVMainItems.Count + 1, ShipId = ship.ShipId, ItemDesignId = design, Quantity = quantity
        };
        ship.QVMainItems.Add(item);
        return item;
    }
}
