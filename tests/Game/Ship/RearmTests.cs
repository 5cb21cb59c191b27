/*
 * Checks what it costs to rearm a ship and when rearming is offered. The constructor fills the
 * item and room tables, each test adds rooms and stock to the fixture's ship, and Tally reads one
 * category of GetRearmCosts as current amount, maximum and cost. Room design 1 builds and stores
 * missiles, while room design 2 holds charges. Costs depend on whether the player is at a
 * starbase, so that flag must be set before the costs are read.
 */
namespace Quorvane.Game.Tests;

public sealed class RearmTests : ShipFixture
{
    private readonly ItemDesign rocket = new()
    {
        ItemDesignId = 1, ItemType = ItemType.Missile, Rank = 1, ItemSpace = 5, PlayerManufactureCostString = "gas:30",
        StarbaseManufactureCostString = "supply:40"
    };

    public RearmTests()
    {
        SetItems(rocket, new ItemDesign
        {
            ItemDesignId = 2, Flags = (int)ItemDesignFlagType.UsedItem, PlayerManufactureCostString = "mineral:50"
        }, new ItemDesign { ItemDesignId = 3, ItemType = ItemType.Missile, Rank = 1 });
        // The first room stores 20 / 5 = 4 rockets. The second pays 2 gas for each missing charge.
        SetRooms(new()
        {
            RoomDesignId = 1, ManufactureType = ItemType.Missile, ItemRank = 1, Capacity = 20, ManufactureCapacity = 10
        }, new() { RoomDesignId = 2, Capacity = 10, RefillCostString = "gas:2" });
    }

    private (int Current, int Maximum, int Cost) Tally(AmmoCategory kind)
    {
        ship.GetRearmCosts(out var all, out _, out _, out _);
        return (all[kind].currentAvailableItems, all[kind].maximumAvailableItems, all[kind].rearmCost);
    }

    [Theory]
    [InlineData(0, 0, 120)]
    [InlineData(3, 3, 30)]
    [InlineData(4, 4, 0)]
    public void Missiles_are_built_up_to_the_target(int held, int current, int cost)
    {
        // Only the first entry counts towards the maximum of 4: item 3 has neither space nor cost,
        // and item 99 is not in the table. With 3 rockets held, one is missing and costs 30.
        Room(1).TargetManufactureString = "item:1x4|item:3x9|item:99x1";
        if (held > 0) Item(1, held);
        Assert.Equal((current, 4, cost), Tally(AmmoCategory.Ammo));
        Assert.Equal(cost > 0, ship.IsRearmAvailable());
    }

    /// <summary>The store holds four.</summary>
    [Theory]
    [InlineData("item:1x2", "item:1x4", 1, 3, 4, 30)]     // one is there, two are coming, one is missing
    [InlineData("item:1x3", "item:4x4", 0, 3, 1, 30)]     // three others are coming: there is room for one
    [InlineData("item:1x4", "item:1x4", 0, 4, 4, 0)]
    public void What_is_being_built_is_counted_once(string queue, string target, int held, int current, int max,
        int cost)
    {
        // Item 4 takes the same space and costs the same as the rocket, so the rows differ only in
        // which kind fills the store.
        SetItems(rocket, new ItemDesign
        {
            ItemDesignId = 4, ItemType = ItemType.Missile, Rank = 1, ItemSpace = 5,
            PlayerManufactureCostString = "gas:30"
        });
        // The building starts at the date the fixture gave the clock, so no building time has
        // passed and the whole queue is still on its way.
        var room = Room(1);
        (room.ManufactureString, room.TargetManufactureString, room.ManufactureStartDate) = (queue, target, Monday);
        room.RoomDesign!.ManufactureCapacity = 40;
        if (held > 0) Item(1, held);
        Assert.Equal((current, max, cost), Tally(AmmoCategory.Ammo));
    }

    [Fact]
    public void Charges_and_broken_modules_count()
    {
        var room = Room(2);
        room.CapacityUsed = 4;
        room.ModuleItems = [Item(2, 1)];
        // Six of ten charges are missing, at 2 gas each. The used module counts as none of one,
        // and replacing it costs its 50 minerals.
        Assert.Equal((4, 10, 12), Tally(AmmoCategory.Charge));
        Assert.Equal((0, 1, 50), Tally(AmmoCategory.Module));
        ship.GetRearmCosts(out _, out var minerals, out var gas, out var supplies);
        Assert.Equal((50, 12, 0), (minerals, gas, supplies));
        Player.AtStarbase = true;
        ship.GetRearmCosts(out _, out minerals, out gas, out supplies);
        // At a starbase the 12 for charges is due in supplies. The module has no starbase cost and
        // adds nothing.
        Assert.Equal((0, 0, 12), (minerals, gas, supplies));
    }

    [Fact]
    public void A_room_that_is_busy_adds_nothing()
    {
        var room = Room(2);
        room.rearming = true;
        Assert.Equal((0, 0, 0), Tally(AmmoCategory.Charge));
        Assert.False(ship.IsFullRearmAvailable());
        Room(1).ManufactureString = "item:1x1";
        // The first room is still rearming, so the added room with its queued missile is what
        // makes the difference.
        Assert.True(ship.IsFullRearmAvailable());
    }
}
