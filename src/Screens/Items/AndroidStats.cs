/*
 * Yields the stat lines of an android as pairs of an icon key and a Stat, which AndroidInfoPanel
 * draws in the order given. The local function Grown compares a current value with the one at the
 * highest level, while stamina, speeds, resistance and reload are put together one by one. The
 * sequence is lazy: the values are read while the caller loops over it.
 */
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What an android can do now, and what it could do at the highest level.</summary>
public static class AndroidStats
{
    /// <summary>In the order of the crew's own page, with their icons.</summary>
    public static IEnumerable<(string Icon, Stat Stat)> Of(ItemDesign item, QVCharacter android)
    {
        // A character without a design gives an empty sequence, not null, so the caller's loop
        // simply draws nothing.
        if (android.CharacterDesign is not { } design) yield break;
        var stats = android.currentStats;
        yield return Grown("HP", EnhancementType.Hp, stats.HP, design.Hp, design.FinalHp);
        yield return Grown("Pilot", EnhancementType.Pilot, stats.PLT, design.Pilot, design.FinalPilot);
        yield return Grown("Attack", EnhancementType.Attack, stats.ATK, design.Attack, design.FinalAttack);
        yield return Grown("Science", EnhancementType.Science, stats.SCI, design.Science, design.FinalScience);
        yield return Grown("Repair", EnhancementType.Repair, stats.RPR, design.Repair, design.FinalRepair);
        yield return Grown("Engine", EnhancementType.Engine, stats.ENG, design.Engine, design.FinalEngine);
        yield return Grown("Ability", EnhancementType.Ability, stats.ABL, design.SpecialAbilityArgument,
            design.SpecialAbilityFinalArgument);
        yield return Grown("Weapon", EnhancementType.Weapon, stats.WPN, design.Weapon, design.FinalWeapon);
        // Both sides show the same value, so the bar is full; at zero stamina it gets null instead
        // of a share.
        yield return ("Training_STA_icon",
            new("Stamina".Translate(), $"{Short(stats.STA)}/{Short(stats.STA)}", stats.STA > 0 ? 1 : null));
        yield return ("WalkSpeed_Icon", new("Walk".Translate(), Short(design.WalkingSpeed), 1));
        // Resistance counts as a percentage here: 25 gives a share of 0.25.
        yield return ("Training_RST_icon", new("Resist".Translate(), Short(stats.RST), (float)stats.RST / 100));
        yield return ("RunSpeed_Icon", new("Run".Translate(), Short(design.RunSpeed), 1));
        // If no top level design is found, the item stands in for it and both reload texts are
        // equal.
        var top = ItemManager.GetTopLevelItemDesign(item.RootItemDesignId) ?? item;
        yield return ("", new("Reload Speed".Translate(), $"{AmmoStats.ReloadText(item)}/{AmmoStats.ReloadText(top)}"));

        (string, Stat) Grown(string title, EnhancementType type, double now, double basic, double final)
        {
            // Bonuses from items are added after the level calculation, so they don't grow with
            // the level.
            var max = android.GetStatForLevel(CharacterManager.MAX_CHARACTER_LEVEL, basic, final,
                android.ImprovementOf(type), digits: 1) + android.GetItemEnhancementValue(type);
            // A current 6 of 8 gives a share of 0.75. A maximum of zero or less gives 0, which
            // avoids dividing by zero.
            return (type.ToSpriteDesign()?.SpriteKey ?? "",
                new(title.Translate(), $"{Short(now)}/{Short(max)}", max > 0 ? (float)(now / max) : 0));
        }
    }

    /// <summary>
    /// Shows at most one decimal and drops a zero: 7 stays 7, and 7.46 becomes 7.5.
    /// </summary>
    private static string Short(double value) => value.ToString("0.#", LocalizationStringExtension.NumberCulture);
}
