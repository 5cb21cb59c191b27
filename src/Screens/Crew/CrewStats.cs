/*
 * Turns a crew member's stats into lines of icon, name, value text, bar and optional change. Of
 * yields them one at a time; most pass through Row, which takes the value now, at the top level
 * and one level up. The flag showsNextLevel decides whether Growth or Trained fills the change, so
 * a line never shows both. CrewSheet makes one menu item of each line, in the order given here.
 */
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// A crew member's numbers as lines: now against the highest level, and what training or the next level adds.
/// </summary>
public static class CrewStats
{
    /// <summary>
    /// The level behind the second number of each pair and the full length of its bar.
    /// </summary>
    private const int Top = CharacterManager.MAX_CHARACTER_LEVEL;

    /// <summary>
    /// The rows from left to right with their icons. Each also shows what the next level adds, or otherwise what
    /// training has added.
    /// </summary>
    /// <param name="isShort">Short names, as gear has them.</param>
    public static IEnumerable<(string Icon, Stat Stat)> Of(QVCharacter crew, bool showsNextLevel, bool isShort = false)
    {
        var stats = crew.currentStats;
        var level = crew.Level;
        var items = crew.GetItemEnhancementValue(EnhancementType.Ability);
        // Combines the value for a level, training included, with the bonus from gear. That bonus
        // is the same at every level, so it cancels out in the gain to the next one. Without a
        // design the base values are 0.
        double Hp(int at) => crew.GetStatForLevel(at, crew.CharacterDesign?.Hp ?? 0, crew.CharacterDesign?.FinalHp ?? 0,
            crew.HpImprovement, digits: 1) + crew.GetItemEnhancementValue(EnhancementType.Hp);
        // Ignoring the level requirement gives a power even for a member whose ability is still
        // locked.
        double Power(int at) => crew.GetSpecialAbilityPowerArgumentForLevel(at, items, ignoreLevelReq: true);
        yield return Row("HP", EnhancementType.Hp, Hp(level), Hp(Top), Hp(level + 1));
        yield return Row("Pilot", EnhancementType.Pilot, stats.PLT, stats.PLTAtLvl(Top), stats.PLTAtLvl(level + 1));
        yield return Row("Attack", EnhancementType.Attack, stats.ATK, stats.ATKAtLvl(Top), stats.ATKAtLvl(level + 1));
        yield return Row("Science", EnhancementType.Science, stats.SCI, stats.SCIAtLvl(Top), stats.SCIAtLvl(level + 1));
        yield return Row("Repair", EnhancementType.Repair, stats.RPR, stats.RPRAtLvl(Top), stats.RPRAtLvl(level + 1));
        yield return Row("Engine", EnhancementType.Engine, stats.ENG, stats.ENGAtLvl(Top), stats.ENGAtLvl(level + 1));
        yield return Row("Ability", EnhancementType.Ability, Power(level), Power(Top), Power(level + 1));
        yield return Row("Weapon", EnhancementType.Weapon, stats.WPN, stats.WPNAtLvl(Top), stats.WPNAtLvl(level + 1));
        // Stamina is shown against itself, so its bar is full, or absent at 0. Its training is in
        // points, hence no percent sign.
        yield return ("Training_STA_icon", new(Name("Stamina", EnhancementType.Stamina), $"{stats.STA}/{stats.STA}",
            stats.STA > 0 ? 1 : null, Trained(EnhancementType.Stamina, unit: "")));
        yield return ("WalkSpeed_Icon",
            new("Walk".Translate(), Text("{0:0}", crew.CharacterDesign?.WalkingSpeed ?? 0), Bar: 1));
        // Resistance is taken as a percentage: 40 fills 0.4 of the bar.
        yield return ("Training_RST_icon",
            new(Name("Resist", EnhancementType.FireResistance), Text("{0:0.#}", stats.RST), (float)stats.RST / 100));
        yield return ("RunSpeed_Icon",
            new("Run".Translate(), Text("{0:0}", crew.CharacterDesign?.RunSpeed ?? 0), Bar: 1));

        (string, Stat) Row(string title, EnhancementType kind, double now, double max, double next) =>
            (kind.ToSpriteDesign()?.SpriteKey ?? "",
                new(Name(title, kind), Text("{0:0.#}/{1:0.#}", now, max), Share(now, max),
                    showsNextLevel ? Growth(now, max, next) : Trained(kind, "%")));

        // Only a real gain is shown. With 4.5 now, 5 next and 9 at the top, the text is "^0.5" and
        // the bar reaches 5/9.
        StatChange? Growth(double now, double max, double next) =>
            next > now ? new(IsBetter: true, Text("^{0:0.#}", next - now), Share(next, max)) : null;

        string Name(string title, EnhancementType kind) => isShort ? kind.ToShortString() : title.Translate();
        // Null when gains are shown instead, or when training has added less than 1.
        StatChange? Trained(EnhancementType kind, string unit) =>
            !showsNextLevel && crew.ImprovementOf(kind) is >= 1 and var points
                ? new(IsBetter: true, Text("+{0}{1}", points, unit), Bar: 0)
                : null;
    }

    /// <summary>One number against its highest.</summary>
    public static Stat Line(string title, double now, double max) =>
        new(title.Translate(), Text("{0:0.0}/{1:0.0}", now, max), Share(now, max));

    /// <summary>
    /// A top of 0 gives an empty bar instead of a division by zero, and a value above the top fills
    /// the bar without passing its end.
    /// </summary>
    private static float Share(double part, double whole) => whole > 0 ? (float)Math.Clamp(part / whole, 0, 1) : 0;
    private static string Text(string form, params object[] values) =>
        string.Format(LocalizationStringExtension.NumberCulture, form, values);
}
