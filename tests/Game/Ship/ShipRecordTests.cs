namespace Quorvane.Game.Tests;

public sealed class ShipRecordTests : ShipFixture
{
    [Theory]
    [InlineData("5@10-20-2|7@-3--4-1", "5@10-20-2|7@-3--4-1")]
    [InlineData("12@-3.5--2", "12@-3.5--2-1")]
    [InlineData(" 12 @ 0.25 - 3 - 9 ", "12@0.25-3-5")]
    [InlineData("12@1-2-0.1", "12@1-2-0.2")]
    [InlineData("12@1|x@1-2|7@1-2-1", "7@1-2-1")]
    [InlineData("  ", "")]
    public void Stickers_keep_their_places(string text, string expected)
    {
        var other = new QVShip { ShipId = 2, StickerString = text };
        Assert.Equal(expected, other.StickerString);
    }

    [Fact]
    public void A_sticker_very_close_to_the_middle_can_be_read_back()
    {
        var other = new QVShip { ShipId = 2, UsedStickers = [new() { itemDesignId = 3, xPos = 1e-5f, yPos = -1e-5f }] };
        Assert.Equal("3@0.00001--0.00001-1", other.StickerString);
        Assert.Equal(-1e-5f, StickerText.Read(other.StickerString)[0].yPos);
    }

    [Fact]
    public void Copying_a_ship_keeps_its_stickers_and_its_hull()
    {
        ship.MapFrom(new QVShip { ShipId = 1, Hp = 12.5, StickerString = "5@1-2" });
        Assert.Equal((1250, 1250), (ship.ConvertedHp, ship.InitialHP));
        Assert.Single(ship.UsedStickers);
    }

    [Theory]
    [InlineData("<Ship ShipStatus=\"Attacking\" UpdateDate=\"2026-01-02T10:20:30.987\"/>", ShipStatus.Attacking,
        "2026-01-02T10:20:30")]
    [InlineData("<Ship ShipStatus=\"attacking\" UpdateDate=\"\"/>", ShipStatus.Online, "")]
    [InlineData("<Ship ShipStatus=\"2\"/>", ShipStatus.Online, "")]
    public void A_ships_status_and_date_are_read_if_they_are_valid(string xml, ShipStatus status, string date)
    {
        var read = QVObject.Deserialize<QVShip>(xml);
        Assert.Equal((status, date), (read.ShipStatus, XmlValues.WriteOrNoDate(read.UpdateDate)));
    }

    [Fact]
    public void A_ship_is_read_with_everything_aboard()
    {
        var read = QVObject.Deserialize<QVMainShip>("""
            <Ship ShipId="1"><Rooms><Room RoomId="4"/></Rooms><Characters><Character CharacterId="6" CharacterName="Juno"/></Characters><Items><Item ItemId="8" ShipId="1"/></Items></Ship>
            """);
        Assert.Equal((4, 6, 8),
            (read.Rooms[0].RoomId, read.Characters[0].CharacterId, read.ItemsBelongingToShip[0].ItemId));
        Assert.Equal(read.Serialize(), QVObject.Deserialize<QVMainShip>(read.Serialize()).Serialize());
    }

    [Fact]
    public void News_of_a_known_room_keeps_its_record()
    {
        var room = Room(1);
        var all = ship.Rooms;
        ship.AddRoom(new QVMainRoom { RoomId = room.RoomId, Row = 2 });
        Assert.Same(all, ship.Rooms);
        Assert.Equal(2, room.Row);
    }

    [Fact]
    public void A_battles_reply_adds_and_replaces_rooms_and_keeps_the_rest()
    {
        var (kept, _) = (Room(1), Room(1));
        ship.AddDataFromShip(
            new QVMainShip { ShipId = 1, Hp = 3, QVMainRooms = [new() { RoomId = 2, Row = 1 }, new() { RoomId = 9 }] });
        Assert.Equal([1, 2, 9], ship.Rooms.Select(static room => room.RoomId));
        Assert.Same(kept, ship.Rooms[0]);
        Assert.Equal((1, 3), (ship.Rooms[1].Row, ship.Hp));
    }

    [Fact]
    public void An_upgraded_missile_replaces_the_old_stack_and_upgraded_gear_doesnt()
    {
        SetItems(new() { ItemDesignId = 1, ItemType = ItemType.Missile },
            new() { ItemDesignId = 2, ItemType = ItemType.Missile, ParentItemDesignId = 1 },
            new() { ItemDesignId = 3, ItemType = ItemType.Equipment },
            new() { ItemDesignId = 4, ItemType = ItemType.Equipment, ParentItemDesignId = 3 });
        Item(1, 5);
        Item(3, 1);
        ship.AddItemToShip(new QVMainItem { ItemId = 20, ShipId = 1, ItemDesignId = 2 });
        ship.AddItemToShip(new QVMainItem { ItemId = 21, ShipId = 1, ItemDesignId = 4 });
        Assert.Equal([3, 2, 4], ship.Items.Select(static item => item.ItemDesignId));
    }

    [Fact]
    public void Only_the_ships_own_kind_of_item_can_be_added()
    {
        ship.AddItemToShip(new QVItem { ItemId = 1 });
        Game.ExpectError("must be of type QVMainItem");
        Assert.Empty(ship.Items);
    }

    [Fact]
    public void A_mask_is_read_row_by_row()
    {
        ship.ReadMask();
        Assert.Equal((4, 3, 1, 3, 0), (ship.columns, ship.rows, ship.mask[3, 0], ship.mask[2, 1], ship.mask[3, 2]));
        SetShips(new ShipDesign { ShipDesignId = 11, Rows = 2, Columns = 3, Mask = "1x1" });
        var odd = new QVShip { ShipDesignId = 11 };
        odd.ReadMask();
        Assert.Equal((1, 0, 1, 0), (odd.mask[0, 0], odd.mask[1, 0], odd.mask[2, 0], odd.mask[0, 1]));
    }
}
