using System.Text.Json;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Experience, training and fatigue.</summary>
public partial class QVCharacter
{
    private const int MaxFatigue = 100;

    private string trainingText = "";

    /// <summary>The points that the present training brings, each with its second.</summary>
    [XmlName("TrainingData")]
    public string TrainingDataString
    {
        get => trainingText;
        set
        {
            trainingText = value;
            TrainingData = ReadTraining(value);
        }
    }

    /// <summary>
    /// The same points. Only <see cref="TrainingDataString"/> is stored and sent: changes to the list alone are lost.
    /// </summary>
    [NotXml] public List<Training> TrainingData { get; set; } = [];

    public TrainingDesign? TrainingDesign => Designs.Find<TrainingDesign>(TrainingDesignId);
    public DateTime TrainingStartDate => TrainingEndDate.AddSeconds(-(TrainingDesign?.Duration ?? 0));
    public double TrainingTimeRemaining => (TrainingEndDate - SharedManager.CurrentTime()).TotalSeconds;
    public virtual bool IsTraining
    {
        get
        {
            var now = SharedManager.CurrentTime(checkBattleTime: true);
            return TrainingStartDate < now && now < TrainingEndDate;
        }
    }

    public int BonusTrainingCapacity => CharacterDesign?.BoostValues.Take(BoostLevel).Sum() ?? 0;
    public int TotalTrainingCapacity => (CharacterDesign?.TrainingCapacity ?? 0) + BonusTrainingCapacity;

    /// <summary>The total experience for the present level and for the next one.</summary>
    public int MinXP => CharacterManager.GetXPRequired(Level, CharacterDesign?.Rarity ?? Rarity.Common);
    public int MaxXP => CharacterManager.GetXPRequired(Math.Min(Level + 1, CharacterManager.MAX_CHARACTER_LEVEL),
        CharacterDesign?.Rarity ?? Rarity.Common);

    public int TrainingUsed => Enum.GetValues<EnhancementType>().Sum(ImprovementOf);
    public int CurrentFatigue =>
        Math.Clamp(Fatigue - Math.Max(0, (int)(SharedManager.CurrentTime() - TrainingEndDate).TotalHours), 0,
            MaxFatigue);

    /// <summary>A broken text counts as no training, so that the crew member itself isn't lost.</summary>
    private static List<Training> ReadTraining(string text)
    {
        try
        {
            return text.Length == 0 ? [] : JsonSerializer.Deserialize<List<Training>>(text) ?? [];
        }
        catch (JsonException e)
        {
            Log.Warning($"A crew member's training can't be read: {e.Message}");
            return [];
        }
    }

    public int ImprovementOf(EnhancementType stat) => stat switch
    {
        EnhancementType.Hp => HpImprovement,
        EnhancementType.Attack => AttackImprovement,
        EnhancementType.Pilot => PilotImprovement,
        EnhancementType.Repair => RepairImprovement,
        EnhancementType.Weapon => WeaponImprovement,
        EnhancementType.Science => ScienceImprovement,
        EnhancementType.Engine => EngineImprovement,
        EnhancementType.Stamina => StaminaImprovement,
        EnhancementType.Ability => AbilityImprovement,
        _ => 0,
    };

    public void Improve(TrainingStat stat, int points)
    {
        switch (stat)
        {
            case TrainingStat.Hp: HpImprovement += points; break;
            case TrainingStat.Attack: AttackImprovement += points; break;
            case TrainingStat.Science: ScienceImprovement += points; break;
            case TrainingStat.Repair: RepairImprovement += points; break;
            case TrainingStat.Stamina: StaminaImprovement += points; break;
            case TrainingStat.Weapon: WeaponImprovement += points; break;
            case TrainingStat.Pilot: PilotImprovement += points; break;
            case TrainingStat.Engine: EngineImprovement += points; break;
            case TrainingStat.Ability: AbilityImprovement += points; break;
        }
    }

    /// <summary>
    /// Adds what the training has brought, as far as there is still room: items may have taught something since.
    /// </summary>
    public void UpdateStatsWithTrainingData()
    {
        foreach (var gained in TrainingData.Take(Math.Max(0, TotalTrainingCapacity - TrainingUsed)))
            Improve(gained.TrainingStat, points: 1);
    }
}
