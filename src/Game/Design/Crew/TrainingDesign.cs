namespace Quorvane.Game;

public partial class TrainingDesign : QVObject
{
    public int TrainingDesignId { get; set; }
    public string TrainingName { get; set; } = "";
    public int MineralCost { get; set; }
    public int GasCost { get; set; }
    public int TrainingSpriteId { get; set; }
    public int Duration { get; set; }
    public int RequiredRoomLevel { get; set; }
    public int HpChance { get; set; }
    public int AttackChance { get; set; }
    public int PilotChance { get; set; }
    public int RepairChance { get; set; }
    public int WeaponChance { get; set; }
    public int ScienceChance { get; set; }
    public int EngineChance { get; set; }
    public int StaminaChance { get; set; }
    public int AbilityChance { get; set; }
    public string TrainingDescription { get; set; } = "";
    public int Rank { get; set; }
    public int RequiredResearchDesignId { get; set; }
    public int RequiredTrainingDesignId { get; set; }
    public TrainingAnimationStyle TrainingAnimationStyle { get; set; }
    public int XpChance { get; set; }
    public int Fatigue { get; set; }
    public int MinimumGuarantee { get; set; }
    public double VariableChance { get; set; }

    public TrainingDesign() { }

    /// <summary>Makes a stand-in for a design that isn't in the tables.</summary>
    public TrainingDesign(int trainingDesignId) =>
        (TrainingDesignId, TrainingName, TrainingDescription, TrainingSpriteId) =
            (trainingDesignId, Unknown.Name("Training"), Unknown.Description("Training"), Unknown.SpriteId);

    public List<QVResourceGroup> Cost => QVResourceGroupExtensions.PriceOf(MineralCost, GasCost);

    public SpriteDesign? Sprite => Designs.Find<SpriteDesign>(TrainingSpriteId);

    /// <summary>The most that the training can add to a stat, in percent.</summary>
    public int ChanceOf(EnhancementType stat) => stat switch
    {
        EnhancementType.Hp => HpChance,
        EnhancementType.Attack => AttackChance,
        EnhancementType.Pilot => PilotChance,
        EnhancementType.Repair => RepairChance,
        EnhancementType.Weapon => WeaponChance,
        EnhancementType.Science => ScienceChance,
        EnhancementType.Engine => EngineChance,
        EnhancementType.Stamina => StaminaChance,
        EnhancementType.Ability => AbilityChance,
        _ => 0,
    };
}
