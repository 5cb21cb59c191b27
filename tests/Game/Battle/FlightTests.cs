namespace Quorvane.Game.Tests;

/// <summary>What flies between the ships, and what comes after it, worked out by hand.</summary>
public sealed class FlightTests : FightFixture
{
    [Fact]
    public void Each_shot_hits_once_it_has_flown_its_own_distance()
    {
        var dart = new MissileDesign
        {
            MissileDesignId = 1, MissileType = MissileType.Rocket, FlightType = FlightType.Linear, SystemDamage = 1,
            Speed = 10
        };
        Set(static d => d.MissileDesignId, dart);
        Begin(Tube(), Tube());
        foreach (var id in (int[])[1, 2])
            BattleController.Instance!.effects.AttackFromRoomWithMissile((WeaponRoomEntity)Room(id), Room(100 + id),
                dart, 1, 1, null, 1);

        // Rooms are at -100, -50, 50 and 100: from its muzzle one has 167.5 to fly, the other 67.5.
        var (far, near) = (Room(101).Hp, Room(102).Hp);
        Run(6);
        Assert.Equal(near, Room(102).Hp);
        Run(1);
        Assert.True(Room(102).Hp < near);
        Run(9);
        Assert.Equal(far, Room(101).Hp);
        Run(1);
        Assert.True(Room(101).Hp < far);
    }

    [Fact]
    public void Squadrons_of_both_sides_fly_equally_fast()
    {
        var wasp = Wasp();
        // The server that judges the battle doesn't know it.
        FeatureManager.minCraftReloadPowerMod = 2;
        Begin(Hangar());
        var (left, right) = (Room(1).PositionInWorld, Room(101).PositionInWorld);
        var (ours, theirs) = (Launch(1, 101, wasp), Launch(101, 1, wasp));
        Run(4);
        Assert.Equal(40, Vector2Double.Distance(left, ours.Position), 6);
        Assert.Equal(40, Vector2Double.Distance(right, theirs.Position), 6);
    }

    [Fact]
    public void A_hangar_launches_again_when_its_squadron_is_back()
    {
        Wasp();
        Begin(Hangar(), Design(RoomType.Reactor, made: 40));
        Room(1).AssignPower(2);
        var hangar = (CarrierRoomEntity)Room(1);
        hangar.TargetRoom = Room(101);
        Run(30);
        Assert.Equal((1, 1), (hangar.launchIndex, hangar.DeployCount));
        Run(300);
        Assert.InRange(hangar.launchIndex, 2, 6);
    }

    [Fact]
    public void An_android_takes_the_place_of_one_that_fell()
    {
        var android = Person(hp: 1);
        Join(2, android);
        Set(static d => d.ItemDesignId,
            new ItemDesign { ItemDesignId = 1, ItemType = ItemType.Android, CharacterDesignId = 1 });
        var bay = Design(RoomType.Android, power: 2);
        (bay.Range, bay.ReloadTime, bay.CategoryType) = (1, 20, CategoryType.Support);
        Begin(bay, Design(RoomType.Reactor, made: 40));
        Room(1).AssignPower(2);
        ((QVBattleRoom)Room(1).Room!).AmmoItem = new QVBattleItem { ItemDesignId = 1, Quantity = 3 };
        Run(100);
        var first = Assert.Single(Own.Crew, static member => member.isAndroid);
        Assert.Equal(android.MaxCharacterLevel, first.Character.Level);
        first.CharacterDie();
        Run(100);
        Assert.Single(Own.Crew, static member => member is { isAndroid: true, IsAlive: true });
    }

    private static RoomDesign Tube()
    {
        var tube = Design(RoomType.Missile, power: 2);
        (tube.MissileDesignId, tube.CategoryType) = (1, CategoryType.Weapon);
        return tube;
    }

    private static RoomDesign Hangar()
    {
        var hangar = Design(RoomType.Carrier, power: 2);
        (hangar.CraftDesignId, hangar.CategoryType, hangar.Range, hangar.ReloadTime) = (1, CategoryType.Weapon, 1, 10);
        return hangar;
    }

    private CraftDesign Wasp()
    {
        Set(static d => d.MissileDesignId, new MissileDesign { MissileDesignId = 1, SystemDamage = 1 });
        var wasp = new CraftDesign
        {
            CraftDesignId = 1, RootCraftDesignId = 1, Hp = 1, EntityCount = 1, FlightSpeed = 10, Reload = 10,
            Capacity = 1, AttackRange = 1000, Volley = 1, MissileDesignId = 1
        };
        Set(static d => d.CraftDesignId, wasp);
        return wasp;
    }

    private CraftEntity Launch(int from, int at, CraftDesign wasp) =>
        BattleController.Instance!.effects.AttackFromRoomWithCraft((CarrierRoomEntity)Room(from), Room(at), wasp, 1, 1,
            null, 1);
}
