using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Crew members who are stronger together. Values that begin with Base apply to <see cref="MinCombo"/> of them, and
/// each further one up to <see cref="MaxCombo"/> adds those that begin with Step.
/// </summary>
public partial class CollectionDesign : QVObject
{
    public int CollectionDesignId { get; set; }
    public string CollectionName { get; set; } = "";
    public int MinCombo { get; set; }
    public int MaxCombo { get; set; }

    /// <summary>The pause after the ability, in steps of the battle, 40 a second.</summary>
    [XmlName("CooldownTime")] public int BaseCooldownTime { get; set; }
    public int StepCooldownTime { get; set; }
    public EnhancementType EnhancementType { get; set; }

    /// <summary>The size of the ability, by its type: points, hundredths, percent or steps of the battle.</summary>
    public double BaseEnhancementValue { get; set; }

    /// <summary>Not used.</summary>
    public int Flags { get; set; }

    /// <summary>Not used.</summary>
    public CollectionType CollectionType { get; set; }
    public string CollectionDescription { get; set; } = "";
    public int SpriteId { get; set; }
    public int IconSpriteId { get; set; }
    public string AbilityName { get; set; } = "";
    public int AbilityIconSpriteId { get; set; }
    public int TriggerAnimationId { get; set; }

    /// <summary>Such as "255,128,0".</summary>
    public string ColorString { get; set; } = "";
    public double StepEnhancementValue { get; set; }
    public int HaloAnimationId { get; set; }
    public CollectionTriggerType TriggerType { get; set; }

    /// <summary>What the ability needs besides its size, such as the id of what it brings, or its length.</summary>
    public int Argument { get; set; }

    /// <summary>In percent.</summary>
    public int BaseChance { get; set; }
    public int StepChance { get; set; }

    /// <summary>How many times the ability can act in a battle; with 0 never.</summary>
    [XmlName("MaxUse")] public int BaseMaxUse { get; set; }
    public int StepMaxUse { get; set; }

    /// <summary>
    /// What the event's size or count is compared with. For constant abilities the steps from one use to the next.
    /// </summary>
    public int TriggerArgument { get; set; }
    public CollectionTriggerArgumentComparison TriggerArgumentComparison { get; set; }

    public CollectionDesign() { }

    /// <summary>Makes a stand-in for a design that isn't in the tables.</summary>
    public CollectionDesign(int collectionDesignId)
    {
        CollectionDesignId = collectionDesignId;
        CollectionName = Unknown.Name("Collection");
        CollectionDescription = Unknown.Description("Collection");
        SpriteId = Unknown.SpriteId;
        IconSpriteId = Unknown.SpriteId;
    }

    public SpriteDesign? BannerSprite => Designs.Find<SpriteDesign>(SpriteId);
    public SpriteDesign? IconSprite => Designs.Find<SpriteDesign>(IconSpriteId);
    public SpriteDesign? AbilityIconSprite => Designs.Find<SpriteDesign>(AbilityIconSpriteId);
    public QVAnimation? HaloQvAnimation => Designs.Find<QVAnimation>(HaloAnimationId);
    public QVAnimation? TriggerAnimation => Designs.Find<QVAnimation>(TriggerAnimationId);
    public Color Color => ColorText.Read(ColorString);

    public string GetPassiveAbilityName() =>
        !string.IsNullOrWhiteSpace(AbilityName) ? AbilityName : (EnhancementType switch
        {
            EnhancementType.SharpShooterSkill => "Sharpshooter",
            EnhancementType.InstantKillSkill => "Headshot",
            EnhancementType.ResurrectSkill => "Resurrection",
            EnhancementType.FreezeAttackSkill => "Cryo Field",
            EnhancementType.EmpSkill => "EMP Discharge",
            EnhancementType.BloodThirstSkill => "Vampirism",
            EnhancementType.MedicalSkill => "Combat Medic",
            _ => "",
        }).Translate();

    /// <summary>Whether an event's value sets off the ability. Only its whole part counts.</summary>
    public bool ValidateTrigger(double value) => TriggerArgumentComparison switch
    {
        CollectionTriggerArgumentComparison.Higher => (int)value > TriggerArgument,
        CollectionTriggerArgumentComparison.Lower => (int)value < TriggerArgument,
        CollectionTriggerArgumentComparison.Equal => (int)value == TriggerArgument,
        CollectionTriggerArgumentComparison.NotEqual => (int)value != TriggerArgument,
        CollectionTriggerArgumentComparison.HigherOrEqual => (int)value >= TriggerArgument,
        CollectionTriggerArgumentComparison.LowerOrEqual => (int)value <= TriggerArgument,
        _ => true,
    };
}
