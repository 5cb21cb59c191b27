/*
 * Works out stats by blending a design's first and final values according to level, then raising
 * the result by training and equipment percentages. GetFinalPercentageForLevel supplies the blend
 * for both stat formulas.
 */
namespace Quorvane.Game;

/// <summary>The formulas behind a crew member's stats.</summary>
public partial class QVCharacter
{
    private CharacterStats? stats;

    /// <summary>At the present level, with training and equipment.</summary>
    [NotXml] public CharacterStats currentStats => stats ??= new CharacterStats(this);

    /// <summary>In hundredths, as battles count.</summary>
    public int Attack => currentStats.ATK.ConvertTo3DigitInt();
    public int Repair => currentStats.RPR.ConvertTo3DigitInt();
    public double MaxHp => currentStats.HP * 100;

    public int FireResistance => IsAvailable ? CharacterDesign?.FireResistance ?? 0 : 0;

    /// <summary>0 at level 1, 1 at the highest.</summary>
    public double GetFinalPercentageForLevel(int level)
    {
        // A highest level of 1 would divide by zero below. With a highest level of 41, level 11
        // gives 10 of 40 steps: 0.25 linear, 0.0625 easing in, 0.5 easing out.
        if (CharacterDesign is not { MaxCharacterLevel: > 1 } design) return 0;
        double passed = level - 1, all = design.MaxCharacterLevel - 1;
        return design.ProgressionType switch
        {
            ProgressionType.Linear => passed / all,
            ProgressionType.EaseIn => passed * passed / (all * all),
            ProgressionType.EaseOut => Math.Sqrt(passed) / Math.Sqrt(all),
            _ => 0,
        };
    }

    /// <param name="bonus">Trained points, each worth one percent.</param>
    public double GetStatForLevel(int level, double basic, double final, double bonus, int digits)
    {
        var p = GetFinalPercentageForLevel(level);
        // From 2 to 10 at a share of 0.25 makes 4, and 20 trained points raise that to 4.8.
        var value = (bonus + 100) / 100 * ((1 - p) * basic + p * final);
        return digits == 0 ? value.RoundToInt() : value.RoundToDigits(digits);
    }

    public double GetSpecialAbilityPowerArgumentForLevel(int level, double enhance, bool ignoreLevelReq)
    {
        if (level < CharacterManager.SuperPowerLevel && !ignoreLevelReq || CharacterDesign is not { } design) return 0;
        var p = GetFinalPercentageForLevel(level);
        var power = (1 - p) * design.SpecialAbilityArgument + p * design.SpecialAbilityFinalArgument;
        // The two percentages multiply instead of adding up: a power of 15 with 20 trained points
        // is 18, and an enhancement of 50 makes it 27.
        return ((enhance + 100) * (power * (AbilityImprovement + 100) / 100) / 100).RoundToDigits(1);
    }

    /// <summary>What worn items add.</summary>
    public double GetItemEnhancementValue(EnhancementType type)
    {
        // An item whose own and bonus types both match counts with both values, so 4 and 2 add 6.
        var sum = 0.0;
        foreach (var item in EquippedItems)
        {
            if (item.ItemDesign is not { } design) continue;
            if (design.EnhancementType == type) sum += design.EnhancementValue;
            if (item.BonusEnhancementType == type) sum += item.BonusEnhancementValue;
        }
        return sum;
    }

    /// <summary>For the rest of a battle.</summary>
    public void GainTempStats(EnhancementType type, double amount) => currentStats.Add(type, amount);
}
