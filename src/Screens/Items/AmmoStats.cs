/*
 * Builds the list of stat rows for a missile or craft, measured against the top design of its
 * line. Of is the way in: it picks the weapon data, then adds craft or missile rows, the rows that
 * both share, and the build time if values are compared. Rows appear in the order in which they
 * are added. Most go through AddBar, which drops empty ones and works out the length of the bar.
 */
using System.Globalization;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// What a missile or a craft can do, line by line. What neither it nor the best of its line can do is left out.
/// </summary>
/// <param name="withBest">Each value stands beside the best of the line.</param>
public sealed class AmmoStats(ItemDesign design, bool withBest)
{
    private readonly List<Stat> all = [];
    /// <summary>
    /// If no top design is found, the design is compared with itself, which gives full bars.
    /// </summary>
    private readonly ItemDesign top = ItemManager.GetTopLevelItemDesign(design.RootItemDesignId) ?? design;

    public static List<Stat> Of(ItemDesign design, bool withBest = false)
    {
        var stats = new AmmoStats(design, withBest);
        var isCraft = design.ItemType == ItemType.Craft;
        // A craft's damage values sit in the missile design of its craft design, a missile's in
        // its own.
        var (own, best) = isCraft
            ? (design.CraftDesign?.MissileDesign, stats.top.CraftDesign?.MissileDesign)
            : (design.MissileDesign, stats.top.MissileDesign);
        if (isCraft && design.CraftDesign is { } craft)
            stats.AddCraft(craft, stats.top.CraftDesign ?? craft, own, best ?? own);
        else if (own != null) stats.AddMissile(own, best ?? own);
        // A craft without a weapon design still gets its craft rows but none of the shared ones.
        if (own != null) stats.AddShared(own, best ?? own, isCraft);
        // Only the comparison lists the build time here.
        if (withBest)
            stats.AddBar("Build Time", design.BuildTime, stats.top.BuildTime,
                static seconds => Plain(seconds) + "secondsSymbol".Translate());
        return stats.all;
    }

    private static string Seconds(double frames) =>
        (frames / BattleFrameController.FRAME_SIZE).ToString("0.0#", LocalizationStringExtension.NumberCulture)
        + "secondsSymbol".Translate();
    private static string Plain(double value) => value.ToString(CultureInfo.InvariantCulture);
    private static string Exact(double value) => value.ToString("0.00", LocalizationStringExtension.NumberCulture);

    private void Add(string title, string value) => all.Add(new Stat(title.Translate(), value));

    /// <summary>
    /// The bar is own / best: 30 against 40 fills 0.75. Where shorter is better the ratio is turned
    /// round, so a delay of 80 against a best of 60 gives 60 / 80 = 0.75. The row is left out when
    /// neither value is above 0, so 0 / 0 can't occur. The bar always refers to the best, while the
    /// text names it only with withBest.
    /// </summary>
    private void AddBar(string title, double own, double best, Func<double, string> write,
        bool isShorterBetter = false)
    {
        if (own > 0 || best > 0)
            all.Add(new Stat(title.Translate(), withBest ? $"{write(own)}/{write(best)}" : write(own),
                isShorterBetter ? (float)best / (float)own : (float)own / (float)best));
    }

    private void AddCraft(CraftDesign craft, CraftDesign best, MissileDesign? weapon, MissileDesign? bestWeapon)
    {
        Add("Type", "Craft".Translate());
        Add("Role", craft.CraftAttackType.ToReadableString().Translate());
        Add("Operation", craft.CraftPathingType.ToReadableString().Translate());
        AddBar("HP", craft.Hp, best.Hp, static hp => hp.ToString("0.#", LocalizationStringExtension.NumberCulture));
        AddBar("Squad Size", craft.EntityCount, best.EntityCount, Plain);
        if (craft.CraftAttackArgument != 0) Add(craft.GetAttackArgumentTitleText(), craft.GetAttackArgumentValueText());
        AddBar(craft.GetCapacityTitleText(), craft.Capacity, best.Capacity, Plain);
        AddBar("Deploy Size", craft.Volley, best.Volley, Plain);
        AddBar("Deployment Delay", craft.VolleyDelay, best.VolleyDelay, Seconds);
        // Craft of the types Kamikaze and None get no weapon rows, even if they have weapon data.
        if (weapon != null && bestWeapon != null
            && craft.CraftAttackType is not (CraftAttackType.Kamikaze or CraftAttackType.None))
        {
            Add("Weapon Type", weapon.MissileTypeReadableString);
            Add("Target", weapon.ExplosionTypeName.Translate());
            AddBar("Attack Speed", craft.Reload, best.Reload, Seconds, isShorterBetter: true);
            if (craft.IsCombatCraft)
            {
                AddBar("Attack Volley", weapon.Volley, bestWeapon.Volley, Exact);
                AddBar("Attack Delay", weapon.VolleyDelay, bestWeapon.VolleyDelay, Seconds);
            }
            // For a Buffer the attack argument is a strength in percent.
            if (craft.CraftAttackType == CraftAttackType.Buffer)
                AddBar("Boost Strength", craft.CraftAttackArgument, best.CraftAttackArgument,
                    static boost => boost.ToString("0.##", LocalizationStringExtension.NumberCulture) + "%");
        }
        AddBar("Attack Distance", craft.AttackDistance, best.AttackDistance, Plain);
        AddBar("Range", craft.AttackRange, best.AttackRange, Plain);
    }

    private void AddMissile(MissileDesign missile, MissileDesign best)
    {
        Add("Type", missile.MissileTypeReadableString);
        Add("Target", missile.ExplosionTypeName.Translate());
        AddBar("Volley", missile.Volley, best.Volley, Exact);
        AddBar("Volley Delay", missile.VolleyDelay, best.VolleyDelay, Seconds);
    }

    private void AddShared(MissileDesign missile, MissileDesign best, bool isCraft)
    {
        var root = design.RootItemDesignId;
        // ReloadOf turns a missing modifier into 100, which AddBar would always show. This check
        // on the raw values keeps the row out when neither design has a positive modifier, unless
        // values are compared.
        if (withBest || design.ReloadModifier > 0 || top.ReloadModifier > 0)
            AddBar("Reload Speed", ReloadOf(design), ReloadOf(top), static modifier => ReloadText((int)modifier));
        // The best system and crew damage is looked up over the whole line, as the top design need
        // not have the highest; craft and missiles have separate lookups.
        AddBar("System Dmg", missile.SystemDamage, isCraft
            ? ItemManager.GetHighestCraftSystemDamageByRootItemDesignId(root)
            : ItemManager.GetHighestMissileSystemDamageByRootItemDesignId(root), Exact);
        AddBar("AP Dmg", missile.DirectSystemDamage, best.DirectSystemDamage, Exact);
        AddBar("Hull Dmg", missile.HullDamage, best.HullDamage, Exact);
        AddBar("Hull % Dmg", missile.HullPercentageDamage, best.HullPercentageDamage, Exact);
        AddBar("Crew Dmg", missile.CharacterDamage, isCraft
            ? ItemManager.GetHighestCraftCharacterDamageByRootItemDesignId(root)
            : ItemManager.GetHighestMissileCharacterDamageByRootItemDesignId(root), Exact);
        AddBar("Craft Dmg", missile.CraftDamage, best.CraftDamage, Exact);
        // ShieldDamage has two readings: for linear or homing missiles other than lasers it is
        // shown as tracking in percent, for the rest as shield damage.
        var isTracking =
            missile is { MissileType: not MissileType.Laser, FlightType: FlightType.Linear or FlightType.Homing };
        AddBar(isTracking ? "Tracking" : "Shield Dmg", missile.ShieldDamage, best.ShieldDamage,
            damage => Exact(damage) + (isTracking ? "%" : ""));
        AddBar("EMP", missile.EMPLength, best.EMPLength, Seconds);
        AddBar("Stun", missile.StunLength, best.StunLength, Seconds);
        AddBar("Incendiary", missile.FireLength, best.FireLength, Seconds);
        AddBar("Breach", missile.BreachChance, best.BreachChance, Exact);
        // Dividing by 100.0 keeps the fraction: a radius of 250 is shown as 2.5.
        AddBar("AOE", missile.ExplosionRadius / 100.0, best.ExplosionRadius / 100.0,
            static radius => radius.ToString("0.0#", LocalizationStringExtension.NumberCulture));
        // A craft shows its own flight speed, not its weapon's. Its CraftDesign can't be null
        // here, because the weapon passed in was read from it.
        if (isCraft)
            AddBar("Move Speed", (int)design.CraftDesign!.FlightSpeed,
                (int)(top.CraftDesign ?? design.CraftDesign).FlightSpeed, Plain);
        else AddBar("Move Speed", SpeedOf(missile), SpeedOf(best), Plain);
        if (missile.MissileEffect == MissileEffect.None) return;
        Add("Effect Type", missile.MissileEffect.ToReadableString().Translate());
        var strength = missile.MissileEffectArgument;
        // The argument's unit depends on the effect. Pierce is in hundredths, so 250 becomes 2.5;
        // values above PoisonRoom are shown as they are; the others count frames and become
        // seconds. The order of the cases matters, since the first match wins.
        var (title, text) = missile.MissileEffect switch
        {
            MissileEffect.Pierce =>
                ("Pierce Threshold", (strength / 100.0).ToString("0.##", LocalizationStringExtension.NumberCulture)),
            // An effect that this version doesn't know: its strength may not be a time.
            > MissileEffect.PoisonRoom => ("Effect Strength", Plain(strength)),
            _ => ("Effect Strength", Seconds(strength)),
        };
        // Added without AddBar, so the text holds only this design's strength, even in a
        // comparison.
        all.Add(new Stat(title.Translate(), text, (float)strength / (float)best.MissileEffectArgument));
    }

    /// <summary>A beam is there at once.</summary>
    private static double SpeedOf(MissileDesign missile) =>
        missile.FlightType == FlightType.Immediate ? 0 : missile.FlownSpeed;

    /// <summary>Designs that say nothing are neither faster nor slower.</summary>
    private static int ReloadOf(ItemDesign item) => item.ReloadModifier == 0 ? 100 : item.ReloadModifier;

    /// <summary>
    /// Written as the distance from 100: 80 gives a red -20%, 125 a lime +25%, and a modifier of 0
    /// counts as 100 and gives +0%.
    /// </summary>
    public static string ReloadText(ItemDesign item) => ReloadText(ReloadOf(item));
    private static string ReloadText(int modifier) =>
        modifier < 100 ? $"<color=red>{modifier - 100}%</color>" : $"<color=lime>+{modifier - 100}%</color>";
}
