using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What a research makes of an item: as it is, as it will be, and at the end of its line.</summary>
public static class ResearchStats
{
    private const string Steps = "steps", Seconds = "seconds";

    private static readonly Line<MissileDesign>[] Damage =
    [
        new("System Dmg", static m => m.SystemDamage), new("Hull Dmg", static m => m.HullDamage),
        new("Hull % Dmg", static m => m.HullPercentageDamage),
        new("Crew Dmg", static m => m.CharacterDamage), new("Craft Dmg", static m => m.CraftDamage),
        new("AP Dmg", static m => m.DirectSystemDamage),
    ];

    private static readonly Line<MissileDesign>[] Effects =
    [
        new("EMP", static m => m.EMPLength, Steps), new("Incendiary", static m => m.FireLength, Steps),
        new("Stun", static m => m.StunLength, Steps),
        new("Breach", static m => m.BreachChance), new("AOE", static m => m.ExplosionRadius / 100.0),
    ];

    private static readonly Line<MissileDesign>
        Tracking = new("Tracking", static m => m.ShieldDamage, "%"),
            ShieldDamage = new("Shield.D", static m => m.ShieldDamage),
            Speed = new("M. Speed", static m => m.FlightType == FlightType.Immediate ? 0 : m.FlownSpeed);

    private static readonly Line<CraftDesign>[] Craft =
    [
        new("HP", static c => c.Hp), new("Move Speed", static c => c.FlightSpeed),
        new("Attack Speed", static c => c is { IsCombatCraft: true, Reload: < 9999 } ? c.Reload : 0,
            Steps) { LowerIsBetter = true },
        new("Deployed Crafts", static c => c.IsCombatCraft ? c.Volley : 0),
        new("Deployment Delay", static c => c.IsCombatCraft ? c.VolleyDelay : 0, Steps),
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

    private static readonly Line<ItemDesign> Reload = new("Reload Speed",
        static i => i.ReloadModifier == 0 ? 0 : i.ReloadModifier - 100, "%") { GoesBothWays = true };
    private static readonly Line<ItemDesign>[] Costs =
        [new("Mineral", static i => i.MineralCost) { IsCost = true }, new("Gas", static i => i.GasCost)
        {
            IsCost = true
        }, new("Build Time", static i => i.BuildTime, Seconds) { IsCost = true }];

    /// <summary>Nothing for a research that unlocks no item.</summary>
    public static IEnumerable<Stat> Of(ResearchDesign research)
    {
        if (ItemManager.GetItemDesignByResearchDesignId(research.ResearchDesignId) is not { } next) return [];
        var now = next.ParentDesign;
        var best = ItemManager.GetItemDesignByResearchDesignId(research.TopDesign.ResearchDesignId);
        var line =
            DesignTables.ItemDesigns.All.Where(design => design.RootItemDesignId == next.RootItemDesignId).ToList();
        var stats = new List<Stat?>();
        if (now != null) stats.Add(Reload.Of(now, next, line.MaxBy(static design => design.ReloadModifier)));
        if (next.MissileDesign is { } missile)
            stats.AddRange(Missile(now?.MissileDesign, missile, best?.MissileDesign, volley: "Volley",
                delay: "Volley Delay"));
        if (next.CraftDesign is { } craft)
        {
            stats.AddRange(Craft.Select(kind => kind.Of(now?.CraftDesign, craft, best?.CraftDesign)));
            if (craft.MissileDesign is { } shot)
                stats.AddRange(Missile(now?.CraftDesign?.MissileDesign, shot, best?.CraftDesign?.MissileDesign,
                    volley: "Attack Volley", delay: "Attack Delay"));
        }
        if (next.CharacterDesign is { } crew)
            stats.AddRange(Crew.Select(kind => kind.Of(now?.CharacterDesign, crew, best?.CharacterDesign)));
        stats.AddRange(Costs.Select(kind => kind.Of(now, next, best)));
        return stats.OfType<Stat>();
    }

    private static IEnumerable<Stat?> Missile(MissileDesign? now, MissileDesign next, MissileDesign? best,
        string volley, string delay)
    {
        // Missiles that fly do no damage to shields. Their value says how well they find a way past them.
        var shield = next.MissileType != MissileType.Laser && next.FlightType is FlightType.Linear or FlightType.Homing
            ? Tracking
            : ShieldDamage;
        Line<MissileDesign>[] all = [.. Damage, shield, new(volley,
            static m => m.Volley), new(delay, static m => m.VolleyDelay, Steps), Speed, .. Effects];
        return all.Select(kind => kind.Of(now, next, best));
    }

    /// <param name="Unit">How it is written: a plain number, a
    /// percentage, seconds, or steps of a battle as seconds.</param>
    private sealed record Line<T>(string Title, Func<T, double> Value, string Unit = "") where T : class
    {
        /// <summary>Lower values are better: the bar grows as the value sinks.</summary>
        public bool LowerIsBetter { get; init; }

        public bool IsCost { get; init; }

        /// <summary>Values below 0 count, too. Only a value that doesn't change is left out.</summary>
        public bool GoesBothWays { get; init; }

        /// <summary>The value's row; none where even the best thing of its kind has no such value.</summary>
        public Stat? Of(T? now, T next, T? best)
        {
            var before = now == null ? 0 : Value(now);
            var after = Value(next);
            var most = best == null ? 0 : Value(best);
            if (GoesBothWays ? before == after : most <= 0) return null;
            var value = $"{Write(before)}/{Write(most)}";
            if (before == after) return new Stat(Title.Translate(), value, Share(before, most));
            var grows = LowerIsBetter ? after < before || before <= 0 : after > before;
            return new Stat(Title.Translate(), value, Share(grows ? before : after, most),
                new StatChange(grows != IsCost, Write(after - before),
                    Share(grows ? after : before, most)) { Grows = after > before });
        }

        private string Write(double number) => Unit switch
        {
            Steps => Numbers.Seconds(number),
            Seconds => Numbers.Plain(number) + "secondsSymbol".Translate(),
            "%" => Numbers.Percent(number, "0.##"),
            _ => Numbers.Plain(number),
        };

        private float Share(double part, double whole) =>
            (float)(LowerIsBetter ? part <= 0 ? 0 : whole / part : whole == 0 ? 0 : Math.Clamp(part / whole, 0, 1));
    }
}
