/*
 * Builds the rows of figures that compare an item before and after a research with the best its
 * line reaches. Each Line describes one figure: its title, how to read it from a design, its
 * formats and which direction is good. Of finds the three items, picks the tables that suit what
 * the new item carries, such as a missile, craft or crew member, and has each Line make a row. A
 * Line returns null when it has nothing to tell, and those nulls are dropped at the end, so a
 * table can list figures that many items lack.
 */
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// What research changes about an item: its values now, after the research, and at the end of its line.
/// </summary>
public static class ResearchStats
{
    /// <summary>What a value counts; steps of a battle are written as seconds.</summary>
    private enum Unit { None, Seconds, Steps }

    /// <summary>
    /// A craft whose reload is 9999 or more yields 0 for its attack speed, just like one that isn't
    /// a combat craft.
    /// </summary>
    private const int NeverFires = 9999;
    /// <summary>
    /// As .NET number formats these differ in the decimals they force: 3 becomes "3", "3.0" and
    /// "3.0", while 1.26 becomes "1.26", "1.3" and "1.26".
    /// </summary>
    private const string Plain = "0.##", One = "0.0", Exact = "0.0#";

    /// <summary>
    /// The radius is divided by 100 before it is written, so 250 shows as 2.5.
    /// </summary>
    private static readonly Line<MissileDesign>[] Effects =
    [
        new("EMP", static m => m.EMPLength, Exact, Exact, Unit.Steps),
        new("Incendiary", static m => m.FireLength, Exact, Exact, Unit.Steps),
        new("Stun", static m => m.StunLength, Exact, Exact, Unit.Steps),
        new("Breach", static m => m.BreachChance, One, One),
        new("AOE", static m => m.ExplosionRadius / 100.0, "0.#", "0.#"),
    ];

    /// <summary>
    /// Tracking and ShieldDamage read the same field under different titles, and Missile picks one
    /// of them for each shot. The percent sign is quoted in the format, so .NET prints it without
    /// multiplying by 100. Speed counts as 0 for immediate shots, which leaves the row out when the
    /// best one is immediate.
    /// </summary>
    private static readonly Line<MissileDesign>
        Tracking = new("Tracking", static m => m.ShieldDamage, "0.0#'%'", One),
        ShieldDamage = new("Shield.D", static m => m.ShieldDamage, Exact, One),
        Speed = new("M. Speed", static m => m.FlightType == FlightType.Immediate ? 0 : m.FlownSpeed, One, One);

    /// <summary>
    /// Returning 0 for craft that don't fight is what removes their combat rows, since Of skips a
    /// figure whose best value is 0.
    /// </summary>
    private static readonly Line<CraftDesign>[] Craft =
    [
        new("HP", static c => c.Hp, Change: "0.#"), new("Move Speed", static c => c.FlightSpeed, One, "0.#"),
        new("Attack Speed", static c => c is { IsCombatCraft: true, Reload: < NeverFires } ? c.Reload : 0, Exact, "0.#",
            Unit.Steps) { LowerIsBetter = true },
        new("Deployed Crafts", static c => c.IsCombatCraft ? c.Volley : 0),
        new("Deployment Delay", static c => c.IsCombatCraft ? c.VolleyDelay : 0, Exact, Exact, Unit.Steps),
        new("Attack Distance", static c => c.AttackDistance), new("Range", static c => c.AttackRange),
        new("Squad Size", static c => c.EntityCount),
    ];

    private static readonly Line<CharacterDesign>[] Crew =
    [
        new("HP", static c => c.Hp), new("Attack", static c => c.Attack), new("Repair", static c => c.Repair),
        new("Pilot", static c => c.Pilot), new("Engine", static c => c.Engine),
        new("Weapon", static c => c.Weapon), new("Science", static c => c.Science),
        new("Ability", static c => c.SpecialAbilityArgument),
    ];

    /// <summary>
    /// The modifier is a percentage around 100, shown as its distance from it: 120 gives +20% and
    /// 85 gives -15%. A modifier of 0 counts as no change, not as -100%.
    /// </summary>
    private static readonly Line<ItemDesign> Reload = new("Reload Speed",
        static i => i.ReloadModifier == 0 ? 0 : i.ReloadModifier - 100, "+0'%';-0'%'")
    { GoesBothWays = true };
    /// <summary>
    /// The costs apply to whatever the item is, so Of adds them last for each one.
    /// </summary>
    private static readonly Line<ItemDesign>[] Costs =
    [
        new("Mineral", static i => i.MineralCost) { IsCost = true },
        new("Gas", static i => i.GasCost) { IsCost = true },
        new("Build Time", static i => i.BuildTime, Exact, "0.#", Unit.Seconds) { IsCost = true },
    ];

    /// <summary>Empty for research that unlocks no item.</summary>
    public static IEnumerable<Stat> Of(ResearchDesign research)
    {
        if (ItemManager.GetItemDesignByResearchDesignId(research.ResearchDesignId) is not { } next) return [];
        // The parent is what the player has before this research. The first item of a line has
        // none, and its earlier values then count as 0.
        var now = next.ParentDesign;
        var best = ItemManager.GetItemDesignByResearchDesignId(research.TopDesign.ResearchDesignId);
        // The reload row takes its best value from the highest modifier among all items with the
        // same root, not from the top research's item as the other rows do.
        var line =
            DesignTables.ItemDesigns.All.Where(design => design.RootItemDesignId == next.RootItemDesignId).ToList();
        var stats = new List<Stat?>();
        // Without a parent there is no reload row, as there is nothing to compare with.
        if (now != null) stats.Add(Reload.Of(now, next, line.MaxBy(static design => design.ReloadModifier)));
        if (next.MissileDesign is { } missile)
            stats.AddRange(Missile(now?.MissileDesign, missile, best?.MissileDesign, isFromCraft: false));
        if (next.CraftDesign is { } craft)
        {
            stats.AddRange(Craft.Select(kind => kind.Of(now?.CraftDesign, craft, best?.CraftDesign)));
            // A craft's shots get rows of their own below the craft's, with the "Attack" titles
            // for volley and delay.
            if (craft.MissileDesign is { } shot)
                stats.AddRange(Missile(now?.CraftDesign?.MissileDesign, shot, best?.CraftDesign?.MissileDesign,
                    isFromCraft: true));
        }
        if (next.CharacterDesign is { } crew)
            stats.AddRange(Crew.Select(kind => kind.Of(now?.CharacterDesign, crew, best?.CharacterDesign)));
        stats.AddRange(Costs.Select(kind => kind.Of(now, next, best)));
        return stats.OfType<Stat>();
    }

    private static IEnumerable<Stat?> Missile(MissileDesign? now, MissileDesign next, MissileDesign? best,
        bool isFromCraft)
    {
        // For a craft's shots, changes in system and crew damage are rounded to one decimal; other
        // missiles keep up to two.
        var finer = isFromCraft ? One : Plain;
        Line<MissileDesign>[] all =
        [
            new("System Dmg", static m => m.SystemDamage, Exact, finer),
            new("Hull Dmg", static m => m.HullDamage, Exact, One),
            new("Hull % Dmg", static m => m.HullPercentageDamage, Exact, One),
            new("Crew Dmg", static m => m.CharacterDamage, Exact, finer),
            new("Craft Dmg", static m => m.CraftDamage, Exact, One),
            new("AP Dmg", static m => m.DirectSystemDamage, Exact, One),
            // Only lasers damage shields. For other shots that fly the value says how much evasion they take.
            next.MissileType != MissileType.Laser && (next.FlightType is FlightType.Linear or FlightType.Homing)
                ? Tracking
                : ShieldDamage,
            new(isFromCraft ? "Attack Volley" : "Volley", static m => m.Volley),
            new(isFromCraft ? "Attack Delay" : "Volley Delay", static m => m.VolleyDelay, Exact, Exact, Unit.Steps),
            // A craft shows its own speed, not its shots'.
            .. isFromCraft ? [] : (Line<MissileDesign>[])[Speed], .. Effects,
        ];
        return all.Select(kind => kind.Of(now, next, best));
    }

    /// <param name="Bar">The form of the numbers beside the bar.</param>
    /// <param name="Change">The form of the difference.</param>
    private sealed record Line<T>(string Title, Func<T, double> Value, string Bar = Plain, string Change = Plain,
        Unit Counts = Unit.None) where T : class
    {
        /// <summary>Lower values are better: the bar grows as the value sinks.</summary>
        public bool LowerIsBetter { get; init; }

        /// <summary>A higher value is worse, although its bar grows.</summary>
        public bool IsCost { get; init; }

        /// <summary>Values below 0 count, too. Only a value that doesn't change is left out.</summary>
        public bool GoesBothWays { get; init; }

        /// <summary>The value's row; null if even the best thing of its kind has no such value.</summary>
        public Stat? Of(T? now, T next, T? best)
        {
            var before = now == null ? 0 : Value(now);
            var after = Value(next);
            var bestValue = best == null ? 0 : Value(best);
            // A missing best item counts as 0, so it also drops the row, unless the figure goes
            // both ways.
            var saysNothing = GoesBothWays ? before == after : bestValue <= 0;
            if (saysNothing) return null;
            var value = $"{Write(before, Bar)}/{Write(bestValue, Bar)}";
            // An unchanged value gets one plain bar and no change beside it.
            if (before == after) return new Stat(Title.Translate(), value, Share(before, bestValue));
            // Where lower is better, a value of 0 or less before means the item had none yet, so
            // gaining one also counts as growth.
            var isLowerOrNew = after < before || before <= 0;
            var barGrows = LowerIsBetter ? isLowerOrNew : after > before;
            // For a cost the verdict is turned round: going from 100 to 150 makes the bar grow but
            // is marked as worse.
            var isBetter = IsCost ? !barGrows : barGrows;
            // The main bar takes the shorter share and the change the longer one. From 100 to 150
            // with a best of 200 gives 0.5 and 0.75; falling from 150 to 100 gives the same two
            // bars, marked as worse. Grows tells only whether the number rose, whatever that means
            // for the player.
            return new Stat(Title.Translate(), value, Share(barGrows ? before : after, bestValue),
                new StatChange(isBetter, Write(after - before, Change), Share(barGrows ? after : before, bestValue))
                { Grows = after > before });
        }

        private string Write(double number, string format) => Counts switch
        {
            Unit.Steps => Numbers.Seconds(number, format),
            Unit.Seconds => Numbers.Write(number, format) + "secondsSymbol".Translate(),
            _ => Numbers.Write(number, format),
        };

        private float Share(double part, double whole)
        {
            // The ratio is turned over, so that a smaller value fills more. With a best of 80, a
            // reload of 120 fills 0.67 and one of 100 fills 0.8. A value of 0 or less means there
            // is none, and leaves the bar empty.
            if (LowerIsBetter) return part <= 0 ? 0 : (float)(whole / part);
            return whole == 0 ? 0 : (float)Math.Clamp(part / whole, 0, 1);
        }
    }
}
