/*
 * Checks what a room has made or regained after some time. Amounts aren't counted up step by step
 * but worked out from ManufactureStartDate and the current time, so the tests set that date to
 * Monday and then ask for a later moment. Queues work differently: UpdateManufactureQueue delivers
 * finished units to a stack and moves the start date on.
 */
namespace Quorvane.Game.Tests;

/// <summary>What time does to a room: production, charges, queues.</summary>
public sealed class RoomWorkTests : ShipFixture
{
    private static readonly RoomDesign Mine = new()
    {
        RoomDesignId = 1, ManufactureType = ItemType.Mineral, ManufactureRate = 0.05f, ManufactureCapacity = 100
    };

    public RoomWorkTests() =>
        SetItems(new ItemDesign { ItemDesignId = 10, ItemType = ItemType.Missile, BuildTime = 20, ItemSpace = 2 });

    /// <summary>
    /// The rate is 0.05 a second, so 600 seconds give 30. With a double boost for the first 300
    /// they count as 300 * 2 + 300 = 900 seconds, which gives 45. A start in the future gives 0,
    /// not a negative amount.
    /// </summary>
    [Theory]
    [InlineData(RoomStatus.Normal, 600, 0, 30)]
    [InlineData(RoomStatus.Normal, 9000, 0, 100)]
    [InlineData(RoomStatus.Normal, -50, 0, 0)]
    [InlineData(RoomStatus.Normal, 600, 300, 45)]      // half of the time with a double boost
    [InlineData(RoomStatus.Inventory, 600, 0, 0)]
    public void A_room_gathers_until_it_is_full(RoomStatus status, int seconds, int boosted, int produced)
    {
        SetRooms(Mine);
        var room = Room(1, status);
        room.ManufactureStartDate = Monday;
        Assert.Equal(produced, Production.Produced(room, Monday.AddSeconds(seconds), Monday.AddSeconds(boosted), 2));
    }

    /// <summary>
    /// Leave has to undo what Produced works out, boost included. A rest of 30 is worth 600 plain
    /// seconds. If the boost ended at 300, a start at 150 fits: 150 * 2 + 300 = 600.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(30, 0)]
    [InlineData(30, 300)]      // the boost ended in between
    [InlineData(30, 900)]
    public void Goods_that_did_not_fit_stay_in_the_room(int rest, int boosted)
    {
        SetRooms(Mine);
        var (room, now, boostEnd) = (Room(1), Monday.AddSeconds(600), Monday.AddSeconds(boosted));
        Production.Leave(room, rest, now, boostEnd, 2);
        Assert.Equal(rest, Production.Produced(room, now, boostEnd, 2));
    }

    [Theory]
    [InlineData("10x3")]
    [InlineData("99x5|10x3")]      // nobody knows the first any more
    public void A_queue_produces_one_unit_after_another(string queue)
    {
        SetRooms(new RoomDesign { RoomDesignId = 2, ManufactureType = ItemType.Missile, ManufactureCapacity = 10 });
        var (room, stack) = (Room(2), Item(10, 1));
        (room.ManufactureString, room.ManufactureStartDate) = (queue, Monday);
        // Three units of space 2 each; the unknown item takes up none.
        Assert.Equal(6, room.ManufactureSpaceUsed);
        Game.Frame(45);
        room.UpdateManufactureQueue();
        // The second call must add nothing. After 45 seconds two units of 20 are done, and the 5
        // seconds left over count towards the third because the start moves to 40, not to 45.
        room.UpdateManufactureQueue();
        Assert.Equal((3, "10x1", Monday.AddSeconds(40)),
            (stack.Quantity, room.ManufactureString, room.ManufactureStartDate));
    }

    [Fact]
    public void Ammunition_ordered_before_research_improved_it_is_built_as_the_newest_kind()
    {
        SetItems(new ItemDesign
        {
            ItemDesignId = 10, RootItemDesignId = 10, ItemType = ItemType.Missile, BuildTime = 20
        }, new ItemDesign { ItemDesignId = 110, RootItemDesignId = 10, ItemType = ItemType.Missile, BuildTime = 600 });
        SetRooms(new RoomDesign { RoomDesignId = 2, ManufactureType = ItemType.Missile, ManufactureCapacity = 10 });
        var (room, stack) = (Room(2), Item(110, 1));
        (room.ManufactureString, room.ManufactureStartDate) = ("10x3", Monday);
        Game.Frame(45);
        room.UpdateManufactureQueue();
        // The finished units join the stack of item 110, but the time stays that of the ordered
        // item 10: the third unit is due at 60, so 15 seconds remain.
        Assert.Equal((3, "10x1", 15), (stack.Quantity, room.ManufactureString, room.ManufactureTimeRemaining));
    }

    /// <summary>
    /// Storage counts the 7 missiles aboard. The shield adds 0.1 * 60 = 6 to the 5 it has. The
    /// laser making minerals shows only what it has produced, 6, limited by its ManufactureCapacity
    /// of 9. A room without charges gives null.
    /// </summary>
    [Theory]
    [InlineData(RoomType.Storage, ItemType.Missile, 0, "7/20")]      // what is aboard, not what the room says
    [InlineData(RoomType.Recycling, ItemType.None, 0, "5/20")]
    [InlineData(RoomType.Shield, ItemType.Capacity, 0.1f, "11/20")]   // regains its charges
    [InlineData(RoomType.Laser, ItemType.Mineral, 0.1f, "6/9")]
    [InlineData(RoomType.Laser, ItemType.Mineral, 10, "9/9")]
    [InlineData(RoomType.Bedroom, ItemType.None, 0, null)]
    public void Which_charges_are_shown_depends_on_what_a_room_does(RoomType type, ItemType product, float rate,
        string? shown)
    {
        SetRooms(new RoomDesign
        {
            RoomDesignId = 1, RoomType = type, ManufactureType = product, ManufactureRate = rate, Capacity = 20,
            ManufactureCapacity = product == ItemType.Mineral ? 9 : 0
        });
        var room = Room(1);
        Item(10, 7);
        (room.CapacityUsed, room.ManufactureStartDate) = (5, Monday);
        var charges = RoomCharges.Of(room, ship, Monday.AddSeconds(60));
        Assert.Equal(shown, charges is { } found ? $"{found.Used}/{found.Capacity}" : null);
    }

    /// <summary>
    /// Each design names the other as the one it is upgraded from, so a search that just follows
    /// these links would never end.
    /// </summary>
    [Fact]
    public void A_ring_of_upgrades_causes_no_endless_loop()
    {
        SetRooms(new() { RoomDesignId = 1, RootRoomDesignId = 1, Level = 1, UpgradeFromRoomDesignId = 2 },
            new() { RoomDesignId = 2, RootRoomDesignId = 1, Level = 2, UpgradeFromRoomDesignId = 1 });
        Assert.Equal(2, RoomManager.GetMaxLevelRoomDesignRecursively(RoomManager.GetRoomDesignById(1)!).RoomDesignId);
        Assert.Empty(SkinOffer.For(Room(1)));
    }
}
