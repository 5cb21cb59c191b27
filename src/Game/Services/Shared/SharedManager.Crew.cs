namespace Quorvane.Game;

public partial class SharedManager
{
    /// <summary>
    /// What a special ability does in a battle or in an adventure, with its power worked into the text.
    /// </summary>
    public static string GetAbilityDescriptionString(SpecialAbilityType ability, bool adventure, double abilityStat) =>
        AbilityText.Write(ability, adventure, abilityStat);

    /// <summary>The best chance that a training gives any stat.</summary>
    public static int GetHighestValueOfTraining(TrainingDesign trainingDesign) =>
        Enum.GetValues<EnhancementType>().Max(trainingDesign.ChanceOf);

    /// <summary>The most that one training can add to a stat.</summary>
    /// <param name="minGains">Raised to the least that it adds.</param>
    public static int CalculateTrainingStatGain(QVCharacter characterRef, TrainingDesign trainingDesign,
        EnhancementType statType, ref int minGains)
    {
        var capacity = characterRef.TotalTrainingCapacity;
        if (capacity <= 0) return 0;
        var remaining = capacity - characterRef.TrainingUsed;
        var chance = trainingDesign.ChanceOf(statType);
        // Stats that were trained before gain less. Stamina doesn't.
        var improvement = statType == EnhancementType.Stamina ? 0 : characterRef.ImprovementOf(statType);
        var sure = (int)((double)remaining / capacity * ((double)(capacity - improvement) / capacity) * chance);
        var variable = (int)(trainingDesign.VariableChance * (sure + 1));
        var vigor = 100 - characterRef.CurrentFatigue;
        minGains = Math.Max(minGains, vigor * variable / 100);
        return Math.Max(0, Math.Min(sure + variable, Math.Min(chance, remaining)) * vigor / 100);
    }
}
