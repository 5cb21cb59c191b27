/*
 * Turns a collection's perk into the English sentence that tells the player what it does.
 * AbilitySentence takes the chance and strength from the bonus it is given and a second number,
 * Argument, from the design itself, then picks a template by EnhancementType and fills it. What
 * the two numbers mean depends on that type: either may be a percentage, a duration, a count or an
 * id. The constants hold templates that several types share, RoomRelief and CrewRelief choose the
 * wording for status effects, and Item and Percent prepare single pieces of text.
 */
using Ability = Quorvane.Game.EnhancementType;

namespace Quorvane.Game;

public partial class CollectionDesign
{
    /// <summary>
    /// Placeholder {1} is the number of hits and {2} the reduction. No percent sign follows {2},
    /// because PreventDamageSkill fills in a flat amount while the two ReduceFutureDamage types
    /// fill in the result of Percent. A sign added here would show twice for those two and wrongly
    /// for the flat amount.
    /// </summary>
    private const string ReducesNextDamage =
        "{0}% chance to reduce the next {1} instances of damage by {2}. This includes any damage that triggers this ability.";
    /// <summary>
    /// The order differs from the template above: here {1} is the reflected share and {2} the
    /// number of hits. The share must arrive with its percent sign already on it, which is why both
    /// callers pass it through Percent.
    /// </summary>
    private const string ReflectsNextDamage =
        "{0}% chance to reflect {1} of the next {2} instances of damage to the attacking crew. This includes any damage that triggers this ability.";
    /// <summary>
    /// The percentage comes first and the duration second, whichever of the two the bonus supplies.
    /// The format 0.# shows at most one decimal, so 3 seconds reads "3" and 2.5 reads "2.5".
    /// </summary>
    private const string Shields = "{0}% chance to apply a {1}% damage reduction to self for {2:0.#} seconds.";
    /// <summary>
    /// Takes its values in the same order as Shields, so the arms for one crew member and for the
    /// whole room differ only in the template.
    /// </summary>
    private const string ShieldsAll =
        "{0}% chance to apply a {1}% damage reduction to all friendly crews in current room for {2:0.#} seconds.";

    /// <summary>
    /// Used only when a cloak also has a bonus to the first attack. Cloak takes the duration from
    /// the bonus and the extra damage from Argument, and CloakAttack does the reverse, but both
    /// must pass the duration as {1} and the damage as {2}. When Argument is below 1, the arms use
    /// shorter texts of their own, which leave out the missing half.
    /// </summary>
    private const string CloaksAndStrikes =
        "{0}% chance to enter a stealth state, becoming untargetable for {1:0.#} seconds and gain {2}% bonus damage for the first attack " +
            "while stealthed. The effect will be lost on any crew attack or ability activation if an enemy crew is present in the same room.";

    /// <summary>
    /// Builds the sentence for one bonus of this design. The result depends on EnhancementType,
    /// TriggerType and Argument as well as on the bonus, so the same bonus gives other words on
    /// another design. A type without an arm gives an empty string, so a new enhancement type shows
    /// no text until it gets one here. Example: for DamageReductionSkill with chance 30, value 20
    /// and an Argument worth 5 seconds, Shields gives "30% chance to apply a 20% damage reduction
    /// to self for 5 seconds."
    /// </summary>
    private string AbilitySentence(CollectionBonus bonus)
    {
        // Already in percent, since the templates put the sign right after it. It is shown as it
        // comes, except in the two status relief arms, where 130 would read as 100.
        var chance = bonus.activationChance;
        // The strength of this bonus. Its unit is set by the arm that uses it: a percentage for
        // SharpShooterSkill, frames for FreezeAttackSkill, a count for ReduceFutureDamageInstance,
        // and hp after division by Hundredths for MedicalSkill.
        var value = bonus.enhancementValue;
        // The design's second number, the same for every bonus passed in. Some arms read it as an
        // amount or a duration, others as a selector or an id: for MoveSpeedBoost 1 means walking,
        // 2 running and anything else both, while SpawnCrewSkill looks up a crew design with it.
        var argument = Argument;
        // Both numbers are converted before the type is known, because either can be the duration,
        // stored in frames. A result has meaning only in arms where that number really is a time;
        // DamageReductionSkill uses argumentSeconds, and DamageReductionTimeSkill uses seconds.
        var (seconds, argumentSeconds) = (value / FramesPerSecond, argument / FramesPerSecond);
        // The first Ability is the alias for EnhancementType and the second is its member of that
        // name. The short name goes into the texts of the two casting skills, where a value of 0
        // or less means that the crew member's current power is used.
        var power = Ability.Ability.ToShortString();
        // The first arm is a range over the enum's numeric values, so a member placed between Hp
        // and FireResistance gets the plain "increase" text. Types that come in pairs share a
        // template with the roles of value and argument swapped: ReduceFutureDamage with value 25
        // and argument 3 speaks of 3 hits reduced by 25%, and ReduceFutureDamageInstance needs
        // value 3 and argument 25 to say the same. The guarded arms for Cloak and CloakAttack must
        // stay before the unguarded ones, which would otherwise take every case.
        return EnhancementType switch
        {
            >= Ability.Hp and <= Ability.FireResistance =>
                "{0}% chance to increase {1} by {2}.".Filled(chance, EnhancementType.ToShortString(), value),
            Ability.SharpShooterSkill =>
                "{0}% chance to deal {1}% of current attack damage to a target enemy crew or an enemy crew in current room.".Filled(
                    chance, value),
            Ability.InstantKillSkill =>
                "{0}% chance to reduce {1}% of the hp of the target or an enemy crew in current room.".Filled(
                    chance, value),
            Ability.ResurrectSkill => (TriggerType == CollectionTriggerType.AllyDeath
                ? "{0}% chance to revive a friendly crew in current room with {1}% hp when they are killed."
                : "{0}% chance to revive with {1}% hp when killed.").Filled(chance, value),
            Ability.FreezeAttackSkill =>
                "{0}% chance to inflict a {1:0.#} seconds freeze on a target enemy crew or an enemy crew in current room.".Filled(
                    chance, seconds),
            Ability.EmpSkill =>
                "{0}% chance to inflict a {1:0.#} seconds EMP stun on the current enemy room.".Filled(chance, seconds),
            Ability.BloodThirstSkill => (TriggerType switch
            {
                CollectionTriggerType.AttackCrew =>
                    "{0}% chance to convert {1}% of attack damage dealt to enemy crews to replenish own hp.",
                CollectionTriggerType.AttackAny =>
                    "{0}% chance to convert {1}% of attack damage dealt to enemy crews or rooms to replenish own hp.",
                CollectionTriggerType.AttackRoom =>
                    "{0}% chance to convert {1}% of attack damage dealt to enemy rooms to replenish own hp.",
                _ => "{0}% chance to restore {1}% of max hp.",
            }).Filled(chance, value),
            Ability.MedicalSkill =>
                "{0}% chance to heal the lowest hp target of other friendly crews in current room for {1:0.#}hp.".Filled(
                    chance, value / Hundredths),
            Ability.StaminaRegenSkill => "{0}% chance to regenerate {1} stamina.".Filled(chance, value),
            Ability.DamageReductionSkill => Shields.Filled(chance, value, argumentSeconds),
            Ability.DamageReductionTimeSkill => Shields.Filled(chance, argument, seconds),
            Ability.DamageReductionSkillAll => ShieldsAll.Filled(chance, value, argumentSeconds),
            Ability.DamageReductionTimeSkillAll => ShieldsAll.Filled(chance, argument, seconds),
            Ability.FireSkill =>
                "{0}% chance to inflict {1:0.#} seconds of fire on the current enemy room.".Filled(chance, seconds),
            Ability.PreventStatusSkill => (argument == 1
                ? "{0}% chance to prevent {1} negative status effects."
                : "{0}% chance to gain ability to block negative status effects from being inflicted {1} times.").Filled(
                    chance, value),
            Ability.PreventDamageSkill => ReducesNextDamage.Filled(chance, argument, value / Hundredths),
            Ability.ReduceFutureDamage => ReducesNextDamage.Filled(chance, argument, Percent(value)),
            Ability.ReduceFutureDamageInstance => ReducesNextDamage.Filled(chance, value, Percent(argument)),
            Ability.ReflectDamage => ReflectsNextDamage.Filled(chance, Percent(value), argument),
            Ability.ReflectDamageInstance => ReflectsNextDamage.Filled(chance, Percent(argument), value),
            Ability.SpawnModuleSkill =>
                "{0}% chance to spawn a {1} in the current room if a slot is available.".Filled(chance,
                    Item?.ItemDesignName ?? ""),
            Ability.SpawnCrewSkill =>
                "{0}% chance to spawn a Lv.{1} {2} in the current room if a slot is available.".Filled(chance, value,
                    Designs.Find<CharacterDesign>(argument)?.CharacterDesignName ?? ""),
            Ability.GainItemSkill => "{0}% chance to gain a {1} with {2}.".Filled(chance, Item?.ItemDesignName ?? "",
                string.Create(LocalizationStringExtension.NumberCulture,
                    $"+{value}{(Item?.EnhancementType ?? Ability.None).ToShortString()}")),
            Ability.CastAbilitySkill => (value > 0
                    ? "{0}% chance to activate {1}."
                    : "{0}% chance to activate {1} special ability using current {2} power.").Filled(chance,
                        ((SpecialAbilityType)argument).ToNameString(), power)
                + " "
                + SharedManager.GetAbilityDescriptionString((SpecialAbilityType)argument, adventure: false, value),
            Ability.CastAssignedAbilitySkill =>
                (value > 0
                    ? "{0}% chance to activate assigned special ability with {1} {2} power."
                    : "{0}% chance to activate assigned special ability skill using current {2} power.").Filled(chance,
                        value, power),
            Ability.MoveSpeedBoost => (argument switch
            {
                1 => "{0}% chance to gain {1} walk speed.",
                2 => "{0}% chance to gain {1} run speed.",
                _ => "{0}% chance to gain {1} to both walk and run speed.",
            }).Filled(chance, value),
            Ability.ApplyArmorSkill => (argument < 1
                ? "{0}% chance to increase the current room's armor by {1}."
                : "{0}% chance to increase the current room's armor by {1}, up to a maximum of {2} bonus armor(including bonuses from other sources).").Filled(
                    chance, value, argument),
            // Only these two texts cap the chance at 100 %.
            Ability.ReduceRoomStatusSkill => RoomRelief(argument, value >= 100).Filled(Math.Min(chance, 100), value),
            Ability.ReduceCrewStatusSkill => CrewRelief(argument, value >= 100).Filled(Math.Min(chance, 100), value),
            Ability.RepairModuleSkill =>
                "{0}% chance to repair a module in the room by {1:0.#}hp.".Filled(chance, value / Hundredths),
            Ability.ReduceActionCooldown =>
                "{0}% chance to reduce the crew's action cooldown by {1:0.#} seconds.".Filled(chance, seconds),
            Ability.RefreshAbility =>
                "{0}% chance to refresh the crew's ability, allowing it to be activated again, but current ABL stat will be halved.".Filled(chance),
            Ability.DirectDamage =>
                "{0}% chance to deal {1} damage to the target crew.".Filled(chance, value / Hundredths),
            Ability.Cloak when argument < 1 =>
                ("{0}% chance to enter a stealth state, becoming untargetable for {1:0.#} seconds. "
                    + "The effect will be lost on any crew attack or ability activation if an enemy crew is present in the same room.").Filled(
                        chance, seconds),
            Ability.Cloak => CloaksAndStrikes.Filled(chance, seconds, argument),
            Ability.CloakAttack when argument < 1 =>
                ("{0}% chance to enter a stealth state, becoming untargetable and gain {1}% bonus damage for the first attack while stealthed. "
                    + "The effect will be lost on any crew attack or ability activation if an enemy crew is present in the same room.").Filled(
                        chance, value),
            Ability.CloakAttack => CloaksAndStrikes.Filled(chance, argumentSeconds, value),
            Ability.RoomDamageBoost =>
                "{0}% chance to increase the damage of the next {1} weapon volleys for the current room by {2}%.".Filled(
                    chance, argument, value),
            Ability.RoomDamageBoostInstance =>
                ("{0}% chance to increase the damage of the next {1} attacks for the current room by {2}%. "
                        + "This will apply to launched Crafts as well.").Filled(chance, value, argument)
                + " " + "Cannot stack with other damage boosts from perks.".Translate(),
            Ability.DestroyModules => ((ModuleType)argument switch
            {
                ModuleType.Trap => "{0}% chance to destroy up to {1} enemy trap modules in the current room.",
                ModuleType.Sandbag => "{0}% chance to destroy up to {1} enemy barrier modules in the current room.",
                ModuleType.WaterSprinkler =>
                    "{0}% chance to destroy up to {1} enemy fire-fighting modules in the current room.",
                ModuleType.Turret => "{0}% chance to destroy up to {1} enemy turret modules in the current room.",
                _ => "{0}% chance to destroy up to {1} destructible enemy modules in the current room.",
            }).Filled(chance, value),
            Ability.EMPModules => ((ModuleType)argument switch
            {
                ModuleType.Trap =>
                    "{0}% chance to temporarily disable all enemy trap modules in the current room for {1} seconds.",
                ModuleType.WaterSprinkler =>
                    "{0}% chance to temporarily disable all enemy fire-fighting modules in the current room for {1} seconds.",
                ModuleType.Turret =>
                    "{0}% chance to temporarily disable all enemy turret modules in the current room for {1} seconds.",
                _ => "{0}% chance to temporarily disable all modules in the current room for {1} seconds.",
            }).Filled(chance, seconds),
            _ => "",
        };
    }

    /// <summary>
    /// Reads Argument as an item id, which holds only for SpawnModuleSkill and GainItemSkill; for
    /// other types the number means something else. The lookup can give null, and the callers then
    /// put an empty name in the sentence and use the short name of None instead of failing.
    /// </summary>
    private ItemDesign? Item => Designs.Find<ItemDesign>(Argument);

    /// <param name="status">1 is fire, 2 EMP, 3 poison, and any other number all of them.</param>
    private static string RoomRelief(int status, bool whole) => (status, whole) switch
    {
        (1, true) => "{0}% chance to completely remove any fire status effects on the current room.",
        (2, true) => "{0}% chance to completely remove any EMP status effects on the current room.",
        (3, true) => "{0}% chance to completely remove any poison status effects on the current room.",
        (_, true) => "{0}% chance to completely remove all negative status effects duration on the current room.",
        (1, false) => "{0}% chance to reduce any fire status duration on the current room by {1}%.",
        (2, false) => "{0}% chance to reduce any EMP status duration on the current room by {1}%.",
        (3, false) => "{0}% chance to reduce any poison status duration on the current room by {1}%.",
        _ => "{0}% chance to reduce all negative status effects' duration on the current room by {1}%.",
    };

    /// <param name="status">1 is frost, 2 poison, and any other number all of them.</param>
    private static string CrewRelief(int status, bool whole) => (status, whole) switch
    {
        (1, true) => "{0}% chance to completely remove any freeze status effects.",
        (2, true) => "{0}% chance to completely remove any poison status effects.",
        (_, true) => "{0}% chance to completely remove all negative status effects.",
        (1, false) => "{0}% chance to reduce any freeze status duration on the crew by {1}%.",
        (2, false) => "{0}% chance to reduce any poison status duration on the crew by {1}%.",
        _ => "{0}% chance to reduce all negative status effects' duration on the crew by {1}%.",
    };

    /// <summary>
    /// Attaches the sign to the number, so that 25 becomes "25%", for templates whose placeholder
    /// has no sign of its own. The number is written with NumberCulture instead of the thread's
    /// current culture. The result is text, so a number format in the placeholder would have no
    /// effect on it.
    /// </summary>
    private static string Percent(double value) =>
        string.Create(LocalizationStringExtension.NumberCulture, $"{value}%");
}
