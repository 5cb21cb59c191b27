namespace Quorvane.Game.Tests;

/// <summary>Worked out by hand, in hundredths.</summary>
public sealed class RoomDamageTests : FightFixture
{
    [Theory]
    [InlineData(1000, 0, 25, 0, 0, 0, 800)] // A defence of 25 leaves four fifths.
    [InlineData(800, 0, 0, 1, 0, 0, 1000)] // A broken room takes a quarter more.
    [InlineData(1050, 0, 5, 0, 0, 0, 999)] // In the order of the factors, which loses a hundredth.
    [InlineData(0, 300, 25, 0, 0, 0, 300)] // Direct damage knows no defence.
    [InlineData(500, 0, 0, 0, 120, 0, 380)] // What crew members have reinforced takes it first.
    [InlineData(4000, 0, 0, 0, 0, 1000, 3000)] // The rest is the hull's.
    [InlineData(3500, 500, 0, 0, 0, 1000, 3000)]
    public void Damage_to_a_room_depends_on_its_defence_and_state(int amount, int direct, int defense, int breakFrames,
        int reinforced, int hull, int lost)
    {
        var design = Design(RoomType.Laser, power: 30);
        design.DefaultDefenceBonus = defense;
        Begin(design);
        var room = Room(101);
        (room.BreakCount, room.ReinforcedHp) = (breakFrames, reinforced);
        Assert.Equal(hull, room.TakeDamage(amount, direct, false));
        Assert.Equal(3000 - lost, room.Hp);
        Assert.Equal(lost < 3000, room.IsAlive);
    }

    [Fact]
    public void A_breached_room_passes_damage_on_to_the_hull_and_an_invulnerable_one_stops_it()
    {
        Begin(Design(RoomType.Laser, power: 3), Design(RoomType.Shield, power: 2));
        Room(101).AffectedByBreach(0);
        Assert.Equal((0, 9999999, 500), (Room(101).Hp, Room(101).DisableCount, Room(101).TakeDamage(500, 0, false)));
        Room(101).RepairRoom(100, isCrewRepair: true, maxReinforce: false);
        Assert.False(Room(101).IsAlive);

        Room(102).InvulnerableCount = 5;
        Assert.Equal((0, 200), (Room(102).TakeDamage(500, 0, false), Room(102).Hp));
        Run(5);
        Assert.Equal(300, Room(102).TakeDamage(500, 0, false));
    }

    [Fact]
    public void Fire_burns_every_second_and_negative_damage_puts_it_out_or_repairs()
    {
        Begin(Design(RoomType.Laser, power: 10));
        var room = Room(101);
        room.TakeBurningLength(139);
        Run(39);
        Assert.Equal((100, 1000), (room.BurningCount, room.Hp));
        Run(1);
        Assert.Equal((99, 980), (room.BurningCount, room.Hp));
        room.TakeDamage(-50, 0, false);
        Assert.Equal((74, 980), (room.BurningCount, room.Hp));
        room.BurningCount = 0;
        room.TakeDamage(-15, 0, false);
        Assert.Equal(995, room.Hp);
    }

    /// <summary>A firewall protects the room that it touches, and not the next one.</summary>
    [Fact]
    public void A_fire_ends_sooner_beside_a_firewall()
    {
        var wall = new RoomDesign
        {
            RoomType = RoomType.Wall, Rows = 1, Columns = 1, Capacity = 2, ManufactureCapacity = 50,
            EnhancementType = EnhancementType.FireResistance
        };
        Begin(Design(RoomType.Laser, power: 10), wall, Design(RoomType.Shield, power: 10));
        foreach (var (room, steps) in new[] { (101, 160), (103, 240) })
        {
            Room(room).TakeBurningLength(240);
            Assert.Equal(steps, Room(room).BurningCount);
        }
    }

    [Fact]
    public void Crew_reinforce_an_undamaged_room()
    {
        Begin(Design(RoomType.Laser, power: 10));
        var room = Room(101);
        for (var i = 0; i < 12; i++) room.RepairRoom(400, isCrewRepair: true, maxReinforce: false);
        Assert.Equal((1000, 100), (room.Hp, room.ReinforcedHp));
        room.RepairRoom(400, isCrewRepair: false, maxReinforce: false);
        Assert.Equal(100, room.ReinforcedHp);
    }

    [Fact]
    public void A_destroyed_room_gets_its_power_back_once_it_is_repaired()
    {
        Begin(Design(RoomType.Reactor, made: 4), Design(RoomType.Laser, power: 3));
        var room = Room(2);
        Frames.AddCommand(room, null, BattleCommandType.SetPower, 9, updateServer: false);
        Run(2);
        Assert.Equal((3, 1), (room.Room!.AssignedPower, Own.TotalPowerAvailable));
        room.TakeDamage(150, 0, false);
        Assert.Equal((1, 3), (room.Room.AssignedPower, Own.TotalPowerAvailable));
        room.TakeDamage(150, 0, false);
        Assert.Equal((false, 0, 4), (room.IsAlive, room.Room.AssignedPower, Own.TotalPowerAvailable));
        room.RepairRoom(250, isCrewRepair: false, maxReinforce: false);
        Run(5);
        Assert.Equal((true, 2, 2), (room.IsAlive, room.Room.AssignedPower, Own.TotalPowerAvailable));
    }

    /// <summary>Another repaired room would take it before the player can give it away.</summary>
    [Fact]
    public void Power_that_an_order_has_freed_waits_for_the_next_order()
    {
        Begin(Design(RoomType.Reactor, made: 4), Design(RoomType.Laser, power: 2), Design(RoomType.Laser, power: 2),
            Design(RoomType.Laser, power: 2));
        Order(2, 2);
        Order(3, 2);
        Room(3).TakeDamage(200, 0, false);
        Order(4, 2);
        Order(2, 0);
        Room(3).RepairRoom(200, isCrewRepair: false, maxReinforce: false);
        Run(5);
        Assert.Equal((0, 0, 2, 2), (Units(2), Units(3), Units(4), Own.TotalPowerAvailable));
        Order(4, 0);
        Order(2, 2);
        Run(5);
        Assert.Equal((2, 0, 0, 2), (Units(2), Units(3), Units(4), Own.TotalPowerAvailable));

        void Order(int room, int units)
        {
            Frames.AddCommand(Room(room), null, BattleCommandType.SetPower, units, updateServer: false);
            Run(2);
        }
        int Units(int room) => Room(room).Room!.AssignedPower;
    }
}
