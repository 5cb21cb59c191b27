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
            var at = LevelIndex;
            // A name that begins with "Lv" has no level after it.
            if (at < 1) return nameInTable;
            var sign = "Lv.".Translate();
            return sign == "Lv." ? nameInTable : nameInTable[..at] + sign + nameInTable[(at + 2)..];
        }
        set => nameInTable = value;
    }
    public string RoomShortName { get; set => field = value.Capitals(); } = "";
    public RoomType RoomType { get; set; }
    public int UpgradeFromRoomDesignId { get; set; }

    /// <summary>In seconds.</summary>
    public int ConstructionTime { get; set; }

    /// <summary>A different number in each type of room: <see cref="GetCapacityTitleText"/> names it.</summary>
    public int Capacity { get; set; }

    /// <summary><see cref="GetMinRangeTitleText"/> names it.</summary>
    public int MinRange { get; set; }

    /// <summary><see cref="GetRangeTitleText"/> names it.</summary>
    public int Range { get; set; }

    /// <summary>In steps of the battle, 40 a second.</summary>
    public int ReloadTime { get; set; }

    /// <summary>The steps of the battle from the moment in which the room is ready until it acts.</summary>
    public int ActivationDelay { get; set; }
    public int ImageSpriteId { get; set; }
    public int LogoSpriteId { get; set; }
    public int MissileDesignId { get; set; }
    public int CraftDesignId { get; set; }

    /// <summary>The most power that the room takes, which is also its hit points.</summary>
    [XmlName("MaxSystemPower")] public int ServerMaxSystemPower { get; set; }

    /// <summary>Not used.</summary>
    public int RandomImprovements { get; set; }

    /// <summary>Not used.</summary>
    public int ImprovementAmounts { get; set; }
    [XmlName("MaxPowerGenerated")] public int ServerMaxPowerGenerated { get; set; }

    /// <summary>
    /// The most that the room can hold, or the space in its ammunition queue. <see cref="GetManCapacityTitleText"/>
    /// says where it is something else.
    /// </summary>
    public int ManufactureCapacity { get; set; }

    /// <summary>
    /// What the room makes per second: goods, charges that grow back, or a percentage of what a starbase's printer
    /// makes.
    /// </summary>
    public float ManufactureRate { get; set; }
    public ItemType ManufactureType { get; set; }
    public int Level { get; set; }
    public CategoryType CategoryType { get; set; }
    public int ConstructionSpriteId { get; set; }
    [XmlName("MinShipLevel")] public int MinPlayerShipLevel { get; set; }

    /// <summary>0 uses the level for players.</summary>
    public int MinStarbaseShipLevel { get; set; }

    /// <summary>Only ammunition and trainings of the same rank fit.</summary>
    public int ItemRank { get; set; }

    /// <summary>Not used.</summary>
    public bool Rotate { get; set; }
    public int Rows { get; set; }
    public int Columns { get; set; }
    public string RoomDescription { get; set; } = "";

    /// <summary>Whether the picture is mirrored with its ship.</summary>
    public bool FlipOnEnemyShip { get; set; }
    public int RootRoomDesignId { get; set; }

    /// <summary>
    /// The price of one charge, or of one unit of a reactor's fuel. Reactors without a price burn no fuel.
    /// </summary>
    public string RefillCostString { get; set; } = "";

    /// <summary>The armour: 100 halves the damage, 300 leaves a quarter.</summary>
    public int DefaultDefenceBonus { get; set; }
    public string PriceString { get; set; } = "";
    public string StarbasePriceString { get; set; } = "";

    /// <summary>The sum of values of <see cref="RoomFlags"/>. HideOnUGC changes nothing.</summary>
    public int Flags { get; set; }

    /// <summary>The crew stat that improves the room; for a wall, what it strengthens.</summary>
    public EnhancementType EnhancementType { get; set; }

    /// <summary>
    /// The pause after the room has acted, in steps of the battle. A weapon's pause begins with the first shot of a
    /// volley.
    /// </summary>
    public int CooldownTime { get; set; }

    /// <summary>
    /// The cells of a ship's <see cref="ShipDesign.Mask"/> on which it can stand; 3 for both 1 and 2.
    /// </summary>
    public int SupportedGridTypes { get; set; }
    public string RequirementString { get; set; } = "";
    [XmlName("Metadata")] public string MetadataString { get; set; } = "";

    /// <summary>
    /// How many the day's limited offer lets a player own if the offer's own limit is lower. An offer without a limit
    /// stays unlimited. How many a ship may have is in RoomDesignPurchases.
    /// </summary>
    public int MaxCount { get; set; }

    /// <summary>
    /// What tells rooms of a type apart: an <see cref="AntiTeleportRoomVariant"/>, the stat that a reviver changes, or
    /// what a booster helps: 0 all rooms, 1 lasers and cannons, otherwise only this <see cref="RoomType"/>. Craft of a
    /// hangar with 1 appear at their goal at once. A debuffer needs 0. A trap with 1 is said to stun, but hurts like
    /// the others.
    /// </summary>
    public int RoomVariantType { get; set; }
}
