/*
 * Turns a special ability into what a screen shows of it: its name, or the key of its icon. The
 * two lookups work apart: names are found by position in a list, so their order must follow the
 * enum's numbers, while icon keys are chosen by enum member and don't depend on order. Neither
 * uses the ship or any other state.
 */
namespace Quorvane.Game;

public sealed partial class CharacterManager
{
    /// <summary>
    /// The key for an ability that has no icon of its own, so that callers get a usable string and
    /// not null.
    /// </summary>
    private const string NoSprite = "blankPixel";

    /// <summary>The names of special abilities, by the number of their <see cref="SpecialAbilityType"/>.</summary>
    public static readonly IReadOnlyList<string> specialAbilityNames =
    [
        "None", "First Aid", "Healing Rain", "Rush Command", "System Hack", "Urgent Repair", "Ultra Dismantle",
        "Lethal Gas",
        "Critical Attack", "Arson", "Teleport", "Cryo Blast", "Blaze Walk", "", "", "", "", "Phase Shift",
        "Stasis Shield", "Bloodlust", "Poison Gas", "Purification", "Kamikaze", "Gifted", "Poison Blast",
    ];


    /// <summary>
    /// A value without an arm here falls through to the blank key and raises no error, so a new
    /// ability stays without an icon until it gets an arm.
    /// </summary>
    public static string AbilitySpriteKeyFromEnum(SpecialAbilityType specialAbilityType) => specialAbilityType switch
    {
        SpecialAbilityType.HealSelfHp => "Skill_Icon_FirstAid",
        SpecialAbilityType.HealSameRoomCharacters => "Skill_Icon_HealingRain",
        SpecialAbilityType.AddReload => "Skill_Icon_CaptainCommand",
        SpecialAbilityType.DeductReload => "Skill_Icon_CriticalHack",
        SpecialAbilityType.HealRoomHp => "Skill_Icon_UrgentRepair",
        SpecialAbilityType.DamageToRoom => "Skill_Icon_Disassemble",
        SpecialAbilityType.DamageToSameRoomCharacters => "Skill_Icon_LethalGas",
        SpecialAbilityType.DamageToCurrentEnemy => "Skill_Icon_AimmingWeakness",
        SpecialAbilityType.SetFire => "Skill_Icon_SetFireLighter",
        SpecialAbilityType.Freeze => "Skill_Icon_ice",
        SpecialAbilityType.FireWalk => "Skill_Icon_fire",
        SpecialAbilityType.Invulnerability => "Skill_Icon_Invulnerability",
        SpecialAbilityType.ProtectRoom => "Skill_Icon_ProtectRoom",
        SpecialAbilityType.Bloodlust => "Skill_Icon_Bloodlust",
        SpecialAbilityType.PoisonRoom => "Skill_Icon_PoisonGas",
        SpecialAbilityType.PoisonCrew => "Skill_Icon_Poison",
        _ => NoSprite,
    };
}
