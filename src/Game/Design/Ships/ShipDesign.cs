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

    /// <summary>
    /// A digit for each cell, row by row: 0 is nothing, 1 takes rooms, 2 extractors and collectors, 3 both.
    /// </summary>
    public string Mask { get; set; } = "";
    [XmlName("Hp")] public double ServerHp { get; set; }

    /// <summary>The seconds in which the hull regains a point.</summary>
    public int RepairTime { get; set; }
    public int ExteriorSpriteId { get; set; }
    public int InteriorSpriteId { get; set; }
    public int LogoSpriteId { get; set; }

    /// <summary>In seconds.</summary>
    public int UpgradeTime { get; set; }
    public int RaceId { get; set; }
    public int RoomFrameSpriteId { get; set; }

    /// <summary>
    /// How far down the rooms of the smaller hull move when it grows to this one. Those that lose their place go to the
    /// inventory.
    /// </summary>
    public int UpgradeOffsetRows { get; set; }
    public int UpgradeOffsetColumns { get; set; }
    public int LiftSpriteId { get; set; }
    public int DoorFrameLeftSpriteId { get; set; }
    public int DoorFrameRightSpriteId { get; set; }

    /// <summary>The place of the engine's trail, in pixels from the hull's upper left.</summary>
    public int EngineX { get; set; }
    public int EngineY { get; set; }
    public int ThrustParticleSpriteId { get; set; }
    public int ThrustLineAnimationId { get; set; }

    /// <summary>For a starbase the most supplies that it holds.</summary>
    public int MineralCapacity { get; set; }
    public int GasCapacity { get; set; }
    public int EquipmentCapacity { get; set; }
    public float ThrustScale { get; set; }

    /// <summary>The place of the fleet's flag, in pixels from the hull's upper left.</summary>
    public int FlagX { get; set; }
    public int FlagY { get; set; }
    public int RequiredResearchDesignId { get; set; }
    public int MiniShipSpriteId { get; set; }

    /// <summary>Whether players whose first ship was of another race can have it, too.</summary>
    public bool AllowInteracial { get; set; }
    public ShipType ShipType { get; set; }

    /// <summary>The price of changing to it from another hull of the same level.</summary>
    [XmlName("UnlockCost")] public string UnlockCostString { get; set; } = "";
    [XmlName("UpgradeCost")] public string UpgradeCostString { get; set; } = "";

    /// <summary>The hull of another line from which players can also change to this one; 0 for none.</summary>
    public int UnlockFromShipDesignId { get; set; }
    public string RequirementString { get; set; } = "";

    /// <summary>
    /// With HideWhenNotSatisfied the shipyard hides it while it is locked. With any other value, it is shown.
    /// </summary>
    public VisibilityFlags VisibilityFlags { get; set; }

    /// <summary>How many times the ship can be beaten in one fleet war. Research and buildings add to it.</summary>
    public int Lives { get; set; }

    /// <summary>How many times the ship can attack in one fleet war. Research and buildings add to it.</summary>
    public int Attacks { get; set; }
}
