namespace Quorvane.Game;

public partial class ItemDesign : QVObject
{
    public int ItemDesignId { get; set; }
    public string ItemDesignName { get; set; } = "";
    public string ItemDesignNameEN { get; set; } = "";
    public string ItemDesignKey { get; set; } = "";
    [XmlName("ItemDesignDescription")] public string ServerItemDesignDescription { get; set; } = "";
    public int ImageSpriteId { get; set; }
    public int LogoSpriteId { get; set; }
    public int BorderSpriteId { get; set; }
    public int ItemSpace { get; set; }
    public ItemType ItemType { get; set; }
    public EnhancementType EnhancementType { get; set; }
    public ItemSubType ItemSubType { get; set; }
    public int GasCost { get; set; }
    public int MineralCost { get; set; }
    public int Rank { get; set; }
    public int MinRoomLevel { get; set; }
    public int BuildTime { get; set; }
    public int RootItemDesignId { get; set; }
    public int RaceId { get; set; }
    public int RequiredResearchDesignId { get; set; }
    public int ParentItemDesignId { get; set; }
    public int CraftDesignId { get; set; }
    public int MissileDesignId { get; set; }
    public int CharacterPartId { get; set; }
    public ModuleType ModuleType { get; set; }
    public int ModuleArgument { get; set; }
    [XmlName("Ingredients")] public string IngredientsString { get; set; } = "";
    [UnknownAs(Rarity.None)] public Rarity Rarity { get; set; } = Rarity.None;
    public double EnhancementValue { get; set; }
    public int MarketPrice { get; set; }
    public int OurPrice { get; set; }
    public int DropChance { get; set; }
    public int AnimationId { get; set; }
    public int ActiveAnimationId { get; set; }
    public int SoundFileId { get; set; }
    public int EquipSoundFileId { get; set; }
    public int CharacterDesignId { get; set; }
    public int RoomDesignId { get; set; }
    public int Flags { get; set; }
    public int BuildPrice { get; set; }
    public int FairPrice { get; set; }
    public int MinShipLevel { get; set; }
    public int TrainingDesignId { get; set; }
    public int ParticleSpriteId { get; set; }
    [XmlName("ManufactureCost")] public string PlayerManufactureCostString { get; set; } = "";
    [XmlName("StarbaseManufactureCost")] public string StarbaseManufactureCostString { get; set; } = "";
    [XmlName("Content")] public string ContentString { get; set; } = "";
    [XmlName("Metadata")] public string MetadataString { get; set; } = "";
    public int Priority { get; set; }
    public string RequirementString { get; set; } = "";
    public int MaxCount { get; set; }
    public int SituationDesignId { get; set; }
    public int ReloadModifier { get; set; }
    public int GuaranteedMinDrawCount { get; set; }

    /// <summary>The picture on the body of a crew member that wears the item.</summary>
    public QVCharacterPart? CharacterPart { get; set; }
}
