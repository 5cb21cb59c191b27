namespace Quorvane.Game;

/// <summary>What a training gives a stat: predicted in panels and drawn on the server alike.</summary>
/// <param name="Least">0 where nothing is sure.</param>
public readonly record struct TrainingGain(int Least, int Most)
{
    /// <summary>All that can be trained, as panels show it.</summary>
    public static readonly EnhancementType[] Stats =
    [
        EnhancementType.Hp, EnhancementType.Attack, EnhancementType.Repair, EnhancementType.Ability, EnhancementType.Stamina,
        EnhancementType.Pilot, EnhancementType.Science, EnhancementType.Engine, EnhancementType.Weapon,
    ];

    /// <param name="crew">None tells what it gives at best. Who is tired or has learnt much gains less.</param>
    public static TrainingGain Of(QVCharacter? crew, TrainingDesign training, EnhancementType stat)
    {
        var chance = training.ChanceOf(stat);
        // The training's main skill gains at least this much, while the crew member can learn more.
        var least = chance >= SharedManager.GetHighestValueOfTraining(training) ? training.MinimumGuarantee : 0;
        var most = crew == null ? chance : SharedManager.CalculateTrainingStatGain(crew, training, stat, ref least);
        return new(crew == null ? least : Math.Min(least, Math.Max(0, crew.TotalTrainingCapacity - crew.TrainingUsed)), most);
    }
}
