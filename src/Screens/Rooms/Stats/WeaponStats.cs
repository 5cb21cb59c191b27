/*
 * Lists the values of a room's weapon, which is either a missile or a craft with a missile of its
 * own. Lines alone decides which lines appear and in what order; it is given two functions that
 * turn a StatKind into a line, so the same order serves single designs and upgrades. Those
 * functions return null for a value that is lacking, and OfType drops the nulls before callers see
 * them. MissileOf picks the missile everywhere, so that a craft's missile takes precedence over
 * the room's.
 */
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What a room fires: its missile, or its craft and what that fires.</summary>
public static class WeaponStats
{
    /// <summary>Where the lines are shown: each place has its own choice of them.</summary>
    private enum Sheet { Shop, Profile, Popup }

    /// <summary>
    /// Attack speed counts as 0 for a craft that isn't a combat craft, which leaves out its line.
    /// </summary>
    private static readonly StatKind<CraftDesign>
        Hp = new(static _ => "HP".Translate(), static c => c.Hp),
        SquadSize = new(static _ => "Squad Size".Translate(), static c => c.EntityCount),
        Capacity = new(static c => c.GetCapacityTitleText(), static c => c.Capacity),
        AttackSpeed = Time<CraftDesign>("Attack Speed", static c => c.IsCombatCraft ? c.Reload : 0, isDelay: true);

    /// <summary>
    /// How the room launches its crafts, as opposed to how a craft fires. A popup shows these only
    /// for combat crafts.
    /// </summary>
    private static readonly StatKind<CraftDesign>[] Deployment =
    [
        new(static _ => "Deployed Crafts".Translate(), static c => c.Volley),
        Time<CraftDesign>("Deployment Delay", static c => c.VolleyDelay, isDelay: true, "0.##"),
    ];

    /// <summary>
    /// Shown after the missile's values. The attack argument is a boost only for a Buffer; for
    /// other crafts it counts as 0 here and gives no line.
    /// </summary>
    private static readonly StatKind<CraftDesign>[] Flight =
    [
        new(static _ => "Move Speed".Translate(), static c => c.FlightSpeed),
        new(static _ => "Attack Distance".Translate(), static c => c.AttackDistance),
        new(static _ => "Range".Translate(), static c => c.AttackRange),
        new(static _ => "Boost Strength".Translate(),
            static c => c.CraftAttackType == CraftAttackType.Buffer ? c.CraftAttackArgument : 0,
            static (_, n) => Numbers.Percent(n, "0.##")),
    ];

    /// <summary>
    /// Both lists hold the same values. A craft's missile has other titles for its volley, since
    /// the craft has a volley and a delay of its own in Deployment.
    /// </summary>
    private static readonly StatKind<MissileDesign>[] Damage = DamageOf("Volley", "V. Delay"),
        CraftDamage = DamageOf("Attack Volley", "Attack Delay"),
        Blast =
        [
            new(static _ => "Breach".Translate(), static m => m.BreachChance),
            new(static _ => "AOE".Translate(), static m => m.ExplosionRadius,
                static (_, n) => Numbers.Hundredths(n, "0.#")),
        ];

    /// <summary>
    /// One value under two titles, the shorter one for profiles. An effect of None counts as 0, so
    /// an upgrade that brings a first effect shows its full strength as gained, unless the title
    /// changes to that of Pierce.
    /// </summary>
    private static readonly StatKind<MissileDesign> Speed = SpeedAs("M. Speed"), ProfileSpeed = SpeedAs("Speed"),
        Effect = new(
            static m => (m.MissileEffect == MissileEffect.Pierce ? "Pierce Threshold" : "Effect Strength").Translate(),
            static m => m.MissileEffect == MissileEffect.None ? 0 : m.MissileEffectArgument, WriteEffect);

    /// <summary>
    /// MaxOf matters only when a tree is passed, as Profile does for rooms without a craft. If the
    /// most in the tree is 8, a damage of 2 gets a bar of 0.25, and a damage of 0 still gets a line
    /// with an empty bar. Without a tree, a damage of 0 has no line.
    /// </summary>
    private static StatKind<MissileDesign>[] DamageOf(string volley, string delay) =>
    [
        new(static _ => "System Dmg".Translate(),
            static m => m.SystemDamage) { MaxOf = RoomManager.GetHighestMissileSystemDamageByRootRoomDesignId },
        new(static _ => "Hull Dmg".Translate(), static m => m.HullDamage),
        new(static _ => "Crew Dmg".Translate(),
            static m => m.CharacterDamage) { MaxOf = RoomManager.GetHighestMissileCharacterDamageByRootRoomDesignId },
        new(static _ => "Craft Dmg".Translate(), static m => m.CraftDamage),
        new(static m => (Tracks(m) ? "Tracking" : "Shield Dmg").Translate(), static m => m.ShieldDamage,
            static (m, n) => Tracks(m) ? Numbers.Percent(n, "0.##") : Numbers.Plain(n)),
        new(static _ => "AP Dmg".Translate(), static m => m.DirectSystemDamage),
        new(static _ => "Hull % Dmg".Translate(), static m => m.HullPercentageDamage),
        new(_ => volley.Translate(), static m => m.Volley),
        Time<MissileDesign>(delay, static m => m.VolleyDelay, isDelay: true, "0.##"),
        Time<MissileDesign>("EMP", static m => m.EMPLength),
        Time<MissileDesign>("Incendiary", static m => m.FireLength),
        Time<MissileDesign>("Stun", static m => m.StunLength),
    ];

    /// <summary>
    /// An Immediate missile counts as having no speed, so the line is left out.
    /// </summary>
    private static StatKind<MissileDesign> SpeedAs(string title) =>
        new(_ => title.Translate(), static m => m.FlightType == FlightType.Immediate ? 0 : m.FlownSpeed);

    /// <param name="isDelay">The shorter, the better.</param>
    private static StatKind<T> Time<T>(string title, Func<T, double> steps, bool isDelay = false,
        string format = "0.#") where T : class =>
        new(_ => title.Translate(), steps, (_, n) => Numbers.Seconds(n, format))
        {
            // Delays are better when shorter, but the EMP, fire and stun that a missile causes are
            // better when longer. A delay cut from 80 to 40 steps is thus an improvement although
            // its text begins with a minus; with a best of 20, its bar goes from 0.25 to 0.5.
            LowerIsBetter = isDelay, Difference = static (_, n) => Numbers.BareSeconds(n),
        };

    /// <summary>A hacker fires nothing, whatever its design names.</summary>
    public static bool Has(RoomDesign design) =>
        design.RoomType != RoomType.Hacker && (design.MissileDesign != null || design.CraftDesign != null);

    /// <summary>
    /// The profile of a room that is built: its damage against the most in its tree, even if it does none itself.
    /// </summary>
    public static IEnumerable<Stat> Profile(RoomDesign design) =>
        Of(design, RoomManager.GetMaxLevelRoomDesignRecursively(design), Sheet.Profile,
            design.CraftDesign == null ? design.RootRoomDesignId : 0);

    /// <summary>What matters about a room that isn't being built or upgraded.</summary>
    public static IEnumerable<Stat> Short(RoomDesign design) =>
        Of(design, RoomManager.GetMaxLevelRoomDesign(design.RootRoomDesignId), Sheet.Popup);

    /// <summary>
    /// Passes no tree, so bars are measured against the best design and not against the highest
    /// damage in the tree.
    /// </summary>
    public static IEnumerable<Stat> Build(RoomDesign design) =>
        Of(design, RoomManager.GetMaxLevelRoomDesignRecursively(design), Sheet.Shop);

    /// <summary>
    /// The next design decides which lines there are: a craft or missile that only the current room
    /// has isn't listed. If only the next room has one, its values are shown without a change. The
    /// null-forgiving operators rely on Lines, which calls each function only when the next design
    /// has that craft or missile.
    /// </summary>
    public static IEnumerable<Stat> Upgrade(RoomDesign now, RoomDesign next)
    {
        var bestNow = RoomManager.GetMaxLevelRoomDesignRecursively(now);
        var bestNext = RoomManager.GetMaxLevelRoomDesignRecursively(next);
        return Lines(next, now, Sheet.Shop,
            kind => now.CraftDesign is { } craft
                ? kind.OfUpgrade(craft, next.CraftDesign!, bestNow.CraftDesign, bestNext.CraftDesign)
                : kind.Of(next.CraftDesign!, bestNext.CraftDesign),
            kind => MissileOf(now) is { } missile
                ? kind.OfUpgrade(missile, MissileOf(next)!, MissileOf(bestNow), MissileOf(bestNext))
                : kind.Of(MissileOf(next)!, MissileOf(bestNext))).OfType<Stat>();
    }

    /// <summary>
    /// Passing the design as its own predecessor keeps the words of Lines uncoloured. The tree
    /// reaches only the missile's kinds, as no craft kind has a MaxOf.
    /// </summary>
    private static IEnumerable<Stat> Of(RoomDesign design, RoomDesign? best, Sheet sheet, int tree = 0) =>
        Lines(design, design, sheet, kind => kind.Of(design.CraftDesign!, best?.CraftDesign),
            kind => kind.Of(MissileOf(design)!, best == null ? null : MissileOf(best), tree: tree)).OfType<Stat>();

    /// <summary>All lines in order, with null in place of those that the design lacks.</summary>
    /// <param name="before">The design that an upgrade replaces, otherwise the design itself.</param>
    private static IEnumerable<Stat?> Lines(RoomDesign design, RoomDesign before, Sheet sheet,
        Func<StatKind<CraftDesign>, Stat?> ofCraft, Func<StatKind<MissileDesign>, Stat?> ofMissile)
    {
        var (craft, missile) = (design.CraftDesign, MissileOf(design));
        // Falls back to the new missile if there was none before, so that type and target then
        // appear as unchanged words.
        var old = MissileOf(before) ?? missile;
        if (craft != null)
        {
            // A popup leaves out role, operation, squad size, attack argument and capacity.
            var isFull = sheet != Sheet.Popup;
            yield return new Stat("Type".Translate(), "Craft".Translate());
            if (isFull)
            {
                yield return new Stat("Role".Translate(), craft.CraftAttackType.ToReadableString().Translate());
                yield return new Stat("Operation".Translate(), craft.CraftPathingType.ToReadableString().Translate());
            }
            yield return ofCraft(Hp);
            if (isFull)
            {
                yield return ofCraft(SquadSize);
                if (craft.CraftAttackArgument != 0)
                    yield return new Stat(craft.GetAttackArgumentTitleText(), craft.GetAttackArgumentValueText());
                yield return ofCraft(Capacity);
            }
            yield return ofCraft(AttackSpeed);
            // Other crafts keep these lines in the shop and in a profile.
            if (isFull || craft.IsCombatCraft) foreach (var kind in Deployment) yield return ofCraft(kind);
        }
        else if (missile != null)
            yield return Stat.Word("Type".Translate(), old!.MissileTypeReadableString.Translate(),
                missile.MissileTypeReadableString.Translate());
        if (missile != null)
        {
            // A craft's profile leaves out the target; the shop and the popup show it.
            if (craft == null || sheet != Sheet.Profile)
                yield return Stat.Word("Target".Translate(), old!.ExplosionTypeName.Translate(),
                    missile.ExplosionTypeName.Translate());
            foreach (var kind in craft == null ? Damage : CraftDamage) yield return ofMissile(kind);
            // A craft's missile gets no speed line; the craft's own speed follows in Flight.
            if (craft == null) yield return ofMissile(sheet == Sheet.Profile ? ProfileSpeed : Speed);
            foreach (var kind in Blast) yield return ofMissile(kind);
        }
        if (craft != null) foreach (var kind in Flight) yield return ofCraft(kind);
        // Ends the list here, so the effect lines must stay last: anything placed below would be
        // lost for weapons without an effect.
        if (missile is null or { MissileEffect: MissileEffect.None }) yield break;
        yield return new Stat("Effect Type".Translate(), missile.MissileEffect.ToReadableString().Translate());
        yield return ofMissile(Effect);
    }

    /// <summary>
    /// A room with a craft never falls back to its own missile: if the craft has none, the result
    /// is null and the missile's lines are left out.
    /// </summary>
    private static MissileDesign? MissileOf(RoomDesign design) =>
        design.CraftDesign is { } craft ? craft.MissileDesign : design.MissileDesign;

    /// <summary>
    /// Whether the value for shield damage is a missile's tracking: how much of a ship's evasion it takes.
    /// </summary>
    private static bool Tracks(MissileDesign missile) =>
        missile.MissileType != MissileType.Laser && (missile.FlightType is FlightType.Linear or FlightType.Homing);

    /// <summary>
    /// The argument's unit depends on the effect: 250 is written as 2.5 for Pierce, but taken as
    /// battle steps and written in seconds for the effects that last. It writes differences too.
    /// </summary>
    private static string WriteEffect(MissileDesign missile, double argument) => missile.MissileEffect switch
    {
        MissileEffect.Pierce => Numbers.Hundredths(argument),
        MissileEffect.Slow or MissileEffect.Weaken or MissileEffect.Break or MissileEffect.Hack
            or MissileEffect.PoisonCrew or MissileEffect.PoisonRoom => Numbers.Seconds(argument),
        _ => Numbers.Plain(argument),
    };
}
