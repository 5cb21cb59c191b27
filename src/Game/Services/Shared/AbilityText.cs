/*
 * Turns a special ability and its power into translated text whose numbers are mostly coloured
 * with rich-text tags. A static table holds two records for each listed ability, one for battles
 * and one for adventures. Each record keeps a sentence, an optional note and the functions that
 * make the sentence's numbers out of the power. Write picks the record, translates its words and
 * only then runs the functions to fill the placeholders. Most of these functions come from Yellow
 * and Lime, which both lead to Colored.
 */
using System.Globalization;

namespace Quorvane.Game;

/// <summary>The description of a special ability. Powers that last are counted in battle frames.</summary>
internal sealed record AbilityText(string Text, string Note, params Func<double, string>[] Numbers)
{
    /// <summary>
    /// Joined to the battle texts of SetFire and FireWalk before the numbers are filled in, so a
    /// brace in it would be read as a placeholder.
    /// </summary>
    private const string Burns = "Fire damage dealt is proportional to the remaining fire duration.";
    /// <summary>
    /// No function works out the 5%: if the damage changes, these words have to be changed by hand.
    /// </summary>
    private const string Poisons = "Poisoned crews take 5% of max HP as damage every second.";

    /// <summary>
    /// These must stay above the table. Static fields are initialised in the order in which they
    /// are written, and the table copies the references, so further down they would still be null
    /// when copied and Write would fail on calling them. Half makes 7.5 of a power of 15.
    /// </summary>
    private static readonly Func<double, string> Power = Yellow(static power => power),
        Half = Yellow(static power => power * 0.5), Seconds = Yellow(InSeconds),
        Healed = Lime(static power => power);

    /// <summary>
    /// The functions stand in the order of the placeholders: the first fills {0}, the second {1}.
    /// With one too few string.Format throws; one too many goes unnoticed. The same power can mean
    /// different things in the two texts: for AddReload, 25 gives (25 / 50 + 1) * 100 = 150 percent
    /// in battle, but 25 percent in an adventure. HealRoomHp rounds its quarter down, so 10 gives
    /// 2, and its adventure format keeps the decimal, so 12 reads 12.0. The delay of XmasExplosion
    /// ignores the power and has no colour.
    /// </summary>
    private static readonly Dictionary<SpecialAbilityType, (AbilityText Battle, AbilityText Adventure)> All = new()
    {
        [SpecialAbilityType.HealSelfHp] = (
            Of("Restores {0} hp to self and removes all debuffs.", Healed),
            Of("Restores {0} hp to friendly target.", Healed)),
        [SpecialAbilityType.HealSameRoomCharacters] = (
            Of("Restores {0} hp and removes all debuffs on all friendly crews in the current room.", Healed),
            Of("Restores {0} hp to all friendly targets.", Lime(static power => power * 0.5))),
        [SpecialAbilityType.AddReload] = (
            Of("Instantly increases reload progress of the current room by {0}% divided by the room's max power.",
                Yellow(static power => (power / 50 + 1) * 100)),
            Of("Increases friendly target's speed by {0}% for 3 turns.", Power)),
        [SpecialAbilityType.DeductReload] = (
            Of("Delays the current room's reload progress by {0} seconds. Will not trigger on unpowered rooms.",
                Seconds),
            Of("Delays target enemy's speed by {0} seconds for 3 turns.",
                Yellow(static power => InSeconds(power / 10)))),
        [SpecialAbilityType.HealRoomHp] = (
            Of("Repairs current room for {0} damage and reinforce the room for up to {1} additional Hp.", Healed,
                Lime(static power => Math.Floor(power * 0.25), "0")),
            Of("Removes all debuffs and decreases the damage taken by all friendly targets by {0}% for 3 turns.",
                Lime(static power => power, "##.0"))),
        [SpecialAbilityType.DamageToRoom] = (
            Of("Deals {0} damage to the current room and all of its barrier modules and mines.", Power),
            Of("Increases damage taken by target enemy by {0}% for 3 turns.", Power)),
        [SpecialAbilityType.DamageToSameRoomCharacters] = (
            Of("Deals {0} damage to all enemy crews in the current room.", Power),
            Of("Deals {0} damage to all enemies.", Half)),
        [SpecialAbilityType.DamageToCurrentEnemy] = (
            Of("Deals {0} damage to the current targeted enemy crew.", Power),
            Of("Deals {0} damage to the targeted enemy.", Power)),
        [SpecialAbilityType.SetFire] = (
            new("Sets the current room on fire for {0} seconds.", Burns, Seconds),
            Of("Sets all enemy targets on fire, dealing 1 damage per second for {0} seconds.", Seconds)),
        [SpecialAbilityType.Freeze] = (
            Of("Stops the actions of all enemy crews in the current room for {0} seconds.", Seconds),
            Of("Stops all enemy targets for {0} seconds.", Seconds)),
        [SpecialAbilityType.FireWalk] = (
            new("Automatically sets the current room on fire for {0} seconds.", Burns, Seconds),
            Of("Automatically sets everyone on fire, dealing {0} damage every turn.",
                Yellow(static power => power / 100))),
        [SpecialAbilityType.Invulnerability] = (
            Of("Forms a shield that prevents status effects from affecting this crew for {0} seconds.", Seconds),
            Of("Forms a shield that prevents status effects from affecting this crew. The shield will last for {0} seconds.",
                Seconds)),
        [SpecialAbilityType.ProtectRoom] = (
            Of("Shields the current room from all attacks and abilities for {0} seconds. The affected room cannot be activated for the duration of the ability.",
                Seconds),
            Of("Creates a shield on all other friendly targets that prevents the next attack or ability targeting them. The effect will last for {0} seconds.",
                Seconds)),
        [SpecialAbilityType.Bloodlust] = (
            Of("Doubles combat speed for {0} seconds.", Seconds),
            Of("Doubles combat speed for {0} seconds.", Seconds)),
        [SpecialAbilityType.PoisonRoom] = (
            new("Inflicts a lingering cloud of poison on the room that lasts for {0} seconds, that will in turn inflict a poisoned state on passing crews over time for {1} seconds.",
                Poisons, Seconds, Yellow(static power => InSeconds(power) * 2)),
            new("Inflicts poison on all enemy crews that will last for {0} seconds.", Poisons, Seconds)),
        [SpecialAbilityType.RemoveDebuffsFromSameRoomCharacters] = (
            Of("Reduces the duration of all negative status effects by {0} seconds on all friendly crews in the current room.",
                Seconds),
            Of("Removes all debuffs and reduces the duration of all negative status effects by {0} seconds on all friendly crews.",
                Seconds)),
        [SpecialAbilityType.SelfDestruct] = (
            Of("Instantly reduces current hp to 0 and immediately deals {0} damage to the current room and all of its crews, barrier modules, and mines.",
                Power),
            Of("Instantly reduces current hp to 0 and immediately deals {0} damage to all enemy crews.", Half)),
        [SpecialAbilityType.XmasExplosion] = (
            Of("Drops a special gift for your enemies, which will explode after a {0} seconds delay, dealing {1} damage to all enemy crews in the current room.",
                static _ => $"{RoomBattleEntity.GiftFrames / BattleFrameController.FRAME_SIZE}", Power),
            Of("Deals {0} damage to all enemies.", Half)),
        [SpecialAbilityType.PoisonCrew] = (
            new("Inflicts poison on all enemy crews in the current room that will last for {0} seconds.", Poisons,
                Seconds),
            new("Inflicts poison on target enemy crew that will last for {0} seconds.", Poisons, Seconds)),
    };

    /// <summary>Empty for an ability that needs no words.</summary>
    public static string Write(SpecialAbilityType ability, bool isAdventure, double power)
    {
        // An ability without an entry gets an empty text instead of an exception, so a new one
        // shows nothing until it is added to the table.
        if (!All.TryGetValue(ability, out var texts)) return "";
        var (text, note, numbers) = isAdventure ? texts.Adventure : texts.Battle;
        // Translated while the placeholders are still in it; with the numbers filled in first,
        // each power would make another sentence to translate. A translation may move the
        // placeholders but can't use more of them than there are functions.
        var whole = note.Length > 0 ? text.Translate() + " " + note.Translate() : text.Translate();
        // The numbers arrive as finished strings, so the invariant culture has no effect on their
        // decimal signs.
        return string.Format(CultureInfo.InvariantCulture, whole, [.. numbers.Select(number => (object)number(power))]);
    }

    /// <summary>
    /// For entries without a note: Write then leaves out the joining space too.
    /// </summary>
    private static AbilityText Of(string text, params Func<double, string>[] numbers) => new(text, "", numbers);

    /// <summary>
    /// The frames are a double, so fractions of a second survive until the format rounds them.
    /// </summary>
    private static double InSeconds(double frames) => frames / BattleFrameController.FRAME_SIZE;

    /// <summary>
    /// The format shows one decimal at most and drops a zero: 12 stays 12, and 12.34 becomes 12.3.
    /// </summary>
    private static Func<double, string> Yellow(Func<double, double> value) => Colored("yellow", value, "0.#");
    private static Func<double, string> Lime(Func<double, double> value, string format = "0.#") =>
        Colored("lime", value, format);

    /// <summary>
    /// Gives back a function, because the power isn't known when the table is built. NumberCulture
    /// is also read at each call, so no formatted number is kept in the table.
    /// </summary>
    private static Func<double, string> Colored(string color, Func<double, double> value, string format) =>
        power => $"<color={color}>{value(power).ToString(format, LocalizationStringExtension.NumberCulture)}</color>";
}
