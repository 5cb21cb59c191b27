namespace Quorvane.Game;

public partial class ShipDesign : QVObject
{
    [XmlName("Metadata")] public string MetadataString { get; set; } = "";
    public int ShipDesignId { get; set; }
    public string ShipDesignName { get; set; } = "";
    public string ShipDescription { get; set; } = "";
    public int ShipLevel { get; set; }
    public int RequiredShipDesignId { get; set; }
    public int Rows { get; set; }
    public int Columns { get; set; }
    public string Mask { get; set; } = "";
    [XmlName("Hp")] public double ServerHp { get; set; }
    public int RepairTime { get; set; }
    public int ExteriorSpriteId { get; set; }
    public int InteriorSpriteId { get; set; }
    public int LogoSpriteId { get; set; }
    public int UpgradeTime { get; set; }
    public int RaceId { get; set; }
    public int RoomFrameSpriteId { get; set; }
    public int UpgradeOffsetRows { get; set; }
    public int UpgradeOffsetColumns { get; set; }
    public int LiftSpriteId { get; set; }
    public int DoorFrameLeftSpriteId { get; set; }
    public int DoorFrameRightSpriteId { get; set; }
    public int EngineX { get; set; }
    public int EngineY { get; set; }
    public int ThrustParticleSpriteId { get; set; }
    public int ThrustLineAnimationId { get; set; }
    public int MineralCapacity { get; set; }
    public int GasCapacity { get; set; }
    public int EquipmentCapacity { get; set; }
    public float ThrustScale { get; set; }
    public int FlagX { get; set; }
    public int FlagY { get; set; }
    public int RequiredResearchDesignId { get; set; }
    public int MiniShipSpriteId { get; set; }
    public bool AllowInteracial { get; set; }
    public ShipType ShipType { get; set; }
    [XmlName("UnlockCost")] public string UnlockCostString { get; set; } = "";
    [XmlName("UpgradeCost")] public string UpgradeCostString { get; set; } = "";
    public int UnlockFromShipDesignId { get; set; }
    public string RequirementString { get; set; } = "";
    public VisibilityFlags VisibilityFlags { get; set; }
    public int Lives { get; set; }
    public int Attacks { get; set; }
}
