using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What an android can do now, and what it could do at the highest level.</summary>
internal static class AndroidStats
{
    public static IEnumerable<Stat> Of(ItemDesign item, QVCharacter android)
    {
        if (android.CharacterDesign is not { } design) yield break;
        var top = ItemManager.GetTopLevelItemDesign(item.RootItemDesignId) ?? item;
        yield return new Stat("Reload".Translate(), $"{AmmoStats.ReloadText(item.ReloadModifier)}/{AmmoStats.ReloadText(top.ReloadModifier)}");
        var stats = android.currentStats;
        foreach (var (type, now, basic, final) in ((EnhancementType, double, double, double)[])
        [
            (EnhancementType.Hp, stats.HP, design.Hp, design.FinalHp), (EnhancementType.Attack, stats.ATK, design.Attack, design.FinalAttack),
            (EnhancementType.Repair, stats.RPR, design.Repair, design.FinalRepair), (EnhancementType.Ability, stats.ABL, design.SpecialAbilityArgument, design.SpecialAbilityFinalArgument),
            (EnhancementType.Pilot, stats.PLT, design.Pilot, design.FinalPilot), (EnhancementType.Science, stats.SCI, design.Science, design.FinalScience),
            (EnhancementType.Engine, stats.ENG, design.Engine, design.FinalEngine), (EnhancementType.Weapon, stats.WPN, design.Weapon, design.FinalWeapon),
        ])
        {
            var most = android.GetStatForLevel(CharacterManager.MAX_CHARACTER_LEVEL, basic, final, android.ImprovementOf(type), 1) + android.GetItemEnhancementValue(type);
            yield return new Stat(type.ToShortString(), $"{Short(now)}/{Short(most)}", (float)now / (float)most);
        }
        yield return new Stat(EnhancementType.Stamina.ToShortString(), $"{Short(stats.STA)}/{Short(stats.STA)}", 1);
        yield return new Stat(EnhancementType.FireResistance.ToShortString(), Short(stats.RST), (float)stats.RST / 100);
        yield return new Stat("Walk Speed".Translate(), Short(design.WalkingSpeed), 1);
        yield return new Stat("Run Speed".Translate(), Short(design.RunSpeed), 1);
    }

    private static string Short(double value) => value.ToString("0.#", LocalizationStringExtension.NumberCulture);
}
