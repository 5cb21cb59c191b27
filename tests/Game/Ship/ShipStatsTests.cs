namespace Quorvane.Game.Tests;

public sealed class ShipStatsTests : ShipFixture
{
    [Fact]
    public void Hull_rooms_add_hit_points_and_the_hull_repairs_itself()
    {
        SetRooms(new() { RoomDesignId = 1, RoomType = RoomType.Hull, Capacity = 5 },
            new() { RoomDesignId = 2, RoomType = RoomType.Hull, Capacity = 10 });
        Room(1);
        Room(2, RoomStatus.Inventory);
        Assert.Equal(3500, ship.MaxHp);
        Room(1);
        Assert.Equal(3500, ship.MaxHp);
        ship.ClearBonusHpCache();
        Assert.Equal(4000, ship.MaxHp);

        (ship.Hp, ship.UpdateDate) = (10, Monday.AddMinutes(-10));
        Assert.Equal(20, ship.ShipCurrentHP);
        ship.UpdateDate = Monday.AddHours(-5);
        Assert.Equal(40, ship.ShipCurrentHP);
    }

    [Fact]
    public void Shields_and_reactors_count_while_they_work()
    {
        SetRooms(new() { RoomDesignId = 1, RoomType = RoomType.Shield, Capacity = 4 },
            new() { RoomDesignId = 2, RoomType = RoomType.Reactor, ServerMaxPowerGenerated = 12 },
            new() { RoomDesignId = 3, RoomType = RoomType.Shield, ConstructionTime = 600 });
        Room(1).Hp = 100;
        Room(1);
        Room(2);
        var rising = Room(1, RoomStatus.Upgrading);
        (rising.UpgradeRoomDesignId, rising.ConstructionStartDate) = (3, Monday);
        Assert.Equal((800, 400, 12), (ship.MaxShield, ship.AvailableShield, ship.MaxPower));
        Game.Clock.SetDate(Monday.AddMinutes(11));
        Assert.Equal(1200, ship.MaxShield);
    }

    [Fact]
    public void Research_enlarges_each_store()
    {
        SetRooms(new RoomDesign
        {
            RoomDesignId = 1, RoomType = RoomType.Storage, ManufactureType = ItemType.Equipment, Capacity = 30
        });
        Set(static d => d.ResearchDesignId, new ResearchDesign
        {
            ResearchDesignId = 1, ResearchDesignType = ResearchDesignType.StorageModifier, Argument = 25
        },
            new ResearchDesign
            {
                ResearchDesignId = 2, ResearchDesignType = ResearchDesignType.StorageIncrease, Argument = 10
            });
        Set(static r => r.ResearchDesignId,
            new QVResearch { ResearchDesignId = 1, ResearchState = ResearchState.Completed },
            new QVResearch { ResearchDesignId = 2, ResearchState = ResearchState.Completed });
        Room(1);
        Assert.Equal(97, ship.ItemCapacity);
    }

    [Theory]
    [InlineData(40, false)]
    [InlineData(39, true)]
    public void A_reward_must_fit_into_the_store(int held, bool fits)
    {
        SetItems(new() { ItemDesignId = 1, ItemSpace = 2, ItemType = ItemType.Equipment },
            new() { ItemDesignId = 2, ItemSpace = 5 },
            new() { ItemDesignId = 3, ItemSpace = 1, ItemType = ItemType.Equipment });
        Item(3, held);
        // What can't be read isn't given either.
        Assert.Equal(fits, ship.CheckRewardSpace("1x3|item:1x30|2x1"));
    }

    [Fact]
    public void A_change_of_hull_within_a_level_takes_a_tenth_of_the_time()
    {
        SetShips(new ShipDesign { ShipDesignId = 10, ShipLevel = 2 },
            new ShipDesign { ShipDesignId = 11, ShipLevel = 2, UpgradeTime = 3605 },
            new ShipDesign { ShipDesignId = 12, ShipLevel = 3, UpgradeTime = 3605 });
        (ship.UpgradeShipDesignId, ship.UpgradeStartDate) = (11, Monday);
        Assert.Equal(360, ship.UpgradeTimeRemaining);
        ship.UpgradeShipDesignId = 12;
        Assert.Equal(3605, ship.UpgradeTimeRemaining);
    }

    [Fact]
    public void A_rule_finds_its_ammunition()
    {
        SetItems(new() { ItemDesignId = 7, ItemType = ItemType.Missile, Rank = 2, MineralCost = 10, GasCost = 5 },
            new() { ItemDesignId = 4, ItemType = ItemType.Missile, Rank = 2, MineralCost = 8, GasCost = 7 },
            new() { ItemDesignId = 9, ItemType = ItemType.Craft, Rank = 1, CraftDesignId = 1 },
            new() { ItemDesignId = 3, ItemType = ItemType.Craft, Rank = 1, CraftDesignId = 1 },
            new() { ItemDesignId = 5, ItemType = ItemType.Craft, Rank = 1, CraftDesignId = 2 });
        Set(static d => d.CraftDesignId, new CraftDesign { CraftDesignId = 1, Hp = 30 },
            new CraftDesign { CraftDesignId = 2, Hp = 20 });
        foreach (var design in (int[])[7, 4, 9, 3, 5]) Item(design, 1);
        Assert.Equal(4, ship.FindItemByValue(true, ItemType.Missile, 2)!.ItemDesignId);
        Assert.Equal(3,
            ship.FindCraftItemByConditionTypeParameter(ConditionTypeParameter.MaxHp, true, 1, 0)!.ItemDesignId);
        Assert.Equal(5,
            ship.FindCraftItemByConditionTypeParameter(ConditionTypeParameter.MaxHp, false, 1, 0)!.ItemDesignId);
        Assert.Null(ship.FindMissileItemByConditionTypeParameter(ConditionTypeParameter.Speed, true, 3, 0));
    }

    [Fact]
    public void A_count_includes_rooms_of_higher_levels()
    {
        SetRooms(new() { RoomDesignId = 1, RootRoomDesignId = 1, Level = 1 },
            new() { RoomDesignId = 101, RootRoomDesignId = 1, Level = 2 },
            new() { RoomDesignId = 201, RootRoomDesignId = 1, Level = 3 });
        Room(1);
        Room(101);
        Room(201, RoomStatus.Inventory);
        Assert.Equal((1, 2), (ship.CountRoomsByRootRoomDesignAndLevel(1, 2, false),
            ship.CountRoomsByRootRoomDesignAndLevel(1, 2, true)));
    }
}
