using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What a room fires: its missile, or its craft and what that fires.</summary>
public static class WeaponStats
{
    private static readonly StatKind<CraftDesign>[] CraftKinds =
    [
        new(static _ => "HP".Translate(), static c => c.Hp),
        new(static _ => "Squad Size".Translate(), static c => c.EntityCount),
        new(static c => c.GetCapacityTitleText(), static c => c.Capacity),
        new(static _ => "Attack Speed".Translate(), static c => c.IsCombatCraft ? c.Reload : 0,
            static (_, n) => Numbers.Seconds(n, "0.#")) { LowerIsBetter = true },
        new(static _ => "Deployed Crafts".Translate(), static c => c.Volley),
        new(static _ => "Deployment Delay".Translate(), static c => c.VolleyDelay,
            static (_, n) => Numbers.Seconds(n)) { LowerIsBetter = true },
        new(static _ => "Move Speed".Translate(), static c => c.FlightSpeed),
        new(static _ => "Attack Distance".Translate(), static c => c.AttackDistance),
        new(static _ => "Range".Translate(), static c => c.AttackRange),
        new(static _ => "Boost Strength".Translate(),
            static c => c.CraftAttackType == CraftAttackType.Buffer ? c.CraftAttackArgument : 0,
            static (_, n) => Numbers.Percent(n, "0.##")),
    ];

    private static readonly StatKind<MissileDesign>[] MissileKinds = Missiles("Volley", "V. Delay"),
        CraftMissileKinds = Missiles("Attack Volley", "Attack Delay");

    private static StatKind<MissileDesign>[] Missiles(string volley, string delay) =>
    [
        new(static _ => "System Dmg".Translate(),
            static m => m.SystemDamage) { MostOf = RoomManager.GetHighestMissileSystemDamageByRootRoomDesignId },
        new(static _ => "Hull Dmg".Translate(), static m => m.HullDamage),
        new(static _ => "Crew Dmg".Translate(),
            static m => m.CharacterDamage) { MostOf = RoomManager.GetHighestMissileCharacterDamageByRootRoomDesignId },
        new(static _ => "Craft Dmg".Translate(), static m => m.CraftDamage),
        new(static m => (Tracks(m) ? "Tracking" : "Shield Dmg").Translate(), static m => m.ShieldDamage,
            static (m, n) => Tracks(m) ? Numbers.Percent(n, "0.##") : Numbers.Plain(n)),
        new(static _ => "AP Dmg".Translate(), static m => m.DirectSystemDamage),
        new(static _ => "Hull % Dmg".Translate(), static m => m.HullPercentageDamage),
        new(_ => volley.Translate(), static m => m.Volley),
        new(_ => delay.Translate(), static m => m.VolleyDelay,
            static (_, n) => Numbers.Seconds(n)) { LowerIsBetter = true },
        new(static _ => "EMP".Translate(), static m => m.EMPLength, static (_, n) => Numbers.Seconds(n, "0.#")),
        new(static _ => "Incendiary".Translate(), static m => m.FireLength, static (_, n) => Numbers.Seconds(n, "0.#")),
        new(static _ => "Stun".Translate(), static m => m.StunLength, static (_, n) => Numbers.Seconds(n, "0.#")),
        new(static _ => "M. Speed".Translate(), static m => m.FlightType == FlightType.Immediate ? 0 : m.FlownSpeed),
        new(static _ => "Breach".Translate(), static m => m.BreachChance),
        new(static _ => "AOE".Translate(), static m => m.ExplosionRadius,
            static (_, n) => Numbers.Hundredths(n, "0.#")),
        new(static m => (m.MissileEffect == MissileEffect.Pierce ? "Pierce Threshold" : "Effect Strength").Translate(),
            static m => m.MissileEffect == MissileEffect.None ? 0 : m.MissileEffectArgument, Effect),
    ];

    /// <summary>A hacker fires nothing, whatever its design names.</summary>
    public static bool Has(RoomDesign design) =>
        design.RoomType != RoomType.Hacker && (design.MissileDesign != null || design.CraftDesign != null);

    /// <summary>
    /// The profile of a room that stands: its damage against the most that its tree has, even if it has none.
    /// </summary>
    public static IEnumerable<Stat> Profile(RoomDesign design) =>
        Of(design, RoomManager.GetMaxLevelRoomDesignRecursively(design),
            design.CraftDesign == null ? design.RootRoomDesignId : 0);

    public static IEnumerable<Stat> Of(RoomDesign design, RoomDesign? best, int tree = 0)
    {
        if (design.CraftDesign is { } craft)
        {
            foreach (var stat in Naming(craft)) yield return stat;
            foreach (var kind in CraftKinds) if (kind.Of(craft, best?.CraftDesign) is { } stat) yield return stat;
        }
        else if (design.MissileDesign is { } own)
            yield return new Stat("Type".Translate(), own.MissileTypeReadableString.Translate());
        if (MissileOf(design) is not { } missile) yield break;
        foreach (var stat in Naming(missile)) yield return stat;
        foreach (var kind in KindsOf(design))
            if (kind.Of(missile, best == null ? null : MissileOf(best), tree: tree) is { } stat) yield return stat;
    }

    public static IEnumerable<Stat> Upgrade(RoomDesign now, RoomDesign next)
    {
        var bestNow = RoomManager.GetMaxLevelRoomDesignRecursively(now);
        var bestNext = RoomManager.GetMaxLevelRoomDesignRecursively(next);
        if (now.CraftDesign is { } craft && next.CraftDesign is { } nextCraft)
        {
            foreach (var stat in Naming(nextCraft)) yield return stat;
            foreach (var kind in CraftKinds)
                if (kind.Of(craft, nextCraft, bestNow.CraftDesign, bestNext.CraftDesign) is { } stat) yield return stat;
        }
        else if (next.MissileDesign is { } own)
            yield return Stat.Word("Type".Translate(), (now.MissileDesign ?? own).MissileTypeReadableString.Translate(),
                own.MissileTypeReadableString.Translate());
        if (MissileOf(now) is not { } missile || MissileOf(next) is not { } nextMissile) yield break;
        foreach (var stat in Naming(nextMissile, missile)) yield return stat;
        foreach (var kind in KindsOf(next))
            if (kind.Of(missile, nextMissile, MissileOf(bestNow), MissileOf(bestNext)) is { } stat) yield return stat;
    }

    private static MissileDesign? MissileOf(RoomDesign design) =>
        design.CraftDesign is { } craft ? craft.MissileDesign : design.MissileDesign;

    private static StatKind<MissileDesign>[] KindsOf(RoomDesign design) =>
        design.CraftDesign == null ? MissileKinds : CraftMissileKinds;

    private static IEnumerable<Stat> Naming(CraftDesign craft)
    {
        yield return new Stat("Type".Translate(), "Craft".Translate());
        yield return new Stat("Role".Translate(), craft.CraftAttackType.ToReadableString().Translate());
        yield return new Stat("Operation".Translate(), craft.CraftPathingType.ToReadableString().Translate());
        if (craft.CraftAttackArgument != 0)
            yield return new Stat(craft.GetAttackArgumentTitleText(), craft.GetAttackArgumentValueText());
    }

    /// <param name="before">What an upgrade takes the place of.</param>
    private static IEnumerable<Stat> Naming(MissileDesign missile, MissileDesign? before = null)
    {
        yield return Stat.Word("Target".Translate(), (before ?? missile).ExplosionTypeName.Translate(),
            missile.ExplosionTypeName.Translate());
        if (missile.MissileEffect != MissileEffect.None)
            yield return new Stat("Effect Type".Translate(), missile.MissileEffect.ToReadableString().Translate());
    }

    /// <summary>Shields can't be hurt by it: the number says how well it finds its way past them.</summary>
    private static bool Tracks(MissileDesign missile) =>
        missile.MissileType != MissileType.Laser && (missile.FlightType is FlightType.Linear or FlightType.Homing);

    private static string Effect(MissileDesign missile, double argument) => missile.MissileEffect switch
    {
        MissileEffect.Pierce => Numbers.Hundredths(argument),
        MissileEffect.Slow or MissileEffect.Weaken or MissileEffect.Break or MissileEffect.Hack
            or MissileEffect.PoisonCrew or MissileEffect.PoisonRoom => Numbers.Seconds(argument),
        _ => Numbers.Plain(argument),
    };
}
