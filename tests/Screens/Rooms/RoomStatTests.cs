using Quorvane.Game;
using Quorvane.Kit;
using Quorvane.Screens;

namespace Quorvane.Tests;

public sealed class RoomStatTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(RoomType.Mineral, 500, 0, "Capacity", "500%")]
    [InlineData(RoomType.Lift, 250, 0, "Capacity", "2.5")]
    [InlineData(RoomType.Stealth, 320, 0, "Capacity", "8secondsSymbol")]
    [InlineData(RoomType.Engine, 20, 150, "Man. Capacity", "0.3%")]
    [InlineData(RoomType.Shield, 20, 150, "Man. Capacity", "1.5")]
    public void Numbers_are_written_by_the_kind_of_room(RoomType type, int capacity, int made, string row, string value)
    {
        var design =
            new RoomDesign { RoomDesignId = 1, RoomType = type, Capacity = capacity, ManufactureCapacity = made };
        var title = row == "Capacity" ? design.GetCapacityTitleText() : design.GetManCapacityTitleText();
        Assert.Equal(value, RoomStats.Short(design).First(stat => stat.Title == title).Value);
    }

    [Fact]
    public void An_upgrade_shows_what_it_changes()
    {
        var (now, next) = (Weapon(1, 300, 400, 50), Weapon(2, 450, 320, 50));
        Designs.Current.Add(id => new[] { now, next }.FirstOrDefault(design => design.RoomDesignId == id),
            () => [now, next]);
        var stats = RoomStats.Upgrade(now, next).ToDictionary(static stat => stat.Title);
        Assert.Equal(("4", "+1", true), Change(stats["Max HP"]));
        Assert.Equal(("8secondsSymbol", "-2", true), Change(stats["Cooldown Time"]));
        Assert.Null(stats["Defense"].Change);
        Assert.Equal((0.8f, 1), (stats["Cooldown Time"].Bar, stats["Cooldown Time"].Change!.Bar));
        Assert.Equal(("3", "-1", false),
            Change(RoomStats.Upgrade(next, now).First(static stat => stat.Title == "Max HP")));
    }

    [Fact]
    public void A_better_engine_shows_how_much_more_it_recovers()
    {
        var engines = new[] { 12, 14 }.Select(static capacity => new RoomDesign
        {
            RoomDesignId = capacity, RoomType = RoomType.Engine, Capacity = capacity, ManufactureCapacity = 1000
        }).ToArray();
        Assert.Equal(("1.4%", "+0.2%", true), Change(RoomStats.Upgrade(engines[0], engines[1])
            .First(stat => stat.Title == engines[0].GetManCapacityTitleText())));
    }

    [Fact]
    public void A_number_with_a_different_meaning_isnt_shown_as_a_change()
    {
        var (net, burner, barrier) = (Answer(AntiTeleportRoomVariant.Capture, 800),
            Answer(AntiTeleportRoomVariant.Damage, 80), Answer(AntiTeleportRoomVariant.Block, 1));
        Assert.Contains(RoomStats.Upgrade(burner, net),
            static stat => stat is { Title: "Stun", Value: "20secondsSymbol", Change: null });
        Assert.DoesNotContain(RoomStats.Upgrade(net, barrier), static stat => stat.Title is "Stun" or "Capacity");

        static RoomDesign Answer(AntiTeleportRoomVariant variant, int capacity) => new()
        {
            RoomDesignId = (int)variant + 1, RoomType = RoomType.AntiTeleport,
            RoomVariantType = (int)variant, Capacity = capacity
        };
    }

    [Fact]
    public void A_cooldown_of_zero_fills_its_bar()
    {
        var (now, best) = (Weapon(1, 300, 0, 50), Weapon(2, 300, 400, 50));
        best.UpgradeFromRoomDesignId = 1;
        Designs.Current.Add(id => new[] { now, best }.FirstOrDefault(design => design.RoomDesignId == id),
            () => [now, best]);
        var stat = RoomStats.Profile(now).First(static stat => stat.Title == "Cooldown Time");
        Assert.Equal(("0secondsSymbol", 1f), (stat.Value, stat.Bar));
    }

    /// <summary>The last level doesn't always hit hardest, and one that doesn't hurt the crew at all says so.</summary>
    [Fact]
    public void Damage_is_compared_with_the_highest_in_its_upgrade_tree()
    {
        var missiles = Enumerable.Range(1, 3).Select(static id => new MissileDesign
        {
            MissileDesignId = id, SystemDamage = id == 2 ? 4 : id, CharacterDamage = id == 2 ? 1 : 0
        }).ToArray();
        var rooms = missiles.Select(static missile => new RoomDesign
        {
            RoomDesignId = missile.MissileDesignId, RootRoomDesignId = 1, Level = missile.MissileDesignId,
            MissileDesignId = missile.MissileDesignId
        }).ToArray();
        Designs.Current.Add(id => missiles.FirstOrDefault(missile => missile.MissileDesignId == id), () => missiles);
        Designs.Current.Add(id => rooms.FirstOrDefault(room => room.RoomDesignId == id), () => rooms);
        var stats = WeaponStats.Profile(rooms[0]).ToDictionary(static stat => stat.Title);
        Assert.Equal(("1", 0.25f, "0", 0f),
            (stats["System Dmg"].Value, stats["System Dmg"].Bar, stats["Crew Dmg"].Value, stats["Crew Dmg"].Bar));
        // The shop lists only what a room does.
        Assert.DoesNotContain(WeaponStats.Build(rooms[0]), static stat => stat.Title == "Crew Dmg");
    }

    /// <summary>First what is launched, then what it does, at the end how it flies.</summary>
    [Fact]
    public void A_hangar_lists_its_crafts_stats_in_the_order_in_which_they_matter()
    {
        var missile = new MissileDesign
        {
            MissileDesignId = 1, SystemDamage = 1, VolleyDelay = 40, ExplosionRadius = 100, Speed = 3,
            FlightType = FlightType.Linear, MissileEffect = MissileEffect.Slow, MissileEffectArgument = 40,
        };
        var craft = new CraftDesign
        {
            CraftDesignId = 1, MissileDesignId = 1, CraftAttackType = CraftAttackType.Fighter, Hp = 5, EntityCount = 2,
            Reload = 40, Volley = 2, FlightSpeed = 3,
        };
        Designs.Current.Add(id => id == 1 ? missile : null, () => [missile]);
        Designs.Current.Add(id => id == 1 ? craft : null, () => [craft]);
        var hangar = new RoomDesign { RoomDesignId = 1, CraftDesignId = 1 };
        Assert.Equal("Type, Role, Operation, HP, Squad Size, Attack Speed, Deployed Crafts, System Dmg, Attack Delay, "
            + "AOE, Move Speed, Effect Type, Effect Strength", Titles(WeaponStats.Profile(hangar)));
        Assert.Equal("Type, HP, Attack Speed, Deployed Crafts, Target, System Dmg, Attack Delay, AOE, Move Speed, "
            + "Effect Type, Effect Strength", Titles(WeaponStats.Short(hangar)));

        static string Titles(IEnumerable<Stat> stats) => string.Join(", ", stats.Select(static stat => stat.Title));
    }

    [Theory]
    [InlineData(RoomType.Mineral, 0.05f, 0.075f, "270/hr", "+90")]
    [InlineData(RoomType.Recycling, 1, 2.5f, "2.5", "+1.5")]
    public void The_change_of_a_rate_is_shown_without_a_unit(RoomType type, float now, float next, string value,
        string change)
    {
        var rooms = new[] { now, next }.Select((rate, id) => new RoomDesign
        {
            RoomDesignId = id + 1, RoomType = type, ManufactureRate = rate
        }).ToArray();
        Assert.Equal((value, change, true), Change(RoomStats.Upgrade(rooms[0], rooms[1])
            .First(stat => stat.Title == rooms[0].GetManRateTitleText())));
    }

    /// <summary>A torpedo's design has forty times the speed at which it flies.</summary>
    [Theory]
    [InlineData(MissileType.Rocket, "10")]
    [InlineData(MissileType.LongDistanceMissile, "4")]
    public void The_speed_shown_is_that_of_the_flight(MissileType type, string shown)
    {
        var missile = new MissileDesign
        {
            MissileDesignId = 1, MissileType = type, FlightType = FlightType.Linear,
            Speed = type == MissileType.Rocket ? 10 : 160,
        };
        Designs.Current.Add(id => id == 1 ? missile : null, () => [missile]);
        var room = new RoomDesign { RoomDesignId = 1, MissileDesignId = 1 };
        Assert.Equal(shown, WeaponStats.Build(room).First(static stat => stat.Title == "M. Speed").Value);
    }

    private static RoomDesign Weapon(int id, int power, int cooldown, int defense) => new()
    {
        RoomDesignId = id, RootRoomDesignId = 1, Level = id, RoomType = RoomType.Laser,
        ServerMaxSystemPower = power / 100, CooldownTime = cooldown, DefaultDefenceBonus = defense,
    };

    private static (string, string, bool) Change(Stat stat) => (stat.Value, stat.Change!.Text, stat.Change.IsBetter);
}
