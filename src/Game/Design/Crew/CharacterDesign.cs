namespace Quorvane.Game;

public partial class CharacterDesign : QVObject
{
    public int CharacterDesignId { get; set; }
    public int RootCharacterDesignId { get; set; }
    public string CharacterDesignName { get; set; } = "";
    public GenderType GenderType { get; set; }
    public RaceType RaceType { get; set; }

    /// <summary>Hit points at level 1; <see cref="FinalHp"/> at
    /// the highest level. The same goes for all stats.</summary>
    public int Hp { get; set; }

    /// <summary>
    /// By how many percent a room that needs a pilot works better. Weapon, Science and Engine do this for other rooms.
    /// </summary>
    public double Pilot { get; set; }

    /// <summary>The share of a fire's damage that is held off, in percent.</summary>
    public int FireResistance { get; set; }
    public double Repair { get; set; }
    public double Weapon { get; set; }
    public double Science { get; set; }
    public double Engine { get; set; }

    /// <summary>Used only in the checksum of a battle's result.</summary>
    public double Research { get; set; }

    /// <summary>Not used.</summary>
    public int Level { get; set; }
    public double Attack { get; set; }
    public double WalkingSpeed { get; set; }

    /// <summary>Not used.</summary>
    public double ManufactureRate { get; set; }

    /// <summary>Not used.</summary>
    public int MineralCost { get; set; }

    /// <summary>Not used.</summary>
    public int GasCost { get; set; }

    /// <summary>The lowest ship level at which it can be drawn.</summary>
    public int MinShipLevel { get; set; }
    public int FinalHp { get; set; }
    public double FinalPilot { get; set; }
    public double FinalRepair { get; set; }
    public double FinalWeapon { get; set; }
    public double FinalScience { get; set; }
    public double FinalEngine { get; set; }

    /// <summary>Used only in the checksum of a battle's result.</summary>
    public double FinalResearch { get; set; }
    public double FinalAttack { get; set; }
    [UnknownAs(Rarity.None)] public Rarity Rarity { get; set; } = Rarity.None;

    /// <summary>The weight in crew draws; with 0 it is never drawn.</summary>
    public int Chance { get; set; }
    [UnknownAs(ProgressionType.Linear)] public ProgressionType ProgressionType { get; set; } = ProgressionType.Linear;
    public string CharacterDesignDescription { get; set; } = "";
    public int TapSoundFileId { get; set; }
    public int ActionSoundFileId { get; set; }

    /// <summary>Not used.</summary>
    public int XpRequirementScale { get; set; }
    public int MaxCharacterLevel { get; set; }
    public SpecialAbilityType SpecialAbilityType { get; set; }

    /// <summary>The strength of the ability at level 1.</summary>
    public int SpecialAbilityArgument { get; set; }
    public int SpecialAbilityFinalArgument { get; set; }
    public int ProfileSpriteId { get; set; }

    /// <summary>The speed while there is stamina.</summary>
    public int RunSpeed { get; set; }

    /// <summary>The points that all trainings together can add, each worth a percent of a stat.</summary>
    public int TrainingCapacity { get; set; }

    /// <summary>A number for each boost level, such as "5,10,10".</summary>
    public string? BoostValuesString { get; set; }

    /// <summary>What it can wear, the sum of: 1 head, 2 body, 4 legs, 8 weapon, 16 accessory, 32 pet.</summary>
    public int EquipmentMask { get; set; }

    /// <summary>Not used.</summary>
    public string SpeechVoice { get; set; } = "";

    /// <summary>Not used.</summary>
    public string SpeechPhrases { get; set; } = "";

    /// <summary>Not used.</summary>
    public double SpeechRate { get; set; }

    /// <summary>Not used.</summary>
    public double SpeechPitch { get; set; }

    /// <summary>The sum of values of <see cref="CharacterDesignFlagType"/>. IsPrize changes nothing.</summary>
    public int Flags { get; set; }
    public int CollectionDesignId { get; set; }

    /// <summary>
    /// How many the day's limited offer lets a player own if the offer's own limit is lower. An offer without a limit
    /// stays unlimited.
    /// </summary>
    public int MaxCount { get; set; }
    [XmlName("Metadata")] public string MetadataString { get; set; } = "";
    public List<QVCharacterPart> CharacterParts { get; set; } = [];
}
