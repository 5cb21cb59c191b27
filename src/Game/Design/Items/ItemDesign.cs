namespace Quorvane.Game;

public partial class ItemDesign : QVObject
{
    public int ItemDesignId { get; set; }
    public string ItemDesignName { get; set; } = "";

    /// <summary>The English name, by which players of all languages can search, too.</summary>
    public string ItemDesignNameEN { get; set; } = "";

    /// <summary>Its name in code. The name of a ship's wrap decides what flies over it.</summary>
    public string ItemDesignKey { get; set; } = "";
    [XmlName("ItemDesignDescription")] public string ServerItemDesignDescription { get; set; } = "";
    public int ImageSpriteId { get; set; }
    public int LogoSpriteId { get; set; }
    public int BorderSpriteId { get; set; }

    /// <summary>The space that one takes in the store, or in the room that builds it.</summary>
    public int ItemSpace { get; set; }
    public ItemType ItemType { get; set; }
    public EnhancementType EnhancementType { get; set; }
    public ItemSubType ItemSubType { get; set; }
    public int GasCost { get; set; }
    public int MineralCost { get; set; }

    /// <summary>Ammunition is built and loaded only by rooms of the same <see cref="RoomDesign.ItemRank"/>.</summary>
    public int Rank { get; set; }
    public int MinRoomLevel { get; set; }

    /// <summary>
    /// The time in seconds that a room takes for one. For an item that gives immunity it is the pause before the next
    /// one can be used.
    /// </summary>
    public int BuildTime { get; set; }
    public int RootItemDesignId { get; set; }

    /// <summary>Not used.</summary>
    public int RaceId { get; set; }
    public int RequiredResearchDesignId { get; set; }

    /// <summary>
    /// The older item that it replaces aboard, in queues and in stocks once it is researched, or the intact module
    /// whose spent form it is.
    /// </summary>
    public int ParentItemDesignId { get; set; }
    public int CraftDesignId { get; set; }
    public int MissileDesignId { get; set; }

    /// <summary>Not used.</summary>
    public int CharacterPartId { get; set; }
    public ModuleType ModuleType { get; set; }

    /// <summary>
    /// What the kind of item needs: charges or hit points of a module, draws from a crate, the experience that it
    /// brings, steps of a season's pass, or the id of a skin or a draw.
    /// </summary>
    public int ModuleArgument { get; set; }
    [XmlName("Ingredients")] public string IngredientsString { get; set; } = "";
    [UnknownAs(Rarity.None)] public Rarity Rarity { get; set; } = Rarity.None;

    /// <summary>
    /// The size of what it does, by its sub type: points, percent or seconds. For a consumable that recruits it is the
    /// id of the collection whose crew may come. A hundred donated ones bring this many supplies.
    /// </summary>
    public double EnhancementValue { get; set; }

    /// <summary>The worth of one in Vorazir. With 0 the world's captains don't trade it.</summary>
    public int MarketPrice { get; set; }

    /// <summary>What one costs where <see cref="MarketPrice"/> is 0.</summary>
    public int OurPrice { get; set; }

    /// <summary>Not used.</summary>
    public int DropChance { get; set; }
    public int AnimationId { get; set; }
    public int ActiveAnimationId { get; set; }
    public int SoundFileId { get; set; }
    public int EquipSoundFileId { get; set; }
    public int CharacterDesignId { get; set; }
    public int RoomDesignId { get; set; }

    /// <summary>
    /// The sum of values of <see cref="ItemDesignFlagType"/>, such as 513 for what can be traded and given away. Those
    /// that end in Reward or Prize, AlignToTop and AllowManufacture change nothing. DontShowRewards hides the content
    /// of a crate.
    /// </summary>
    public int Flags { get; set; }

    /// <summary>Not used.</summary>
    public int BuildPrice { get; set; }

    /// <summary>The worth of one in Vorazir, from which the bank works out what an offer saves.</summary>
    public int FairPrice { get; set; }

    /// <summary>The market warns buyers with smaller ships.</summary>
    public int MinShipLevel { get; set; }
    public int TrainingDesignId { get; set; }
    public int ParticleSpriteId { get; set; }

    /// <summary>The price of repairing a spent module, or of making one.</summary>
    [XmlName("ManufactureCost")] public string PlayerManufactureCostString { get; set; } = "";
    [XmlName("StarbaseManufactureCost")] public string StarbaseManufactureCostString { get; set; } = "";

    /// <summary>
    /// What can come out of a crate. <see cref="ModuleArgument"/> says how many of the entries do; without it, just
    /// one.
    /// </summary>
    [XmlName("Content")] public string ContentString { get; set; } = "";
    [XmlName("Metadata")] public string MetadataString { get; set; } = "";

    /// <summary>
    /// Modules with more than 0 take damage in place of their room, the lowest number first. The blender lists items of
    /// the same kind by it.
    /// </summary>
    public int Priority { get; set; }
    public string RequirementString { get; set; } = "";

    /// <summary>
    /// Merchants and the dropship sell it until the player has this many; 0 sets no limit. Reward stores heed it only
    /// in offers with a limit of their own. In the day's limited offer it counts as in
    /// <see cref="RoomDesign.MaxCount"/>.
    /// </summary>
    public int MaxCount { get; set; }
    public int SituationDesignId { get; set; }

    /// <summary>
    /// How quickly rooms load it, in percent; 0 counts as 100. Craft need it: with 0 they fly again without a pause.
    /// </summary>
    public int ReloadModifier { get; set; }

    /// <summary>The number of draws from a crate within which the player's wish is sure to come.</summary>
    public int GuaranteedMinDrawCount { get; set; }

    /// <summary>The picture on the body of a crew member that wears the item.</summary>
    public QVCharacterPart? CharacterPart { get; set; }
}
