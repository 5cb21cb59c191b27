using Quorvane.Engine;

namespace Quorvane.Game;

public partial class QVCharacter
{
    private const int MostFatigue = 100;

    public int CharacterDesignId { get; set; }

    /// <summary>At the end of the last training; it wears off with the hours.</summary>
    public int Fatigue { get; set; }
    [OrNoDate] public DateTime TrainingEndDate { get; set; } = XmlValues.OriginDate;
    public int HpImprovement { get; set; }
    public int AttackImprovement { get; set; }
    public int PilotImprovement { get; set; }
    public int RepairImprovement { get; set; }
    public int WeaponImprovement { get; set; }
    public int ScienceImprovement { get; set; }
    public int EngineImprovement { get; set; }
    public int StaminaImprovement { get; set; }
    public int AbilityImprovement { get; set; }

    /// <summary>How often the crew member was boosted.</summary>
    public int BoostLevel { get; set; }

    public CharacterDesign? CharacterDesign => Designs.Find<CharacterDesign>(CharacterDesignId);
    public int BonusTrainingCapacity => CharacterDesign?.BoostValues.Take(BoostLevel).Sum() ?? 0;
    public int TotalTrainingCapacity => (CharacterDesign?.TrainingCapacity ?? 0) + BonusTrainingCapacity;
    public int TrainingUsed => Enum.GetValues<EnhancementType>().Sum(ImprovementOf);
    public int CurrentFatigue => Math.Clamp(Fatigue - Math.Max(0, (int)(Clock.Current.DeviceUtc - TrainingEndDate).TotalHours), 0, MostFatigue);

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
}
