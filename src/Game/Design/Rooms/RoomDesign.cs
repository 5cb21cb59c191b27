namespace Quorvane.Game;

public partial class RoomDesign : QVObject
{
    public int RoomDesignId { get; set; }

    /// <summary>
    /// The room's name, such as "Reactor Lv2", with the level in the player's language: "Reaktor St. 2".
    /// </summary>
    public string RoomName
    {
        get
        {
            var at = LevelSign;
            if (at < 1) return nameInTable;
            var sign = "Lv.".Translate();
            return sign == "Lv." ? nameInTable : nameInTable[..at] + sign + nameInTable[(at + 2)..];
        }
        set => nameInTable = value;
    }
    public string RoomShortName { get; set => field = value.Capitals(); } = "";
    public RoomType RoomType { get; set; }
    public int UpgradeFromRoomDesignId { get; set; }
    public int ConstructionTime { get; set; }
    public int Capacity { get; set; }
    public int MinRange { get; set; }
    public int Range { get; set; }
    public int ReloadTime { get; set; }
    public int ActivationDelay { get; set; }
    public int ImageSpriteId { get; set; }
    public int LogoSpriteId { get; set; }
    public int MissileDesignId { get; set; }
    public int CraftDesignId { get; set; }
    [XmlName("MaxSystemPower")] public int ServerMaxSystemPower { get; set; }
    public int RandomImprovements { get; set; }
    public int ImprovementAmounts { get; set; }
    [XmlName("MaxPowerGenerated")] public int ServerMaxPowerGenerated { get; set; }
    public int ManufactureCapacity { get; set; }
    public float ManufactureRate { get; set; }
    public ItemType ManufactureType { get; set; }
    public int Level { get; set; }
    public CategoryType CategoryType { get; set; }
    public int ConstructionSpriteId { get; set; }
    [XmlName("MinShipLevel")] public int MinPlayerShipLevel { get; set; }
    public int MinStarbaseShipLevel { get; set; }
    public int ItemRank { get; set; }
    public bool Rotate { get; set; }
    public int Rows { get; set; }
    public int Columns { get; set; }
    public string RoomDescription { get; set; } = "";
    public bool FlipOnEnemyShip { get; set; }
    public int RootRoomDesignId { get; set; }
    public string RefillCostString { get; set; } = "";
    public int DefaultDefenceBonus { get; set; }
    public string PriceString { get; set; } = "";
    public string StarbasePriceString { get; set; } = "";
    public int Flags { get; set; }
    public EnhancementType EnhancementType { get; set; }
    public int CooldownTime { get; set; }
    public int SupportedGridTypes { get; set; }
    public string RequirementString { get; set; } = "";
    [XmlName("Metadata")] public string MetadataString { get; set; } = "";
    public int MaxCount { get; set; }
    public int RoomVariantType { get; set; }
}
