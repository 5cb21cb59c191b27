namespace Quorvane.Game;

public partial class CharacterDesign : QVObject
{
    public int CharacterDesignId { get; set; }
    public int RootCharacterDesignId { get; set; }
    public string CharacterDesignName { get; set; } = "";
    public GenderType GenderType { get; set; }
    public RaceType RaceType { get; set; }
    public int Hp { get; set; }
    public double Pilot { get; set; }
    public int FireResistance { get; set; }
    public double Repair { get; set; }
    public double Weapon { get; set; }
    public double Science { get; set; }
    public double Engine { get; set; }
    public double Research { get; set; }
    public int Level { get; set; }
    public double Attack { get; set; }
    public double WalkingSpeed { get; set; }
    public double ManufactureRate { get; set; }
    public int MineralCost { get; set; }
    public int GasCost { get; set; }
    public int MinShipLevel { get; set; }
    public int FinalHp { get; set; }
    public double FinalPilot { get; set; }
    public double FinalRepair { get; set; }
    public double FinalWeapon { get; set; }
    public double FinalScience { get; set; }
    public double FinalEngine { get; set; }
    public double FinalResearch { get; set; }
    public double FinalAttack { get; set; }
    [UnknownAs(Rarity.None)] public Rarity Rarity { get; set; } = Rarity.None;
    public int Chance { get; set; }
    [UnknownAs(ProgressionType.Linear)] public ProgressionType ProgressionType { get; set; } = ProgressionType.Linear;
    public string CharacterDesignDescription { get; set; } = "";
    public int TapSoundFileId { get; set; }
    public int ActionSoundFileId { get; set; }
    public int XpRequirementScale { get; set; }
    public int MaxCharacterLevel { get; set; }
    public SpecialAbilityType SpecialAbilityType { get; set; }
    public int SpecialAbilityArgument { get; set; }
    public int SpecialAbilityFinalArgument { get; set; }
    public int ProfileSpriteId { get; set; }
    public int RunSpeed { get; set; }
    public int TrainingCapacity { get; set; }
    public string? BoostValuesString { get; set; }
    public int EquipmentMask { get; set; }
    public string SpeechVoice { get; set; } = "";
    public string SpeechPhrases { get; set; } = "";
    public double SpeechRate { get; set; }
    public double SpeechPitch { get; set; }
    public int Flags { get; set; }
    public int CollectionDesignId { get; set; }
    public int MaxCount { get; set; }
    [XmlName("Metadata")] public string MetadataString { get; set; } = "";
    public List<QVCharacterPart> CharacterParts { get; set; } = [];
}
