namespace Quorvane.Game;

/// <summary>One kind of training. Its chances say how much it adds to each stat at most, in percent.</summary>
public partial class TrainingDesign : QVObject
{
    public int TrainingDesignId { get; set; }
    public string TrainingName { get; set; } = "";
    public int MineralCost { get; set; }
    public int GasCost { get; set; }
    public int TrainingSpriteId { get; set; }

    /// <summary>In seconds.</summary>
    public int Duration { get; set; }

    /// <summary>The <see cref="RoomDesign.Capacity"/> that the gym must have.</summary>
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

    /// <summary>Only gyms of the same <see cref="RoomDesign.ItemRank"/> offer it.</summary>
    public int Rank { get; set; }
    public int RequiredResearchDesignId { get; set; }
    public int RequiredTrainingDesignId { get; set; }

    /// <summary>Not used.</summary>
    public TrainingAnimationStyle TrainingAnimationStyle { get; set; }

    /// <summary>The experience that it brings.</summary>
    public int XpChance { get; set; }

    /// <summary>The strength that it takes, in percent. An hour of rest brings 1 back.</summary>
    public int Fatigue { get; set; }

    /// <summary>The least that it adds to the stat that it trains most.</summary>
    public int MinimumGuarantee { get; set; }

    /// <summary>
    /// What the training adds on top, as a share of the usual gain from 0 to 1. The crew member gains at least this.
    /// </summary>
    public double VariableChance { get; set; }

    public TrainingDesign() { }

    /// <summary>Makes a stand-in for a design that isn't in the tables.</summary>
    public TrainingDesign(int trainingDesignId)
    {
        TrainingDesignId = trainingDesignId;
        TrainingName = Unknown.Name("Training");
        TrainingDescription = Unknown.Description("Training");
        TrainingSpriteId = Unknown.SpriteId;
    }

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
