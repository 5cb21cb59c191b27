using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What an android can do now, and what it could do at the highest level.</summary>
internal static class AndroidStats
{
    public static IEnumerable<Stat> Of(ItemDesign item, QVCharacter android)
    {
        if (android.CharacterDesign is not { } design) yield break;
        var top = ItemManager.GetTopLevelItemDesign(item.RootItemDesignId) ?? item;
        yield return new Stat("Reload Speed".Translate(), $"{AmmoStats.ReloadText(item)}/{AmmoStats.ReloadText(top)}");
        var stats = android.currentStats;
        yield return Grown(EnhancementType.Hp, stats.HP, design.Hp, design.FinalHp);
        yield return Grown(EnhancementType.Attack, stats.ATK, design.Attack, design.FinalAttack);
        yield return Grown(EnhancementType.Repair, stats.RPR, design.Repair, design.FinalRepair);
        yield return Grown(EnhancementType.Ability, stats.ABL, design.SpecialAbilityArgument, design.SpecialAbilityFinalArgument);
        yield return new Stat(EnhancementType.Stamina.ToShortString(), $"{Short(stats.STA)}/{Short(stats.STA)}", 1);
        yield return Grown(EnhancementType.Pilot, stats.PLT, design.Pilot, design.FinalPilot);
        yield return Grown(EnhancementType.Engine, stats.ENG, design.Engine, design.FinalEngine);
        yield return Grown(EnhancementType.Science, stats.SCI, design.Science, design.FinalScience);
        yield return Grown(EnhancementType.Weapon, stats.WPN, design.Weapon, design.FinalWeapon);
        yield return new Stat(EnhancementType.FireResistance.ToShortString(), Short(stats.RST), (float)stats.RST / 100);
        yield return new Stat("Walk Speed".Translate(), Short(design.WalkingSpeed), 1);
        yield return new Stat("Run Speed".Translate(), Short(design.RunSpeed), 1);

        Stat Grown(EnhancementType type, double now, double basic, double final)
        {
            var most = android.GetStatForLevel(CharacterManager.MAX_CHARACTER_LEVEL, basic, final, android.ImprovementOf(type), 1) + android.GetItemEnhancementValue(type);
            return new Stat(type.ToShortString(), $"{Short(now)}/{Short(most)}", (float)now / (float)most);
        }
    }

    private static string Short(double value) => value.ToString("0.#", LocalizationStringExtension.NumberCulture);
}
