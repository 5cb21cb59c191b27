/*
 * Turns a crew member into rows of text and bar shares for the gym, either as it stands (Now) or
 * as the chosen training could leave it (Trained). Both walk the table from Scaled, put Stamina
 * right after Ability and end with Shield, so their rows match one for one. At asks the crew
 * member for a stat at a given level, and Share turns a pair of values into a bar's fill. Both are
 * iterators, so the crew member is read while the rows are enumerated, not when the method is
 * called.
 */
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A crew member's stats in the gym: as training has made them, and as the chosen training could.</summary>
internal static class GymStats
{
    private const int Top = CharacterManager.MAX_CHARACTER_LEVEL;

    private static SpriteDesign? Rise => SpriteManager.GetSpriteByKey("characterLevelUpSign");

    /// <param name="IsMarked">Its change is worth a colour.</param>
    /// <param name="IsTrained">The bar of the current value already includes points from earlier training.</param>
    public sealed record Row(SpriteDesign? Icon, Stat Stat, bool IsMarked, bool IsTrained);

    public static IEnumerable<Row> Now(QVCharacter crew)
    {
        foreach (var (title, stat, basic, final) in Scaled(crew.CharacterDesign))
        {
            var points = crew.ImprovementOf(stat);
            // The same level is worked out with and without the training points, so the gap
            // between the two bars is what training has added. Both are shares of the value at the
            // top level with today's points.
            var untrained = At(crew, crew.Level, basic, final, points: 0);
            var trained = At(crew, crew.Level, basic, final, points);
            var top = At(crew, Top, basic, final, points);
            // A stat that is zero without training counts as untrained even if it has points, and
            // its change then reads 0%.
            var isTrained = untrained > 0 && points > 0;
            yield return new(stat.ToSpriteDesign(),
                new(title.Translate(), Text("{0:0.#}/{1:0.#}", trained, top), Share(untrained, top),
                    new(IsBetter: true, Text("{0}%", isTrained ? points : 0), Share(trained, top))),
                IsMarked: isTrained, IsTrained: false);
            if (stat == EnhancementType.Ability)
                yield return Stamina(EnhancementType.Stamina.ToSpriteDesign(), crew.StaminaImprovement, before: 0,
                    Text("{0}", Math.Max(0, crew.StaminaImprovement)), isMarked: crew.StaminaImprovement >= 1);
        }
        yield return Shield(SpriteManager.GetSpriteByKey("Training_DEF_icon"));
    }

    public static IEnumerable<Row> Trained(QVCharacter crew, TrainingDesign training)
    {
        foreach (var (title, stat, basic, final) in Scaled(crew.CharacterDesign))
        {
            var (points, chance) = (crew.ImprovementOf(stat), training.ChanceOf(stat));
            var now = At(crew, crew.Level, basic, final, points);
            // The chance is taken as a percentage of the current value, the most this training can
            // add. With now 10, chance 5 and 20 at the top level, after is 10.5 and max is 0.5 +
            // 20 = 20.5, shown as "10.5/20.5" and "≤0.5".
            var after = now * (chance + 100) / 100;
            var max = after - now + At(crew, Top, basic, final, points);
            yield return new(Rise,
                new(title.Translate(), Text("{0:0.#}/{1:0.#}", after, max), Share(now, max),
                    new(IsBetter: true, Text("≤{0:0.#}", after - now), Share(after, max))),
                IsMarked: chance >= 1, IsTrained: points >= 1);
            if (stat == EnhancementType.Ability)
                yield return Stamina(Rise, crew.StaminaImprovement + training.StaminaChance, crew.StaminaImprovement,
                    Text("≤{0}", training.StaminaChance), isMarked: training.StaminaChance >= 1);
        }
        yield return Shield(Rise);
    }

    /// <summary>
    /// Stamina has no value by level to measure against, so the points stand on both sides of the
    /// slash and the second bar is full as soon as there are some. With 4 points before and 2 to
    /// gain, the text is "6/6" and the first bar stands at 4/6.
    /// </summary>
    private static Row Stamina(SpriteDesign? icon, int points, int before, string change, bool isMarked) =>
        new(icon, new("Stamina".Translate(), Text("{0}/{0}", points),
            Share(before, points), new(IsBetter: true, change, points > 0 ? 1 : 0)), isMarked, before >= 1);

    /// <summary>No training raises the shield, so it stays empty.</summary>
    private static Row Shield(SpriteDesign? icon) =>
        new(icon, new("Shield".Translate(), "", 0), IsMarked: false, IsTrained: false);

    /// <summary>
    /// Without a design the table is empty, and as Stamina is added inside the loop, Shield is then
    /// the only row.
    /// </summary>
    private static IEnumerable<(string Title, EnhancementType Stat, double Basic, double Final)> Scaled(
        CharacterDesign? design) => design == null ? [] :
        [
            ("HP", EnhancementType.Hp, design.Hp, design.FinalHp),
            ("Attack", EnhancementType.Attack, design.Attack, design.FinalAttack),
            ("Repair", EnhancementType.Repair, design.Repair, design.FinalRepair),
            ("Ability", EnhancementType.Ability, design.SpecialAbilityArgument, design.SpecialAbilityFinalArgument),
            ("Pilot", EnhancementType.Pilot, design.Pilot, design.FinalPilot),
            ("Engine", EnhancementType.Engine, design.Engine, design.FinalEngine),
            ("Science", EnhancementType.Science, design.Science, design.FinalScience),
            ("Weapon", EnhancementType.Weapon, design.Weapon, design.FinalWeapon),
        ];

    private static double At(QVCharacter crew, int level, double basic, double final, int points) =>
        crew.GetStatForLevel(level, basic, final, points, digits: 1);
    /// <summary>
    /// A whole of zero or less gives an empty bar instead of a division by zero.
    /// </summary>
    private static float Share(double part, double whole) => whole > 0 ? (float)Math.Clamp(part / whole, 0, 1) : 0;
    private static string Text(string form, params object[] values) =>
        string.Format(LocalizationStringExtension.NumberCulture, form, values);
}
