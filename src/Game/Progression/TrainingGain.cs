namespace Quorvane.Game;

/// <summary>What a stat gains from training. Panels predict it, and the server draws it, by the same rules.</summary>
/// <param name="Min">The minimum gain; 0 if none is certain.</param>
public readonly record struct TrainingGain(int Min, int Max)
{
    /// <summary>All stats that can be trained, in the order of the panels.</summary>
    public static readonly EnhancementType[] Stats =
    [
        EnhancementType.Hp, EnhancementType.Attack, EnhancementType.Repair, EnhancementType.Ability,
        EnhancementType.Stamina,
        EnhancementType.Pilot, EnhancementType.Science, EnhancementType.Engine, EnhancementType.Weapon,
    ];

    /// <param name="crew">
    /// The crew member; null gives the best possible gain. Crew that is tired or has already learnt a lot gains less.
    /// </param>
    public static TrainingGain Of(QVCharacter? crew, TrainingDesign training, EnhancementType stat)
    {
        var chance = training.ChanceOf(stat);
        // The training's main skill gains at least this much, while the crew member can learn more.
        var min = chance >= SharedManager.GetHighestValueOfTraining(training) ? training.MinimumGuarantee : 0;
        var max = crew == null ? chance : SharedManager.CalculateTrainingStatGain(crew, training, stat, ref min);
        return new(crew == null ? min : Math.Min(min, Math.Max(0, crew.TotalTrainingCapacity - crew.TrainingUsed)),
            max);
    }
}
