using Quorvane.Engine;

namespace Quorvane.Game;

public partial class QVCharacter
{
    private const int MostFatigue = 100;

    public int BonusTrainingCapacity => CharacterDesign?.BoostValues.Take(BoostLevel).Sum() ?? 0;
    public int TotalTrainingCapacity => (CharacterDesign?.TrainingCapacity ?? 0) + BonusTrainingCapacity;

    /// <summary>All experience that the present level and the next one take.</summary>
    public int MinXP => CharacterManager.GetXPRequired(Level, CharacterDesign?.Rarity ?? Rarity.Common);
    public int MaxXP => CharacterManager.GetXPRequired(Math.Min(Level + 1, CharacterManager.MAX_CHARACTER_LEVEL), CharacterDesign?.Rarity ?? Rarity.Common);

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
