/*
 * Builds the caption of a group button in the rule editor from the two halves that identify the
 * group. The category gives a pattern with a gap, the parameter gives the word for the gap, and
 * both are plain English until the last step. The two lookups treat values they don't list
 * differently: an unlisted category empties the whole caption, while an unlisted parameter shows
 * its enum name.
 */
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Names for groups of conditions: what they look at, such as a ship or a room, and its value.</summary>
internal static class CategoryTexts
{
    /// <summary>
    /// YourShip with Hp picks "Your Ship {0}" and "HP", which in English reads "Your Ship HP".
    /// </summary>
    public static string Of(ConditionTypeCategory category, ConditionTypeParameter parameter)
    {
        // Each pattern needs its {0}, or groups that differ only in their parameter would get the
        // same caption.
        var text = category switch
        {
            ConditionTypeCategory.YourShip => "Your Ship {0}",
            ConditionTypeCategory.YourRoom => "Friendly Room {0}",
            ConditionTypeCategory.YourCharacter => "Friendly Crew {0}",
            ConditionTypeCategory.EnemyShip => "Enemy Ship {0}",
            ConditionTypeCategory.EnemyRoom => "Enemy Room {0}",
            ConditionTypeCategory.EnemyCharacter => "Enemy Crew {0}",
            ConditionTypeCategory.Current => "Current {0}",
            ConditionTypeCategory.EnemyCraft => "Enemy Craft {0}",
            ConditionTypeCategory.TargetRoom => "Target Room {0}",
            ConditionTypeCategory.YourCraft => "Friendly Craft {0}",
            ConditionTypeCategory.CurrentRoom => "Current Room {0}",
            ConditionTypeCategory.OriginRoom => "Origin Room {0}",
            ConditionTypeCategory.AllEnemyRoom => "All Enemy Room {0}",
            ConditionTypeCategory.AllFriendlyRoom => "All Friendly Room {0}",
            ConditionTypeCategory.YourMissiles => "Friendly Missile {0}",
            ConditionTypeCategory.EnemyMissiles => "Enemy Missile {0}",
            _ => "",
        };
        // This comes before the parameter is looked up, so a category without a pattern, such as
        // None, yields nothing even if the parameter has a word. A new category needs its own line
        // above, or its button stays blank.
        if (text.Length == 0) return "";
        var value = Of(parameter);
        // The word is translated on its own before it goes into the gap, so one translation of
        // "HP" serves all the categories.
        return value.Length == 0 ? text.Translate() : text.Filled(value.Translate());
    }

    /// <summary>
    /// The words describe what the player sees rather than the field, so StunLength reads
    /// "Stunned". None needs its own line, because the fallback would print its name. Two
    /// parameters with the same word couldn't be told apart within one category.
    /// </summary>
    private static string Of(ConditionTypeParameter parameter) => parameter switch
    {
        ConditionTypeParameter.None => "",
        ConditionTypeParameter.Hp => "HP",
        ConditionTypeParameter.FriendlyCount => "Friendly Count",
        ConditionTypeParameter.EnemyCount => "Enemy Count",
        ConditionTypeParameter.CloakingDuration => "Cloak",
        ConditionTypeParameter.SystemDamage => "System Damage",
        ConditionTypeParameter.HullDamage => "Hull Damage",
        ConditionTypeParameter.StunLength => "Stunned",
        ConditionTypeParameter.EMPLength => "EMPed",
        ConditionTypeParameter.CharacterDamage => "Crew Damage",
        ConditionTypeParameter.FireLength => "On Fire",
        ConditionTypeParameter.BreachChance => "Breached",
        ConditionTypeParameter.DirectSystemDamage => "AP Damage",
        ConditionTypeParameter.ShieldDamage => "Shield Damage",
        ConditionTypeParameter.ReloadTime => "Reload Time",
        ConditionTypeParameter.CooldownTime => "Cooldown",
        ConditionTypeParameter.OrderIndex => "Order",
        ConditionTypeParameter.DeployCount => "Deployment",
        ConditionTypeParameter.MaxHp => "Max HP",
        ConditionTypeParameter.ShipPower => "Assigned Power",
        ConditionTypeParameter.Invulnerability => "Invulnerable",
        ConditionTypeParameter.Disable => "Disabled",
        ConditionTypeParameter.Special => "Special Used",
        ConditionTypeParameter.PowerProduced => "Power Generated",
        ConditionTypeParameter.PowerReduced => "Power Reduced",
        ConditionTypeParameter.DamageResistance => "Damage Resistance",
        ConditionTypeParameter.MinRange => "Min Range",
        ConditionTypeParameter.MaxRange => "Max Range",
        ConditionTypeParameter.Arrived => "Arrived at Target",
        ConditionTypeParameter.OnAnotherShip => "On Another Ship",
        ConditionTypeParameter.InCombat => "In Combat",
        ConditionTypeParameter.InQueue => "Queue",
        ConditionTypeParameter.PoisonLength => "Poisoned",
        ConditionTypeParameter.SlowLength => "Inhibited",
        ConditionTypeParameter.HackLength => "Suppressed",
        ConditionTypeParameter.WeakenLength => "Dampened",
        ConditionTypeParameter.BreakLength => "Exposed",
        _ => parameter.ToString(),
    };
}
