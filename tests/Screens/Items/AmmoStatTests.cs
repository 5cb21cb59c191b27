/*
 * Checks the titles, values and bars that AmmoStats and AndroidStats derive from design records. A
 * test fills the static DesignTables with a few hand-made designs, asks for the stats of one item
 * and looks them up by title. The tables must be registered before a design is put in, which the
 * constructor does, and the two helpers store a design before they ask for its stats.
 */
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

/// <summary>What the profile of a missile or a craft says.</summary>
public sealed class AmmoStatTests : IDisposable
{
    private const int Worn = 1, Best = 2;

    private readonly TestGame game = new();

    public AmmoStatTests() => DesignTables.RegisterAll();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The same ShieldDamage of 0.7 is read in two ways: for a rocket it appears as tracking with a
    /// percent sign, for a laser as plain shield damage. The flight type alone decides about the
    /// speed, since Speed is 4 in all three cases.
    /// </summary>
    [Theory]
    [InlineData(MissileType.Rocket, FlightType.Homing, "Tracking", "0.70%", true)]
    [InlineData(MissileType.Laser, FlightType.Homing, "Shield Dmg", "0.70", true)]
    [InlineData(MissileType.Laser, FlightType.Immediate, "Shield Dmg", "0.70", false)]
    public void Only_rockets_track_and_a_beam_has_no_speed(MissileType type, FlightType flight, string title,
        string value, bool hasSpeed)
    {
        var stats = Missile(new() { MissileType = type, FlightType = flight, ShieldDamage = 0.7, Speed = 4 });
        Assert.Equal(value, stats[title].Value);
        Assert.Equal(hasSpeed, stats.ContainsKey("Move Speed"));
    }

    /// <summary>
    /// The argument is a whole number whose scale depends on the effect: 250 is divided by 100 for
    /// a pierce threshold of 2.5, while 80 is divided by 40 for 2.0 seconds.
    /// </summary>
    [Theory]
    [InlineData(MissileEffect.Pierce, 250, "Pierce Threshold", "2.5")]
    [InlineData(MissileEffect.Slow, 80, "Effect Strength", "2.0secondsSymbol")]
    public void Each_effect_is_shown_in_its_own_unit(MissileEffect effect, int strength, string title, string value) =>
        Assert.Equal(value, Missile(new() { MissileEffect = effect, MissileEffectArgument = strength })[title].Value);

    /// <summary>
    /// The craft has a missile design in all three cases, so only the attack type can hide the
    /// weapon. A shield craft still shows type and speed, but no volley, even though the design has
    /// a volley of 2.
    /// </summary>
    [Theory]
    [InlineData(CraftAttackType.Kamikaze, false, false)]
    [InlineData(CraftAttackType.Shield, true, false)]
    [InlineData(CraftAttackType.Fighter, true, true)]
    public void A_craft_shows_the_stats_of_the_weapon_that_it_uses(CraftAttackType attack, bool hasWeapon, bool fights)
    {
        DesignTables.MissileDesigns.Update(new MissileDesign { MissileDesignId = Worn, Volley = 2 });
        DesignTables.CraftDesigns.Update(
            new CraftDesign { CraftDesignId = Worn, MissileDesignId = Worn, CraftAttackType = attack, Reload = 40 });
        var stats = Of(new ItemDesign
        {
            ItemDesignId = Worn, RootItemDesignId = Worn, ItemType = ItemType.Craft, CraftDesignId = Worn
        });
        Assert.Equal((hasWeapon, hasWeapon, fights),
            (stats.ContainsKey("Weapon Type"), stats.ContainsKey("Attack Speed"), stats.ContainsKey("Attack Volley")));
    }

    [Fact]
    public void Bars_compare_a_missile_with_the_best_of_its_line()
    {
        DesignTables.MissileDesigns.Update(
            new MissileDesign { MissileDesignId = Best, HullDamage = 2, StunLength = 40 });
        // Root and parent point to the worn missile, which puts this one into the same line and
        // makes it the yardstick for the bars.
        DesignTables.ItemDesigns.Update(new ItemDesign
        {
            ItemDesignId = Best, RootItemDesignId = Worn, ParentItemDesignId = Worn, ItemType = ItemType.Missile,
            MissileDesignId = Best, ReloadModifier = 120
        });
        var stats = Missile(new() { HullDamage = 0.5 }, reload: 90);
        // Hull damage of 0.5 against the best 2 fills a quarter of the bar. Stun is listed with an
        // empty bar because the best missile has it, while EMP is zero in both and left out. The
        // reload text is measured from 100, not from the best: 90 gives -10%.
        Assert.Equal((0.25f, 0f, "<color=red>-10%</color>"),
            (stats["Hull Dmg"].Bar, stats["Stun"].Bar, stats["Reload Speed"].Value));
        Assert.False(stats.ContainsKey("EMP"));
    }

    [Fact]
    public void Each_skill_of_an_android_is_shown_under_its_own_name()
    {
        DesignTables.CharacterDesigns.Update(new CharacterDesign
        {
            CharacterDesignId = Worn, MaxCharacterLevel = 40, FinalHp = 1, FinalPilot = 2, FinalAttack = 3,
            FinalScience = 4, FinalRepair = 5, FinalEngine = 6, FinalWeapon = 7
        });
        // At the maximum level the current value equals the final one. The seven final values
        // differ, so a skill shown under another's name would be noticed.
        var android = new QVCharacter { CharacterDesignId = Worn, Level = 40 };
        var stats = AndroidStats.Of(new ItemDesign(), android).Select(static shown => shown.Stat)
            .ToDictionary(static stat => stat.Title, static stat => stat.Value);
        string[] skills = ["HP", "Pilot", "Attack", "Science", "Repair", "Engine", "Weapon"];
        Assert.Equal(["1/1", "2/2", "3/3", "4/4", "5/5", "6/6", "7/7"], skills.Select(skill => stats[skill]));
    }

    private static Dictionary<string, Stat> Missile(MissileDesign missile, int reload = 0)
    {
        missile.MissileDesignId = Worn;
        DesignTables.MissileDesigns.Update(missile);
        return Of(new ItemDesign
        {
            ItemDesignId = Worn, RootItemDesignId = Worn, ItemType = ItemType.Missile, MissileDesignId = Worn,
            ReloadModifier = reload
        });
    }

    /// <summary>
    /// Building the dictionary also checks that no title occurs twice, because ToDictionary throws
    /// on a duplicate key.
    /// </summary>
    private static Dictionary<string, Stat> Of(ItemDesign design)
    {
        DesignTables.ItemDesigns.Update(design);
        return AmmoStats.Of(design).ToDictionary(static stat => stat.Title);
    }
}
