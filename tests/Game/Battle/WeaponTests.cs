namespace Quorvane.Game.Tests;

/// <summary>Volleys, shots and squadrons, worked out by hand.</summary>
public sealed class WeaponTests : FightFixture
{
    [Theory]
    [InlineData(1, 0, 0, "100")]
    [InlineData(3, 0, 0, "100 100 100")]
    [InlineData(3, 10, 0, "100 110 120")]
    [InlineData(3, 10, 5, "106 116 126")] // A delay of 5 frames adds 6.
    public void A_volley_is_fired_shot_by_shot(int volley, int volleyDelay, int activationDelay, string expected)
    {
        Set(static d => d.MissileDesignId,
            new MissileDesign { MissileDesignId = 1, SystemDamage = 1, Volley = volley, VolleyDelay = volleyDelay });
        var laser = Design(RoomType.Laser, power: 20);
        (laser.MissileDesignId, laser.ReloadTime, laser.ActivationDelay, laser.CategoryType) =
            (1, 100, activationDelay, CategoryType.Weapon);
        Begin(laser, Design(RoomType.Reactor, made: 40));
        Room(1).AssignPower(20);
        ((WeaponRoomEntity)Room(1)).TargetRoom = Room(102);
        Assert.Equal(expected, string.Join(' ', Hits(140, 100)));
    }

    [Fact]
    public void An_order_in_mid_volley_counts_for_the_next_one()
    {
        Set(static d => d.MissileDesignId,
            new MissileDesign { MissileDesignId = 1, SystemDamage = 1, Volley = 3, VolleyDelay = 10 });
        var laser = Design(RoomType.Laser, power: 20);
        (laser.MissileDesignId, laser.ReloadTime, laser.CategoryType, laser.Flags) =
            (1, 100, CategoryType.Weapon, (int)(RoomFlags.RequirePower | RoomFlags.RequireTarget));
        Begin(laser, Design(RoomType.Reactor, made: 40));
        Room(1).AssignPower(20);
        var weapon = (WeaponRoomEntity)Room(1);
        weapon.TargetRoom = Room(102);
        Run(105);
        Frames.AddCommand(weapon, Room(101), BattleCommandType.SetTarget, 0, updateServer: false);
        Run(145);
        Assert.Equal((300, 300), (Room(101).MaxHp - Room(101).Hp, Room(102).MaxHp - Room(102).Hp));
    }

    [Theory]
    [InlineData(2, true)]
    [InlineData(0, false)]
    public void A_hacker_needs_power(int power, bool hacks)
    {
        var den = Design(RoomType.Hacker, power: 2);
        den.CategoryType = CategoryType.Weapon;
        Begin(den, Design(RoomType.Reactor, made: 4));
        Room(1).AssignPower(power);
        ((WeaponRoomEntity)Room(1)).TargetRoom = Room(102);
        Run(2);
        Assert.Equal(hacks ? Room(1) : null, Room(102).ForcedTargetRoom);
    }

    /// <summary>Players hold an empty stack of everything that they can build.</summary>
    [Theory]
    [InlineData(0, "Pulse", "Pulse")]
    [InlineData(3, "Seeker", "")]
    public void A_launcher_fires_harmless_missiles_only_if_it_began_without_harmful_ones(int seekers, string first,
        string onceTheyAreSpent)
    {
        Set(static d => d.MissileDesignId, new MissileDesign { MissileDesignId = 1, HullDamage = 1, Volley = 1 },
            new MissileDesign { MissileDesignId = 2, EMPLength = 40, Volley = 1 });
        Set(static d => d.ItemDesignId,
            new ItemDesign
            {
                ItemDesignId = 1, RootItemDesignId = 1, ItemType = ItemType.Missile, MissileDesignId = 1,
                ItemDesignName = "Seeker"
            },
            new ItemDesign
            {
                ItemDesignId = 2, RootItemDesignId = 2, ItemType = ItemType.Missile, MissileDesignId = 2,
                ItemDesignName = "Pulse"
            });
        var stock = Carry(1, seekers);
        Carry(2, 5);
        var launcher = Design(RoomType.Missile, power: 2);
        (launcher.ManufactureType, launcher.CategoryType) = (ItemType.Missile, CategoryType.Weapon);
        Begin(launcher);
        var record = Room(1).QVBattleRoom!;
        record.setItemActionList.Add(Always(new()
        {
            ActionTypeParameterRelativity = ActionTypeParameterRelativity.Highest,
            ConditionTypeParameter = ConditionTypeParameter.HullDamage
        }));
        Run(1);
        Assert.Equal(first, record.AmmoItem?.ItemDesign?.ItemDesignName);
        stock.Quantity = 0;
        Run(1);
        Assert.Equal(onceTheyAreSpent, record.AmmoItem?.ItemDesign?.ItemDesignName ?? "");
    }

    [Theory]
    [InlineData(20, 150, 125)]
    [InlineData(0, 150, 150)]
    public void The_rooms_defence_reduces_the_damage_to_the_hull(int defense, int hull, int lost)
    {
        var design = Design(RoomType.Laser, power: 2);
        design.DefaultDefenceBonus = defense;
        Begin(design);
        var before = Enemy.Hp;
        HitResolution.DamageRoom(Room(101), Enemy, Room(1), ExplosionType.Single, 0, 0, 0, hull);
        Assert.Equal(before - lost, Enemy.Hp);
        Room(101).AffectedByBreach(100);
        HitResolution.DamageRoom(Room(101), Enemy, Room(1), ExplosionType.Single, 0, 0, 0, hull);
        Assert.Equal(before - lost, Enemy.Hp);
    }

    [Fact]
    public void A_squadron_loses_one_craft_after_another()
    {
        Set(static d => d.MissileDesignId, new MissileDesign { MissileDesignId = 1, CraftDamage = 0.3 });
        var hangar = Design(RoomType.Carrier, power: 2);
        (hangar.CraftDesignId, hangar.CategoryType, hangar.Range) = (1, CategoryType.Weapon, 2);
        var wasp = new CraftDesign
        {
            CraftDesignId = 1, RootCraftDesignId = 1, Hp = 1.5, EntityCount = 3, FlightSpeed = 1, Reload = 100,
            MissileDesignId = 1
        };
        Set(static d => d.CraftDesignId, wasp);
        Begin(hangar);
        var squadron = BattleController.Instance!.effects.AttackFromRoomWithCraft((CarrierRoomEntity)Room(1), Room(101),
            wasp, 1, 1, null, 1);
        Assert.Equal(3, squadron.craftParts.Count);
        squadron.TakeDamage(250);
        Assert.Equal([0.5, 1.5], squadron.craftParts.Select(static part => part.Hp));
        squadron.AffectedByEMP(200);
        squadron.AffectedByEMP(100);
        Assert.Equal(200, squadron.SlowCount);

        // It follows its hangar's aim, even when nothing is loaded any more.
        var carrier = (CarrierRoomEntity)Room(1);
        carrier.crafts.Add(squadron);
        hangar.CraftDesignId = 0;
        carrier.WieldCraft(null);
        carrier.TargetRoom = Room(101);
        carrier.TargetRoom = null;
        Assert.Null(squadron.targetRoom);
    }

    [Theory]
    [InlineData(1, 101, 1)]
    [InlineData(101, 1, -1)]
    public void A_squadron_faces_its_direction_of_flight_from_launch_on(int from, int at, int scale)
    {
        Set(static d => d.MissileDesignId, new MissileDesign { MissileDesignId = 1 });
        var hangar = Design(RoomType.Carrier, power: 2);
        (hangar.CraftDesignId, hangar.CategoryType, hangar.Range) = (1, CategoryType.Weapon, 2);
        var wasp = new CraftDesign
        {
            CraftDesignId = 1, RootCraftDesignId = 1, Hp = 1, EntityCount = 2, FlightSpeed = 1, Reload = 100,
            MissileDesignId = 1
        };
        Set(static d => d.CraftDesignId, wasp);
        Begin(hangar);
        Frames.isUnseen = false;
        var squadron = BattleController.Instance!.effects.AttackFromRoomWithCraft((CarrierRoomEntity)Room(from),
            Room(at), wasp, 1, 1, null, 1);
        Assert.All(squadron.craftParts, part => Assert.Equal(scale, part.container.LocalScale.X));
    }

    [Theory]
    [InlineData(0, 40)]
    [InlineData(30, 70)]
    public void An_EMP_delays_a_trap_that_was_set_off(int emp, int expected)
    {
        Set(static d => d.ItemDesignId, new ItemDesign { ItemDesignId = 1, ModuleType = ModuleType.Trap });
        Begin(Design(RoomType.Storage));
        Run(1);
        Room(1).AddModule(new QVBattleItem { ItemDesignId = 1 }, "Trap");
        var trap = (TrapModuleEntity)Room(1).modules[0];
        Assert.True(trap.Trigger(null));
        Assert.False(trap.Trigger(null));
        Run(20);
        trap.ApplyEMP(emp);
        Run(expected - 20); // Frames count on after their step.
        Assert.Single(Room(1).modules);
        Run(1);
        Assert.Empty(Room(1).modules);
    }

    /// <summary>Its number is its place in the room, and its line in the report.</summary>
    [Fact]
    public void A_new_module_takes_the_place_of_a_trap_that_has_gone_off()
    {
        Set(static d => d.ItemDesignId, new ItemDesign { ItemDesignId = 1, ModuleType = ModuleType.Trap },
            new ItemDesign { ItemDesignId = 2, ModuleType = ModuleType.Turret });
        Begin(Design(RoomType.Storage));
        for (var i = 0; i < 2; i++) Room(1).AddModule(new QVBattleItem { ItemDesignId = 1 }, "Trap");
        ((TrapModuleEntity)Room(1).modules[0]).ActivateModule();
        for (var i = 0; i < 2; i++) Room(1).AddModule(new QVBattleItem { ItemDesignId = 2 }, "Turret");
        Assert.Equal([1, 0, 2], Room(1).modules.ConvertAll(static module => module.Id));
    }

    /// <summary>The frame of each hit.</summary>
    private List<int> Hits(int frames, int damage)
    {
        var (hits, hp) = (new List<int>(), Room(102).Hp);
        for (var i = 0; i < frames; i++)
        {
            Run(1);
            for (; hp > Room(102).Hp; hp -= damage) hits.Add(Frames.currentFrame - 1);
        }
        return hits;
    }
}
