namespace Quorvane.Game.Tests;

/// <summary>Shield, evasion, power and reload. Worked out by hand.</summary>
public sealed class ShipDefenseTests : FightFixture
{
    private static RoomDesign Shield(int capacity, int gain, int over)
    {
        var design = Design(RoomType.Shield, power: 2);
        (design.Capacity, design.ReloadTime, design.ManufactureCapacity, design.Range) = (capacity, 40, gain, over);
        return design;
    }

    [Theory]
    [InlineData(0, 150, 450, 0)]
    [InlineData(100, 50, 600, 50)] // What it holds beyond its size goes first.
    [InlineData(100, 250, 450, 0)]
    [InlineData(100, 800, 0, 0)] // What the shield can't take is lost, not the hull's.
    public void A_shield_takes_damage_with_its_overcharge_first(int over, int damage, double shield, double overcharge)
    {
        Begin(Shield(6, 0, 0));
        if (over > 0) Own.RegenerateShields(over, over);
        Own.ShieldDamage(damage);
        Assert.Equal((shield, overcharge, Hull * 100), (Own.Shield, Own.overchargedShields, Own.Hp));
    }

    [Fact]
    public void A_shield_room_restores_and_overcharges()
    {
        Begin(Design(RoomType.Reactor, made: 4), Shield(6, 80, 50));
        Own.ShieldDamage(100);
        Frames.AddCommand(Room(2), null, BattleCommandType.SetPower, 2, updateServer: false);
        Run(41);
        Assert.Equal((580, 0), (Own.Shield, Own.overchargedShields));
        Run(40);
        Assert.Equal((600, 50), (Own.Shield, Own.overchargedShields));
        Run(80);
        Assert.Equal(650, Own.AvailableShield);
        Room(2).TakeDamage(200, 0, false);
        Assert.Equal((0, 0), (Own.Shield, Own.overchargedShields));
    }

    [Theory]
    [InlineData(3, 300)]
    [InlineData(2, 450)]
    [InlineData(1, 901)] // Three times a third, in decimals, isn't whole.
    public void A_room_charges_as_fast_as_its_power_allows(int power, int frames)
    {
        var cloak = Design(RoomType.Stealth, power: 3);
        (cloak.ReloadTime, cloak.Capacity) = (300, 80);
        Begin(Design(RoomType.Reactor, made: 4), cloak);
        Frames.AddCommand(Room(2), null, BattleCommandType.SetPower, power, updateServer: false);
        Run(frames);
        Assert.False(Own.Cloaking);
        Run(1);
        Assert.True(Own.Cloaking);
    }

    /// <summary>What was lost before the order counts, too; what the rules had taken away doesn't.</summary>
    [Theory]
    [InlineData(999, 3)]
    [InlineData(1, 1)]
    public void After_an_order_elsewhere_a_room_regains_the_power_that_its_rules_gave_it(int lastRule, int power)
    {
        Begin(Design(RoomType.Reactor, made: 6), Design(RoomType.Laser, power: 3), Design(RoomType.Engine, power: 3));
        var room = Room(2);
        room.EnergyEvent(Power(999));
        room.TakeDamage(250, 0, false);
        room.EnergyEvent(Power(lastRule));
        Frames.AddCommand(Room(3), null, BattleCommandType.SetPower, 1, updateServer: false);
        Run(2);
        Assert.Equal(0, room.Room!.AssignedPower);
        room.RepairRoom(250, isCrewRepair: false, maxReinforce: false);
        Run(5);
        Assert.Equal((power, 5 - power), (room.Room.AssignedPower, Own.TotalPowerAvailable));

        static ActionTypeDesign Power(int units) => new()
        {
            ActionTypeCategory = ActionTypeCategory.SetPower, ActionTypeParameterValue = units,
            ActionTypeParameterRelativity = ActionTypeParameterRelativity.Absolute
        };
    }

    [Fact]
    public void Power_lost_with_a_damaged_reactor_isnt_reserved_for_orders()
    {
        Begin(Design(RoomType.Reactor, made: 4), Design(RoomType.Reactor, made: 2), Design(RoomType.Laser, power: 2),
            Design(RoomType.Laser, power: 2), Design(RoomType.Laser, power: 2));
        foreach (var laser in (int[])[3, 4, 5])
            Frames.AddCommand(Room(laser), null, BattleCommandType.SetPower, 2, updateServer: false);
        Run(2);
        Frames.AddCommand(Room(5), null, BattleCommandType.SetPower, 0, updateServer: false);
        Run(2);
        Room(2).TakeDamage(200, 0, false);
        Room(3).TakeDamage(150, 0, false);
        Assert.Equal((0, 2), (Room(3).Room!.AssignedPower, Own.TotalPowerAvailable));
        Room(3).RepairRoom(150, isCrewRepair: false, maxReinforce: false);
        Run(2);
        Assert.Equal(2, Room(3).Room!.AssignedPower);
    }

    [Fact]
    public void Power_is_limited_by_the_pool_and_by_damage()
    {
        Begin(Design(RoomType.Reactor, made: 4), Design(RoomType.Laser, power: 3), Design(RoomType.Laser, power: 3));
        Frames.AddCommand(Room(2), null, BattleCommandType.SetPower, 3, updateServer: false);
        Frames.AddCommand(Room(3), null, BattleCommandType.SetPower, 3, updateServer: false);
        Run(2);
        Assert.Equal((3, 1, 0), (Room(2).Room!.AssignedPower, Room(3).Room!.AssignedPower, Own.TotalPowerAvailable));

        // A damaged reactor gives less power, which the room with the most power loses.
        Room(1).TakeDamage(110, 0, false);
        Assert.Equal((2, Own.TotalPowerGenerated), (Room(2).Room!.AssignedPower + Room(3).Room!.AssignedPower, 2));
        Assert.Equal((1, 1), (Room(2).Room!.AssignedPower, Room(3).Room!.AssignedPower));
        Room(1).InvulnerableCount = 2;
        Assert.Equal(0, Own.TotalPowerGenerated);
        Run(2);
        Assert.Equal(2, Own.TotalPowerGenerated);
    }

    [Fact]
    public void Engines_hold_as_much_evasion_as_their_power_allows()
    {
        var engine = Design(RoomType.Engine, power: 2);
        (engine.Capacity, engine.ManufactureCapacity, engine.ReloadTime) = (20, 1000, 40);
        Begin(Design(RoomType.Reactor, made: 4), engine);
        Assert.Equal(20, Own.AvailableEvasion);
        // Without power it fades by 3 percent of its initial value a second.
        Run(40);
        Assert.Equal(19.4, Own.AvailableEvasion, 9);
        Frames.AddCommand(Room(2), null, BattleCommandType.SetPower, 2, updateServer: false);
        Run(42);
        Assert.Equal(20, Own.AvailableEvasion, 9);
    }

    [Fact]
    public void Evasion_stays_close_to_its_expected_rate()
    {
        var engine = Design(RoomType.Engine, power: 2);
        engine.Capacity = 50;
        Begin(engine);
        var evaded = 0;
        for (var shot = 1; shot <= 200; shot++)
        {
            Own.AvailableEvasion = 50;
            if (Own.RunEvasion(0)) evaded++;
            Assert.InRange(evaded - shot / 2.0, -1.5, 1.5);
        }
    }
}
