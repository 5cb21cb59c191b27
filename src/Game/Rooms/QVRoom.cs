namespace Quorvane.Game;

/// <summary>One room of a ship: its design, its place, its state and what it holds.</summary>
[XmlName("Room")]
public partial class QVRoom : QVObject
{
    /// <summary>The longest change to another design of the same level, in seconds.</summary>
    public const int ROOM_SWITCH_TIME = 3600;

    public const int MaxPriority = 50;

    private RoomStatus status;

    /// <summary>0 or below for a room that the server hasn't confirmed yet.</summary>
    public int RoomId { get; set; }

    public int RoomDesignId
    {
        get;
        set
        {
            field = value;
            roomDesign = null;
        }
    }

    public int ShipId { get; set; }

    /// <summary>A construction whose time has passed is over, whatever was stored.</summary>
    public virtual RoomStatus RoomStatus
    {
        get => IsConstructing && ConstructionTimeRemaining <= 0 ? RoomStatus.Normal : status;
        set => status = value;
    }

    /// <summary>Row and column of a room in the inventory.</summary>
    public const int NoPlace = -1;

    /// <summary>The cell at the top left.</summary>
    public int Row { get; set; }
    public int Column { get; set; }

    [OrNoDate]
    public DateTime ManufactureStartDate { get; set => field = XmlValues.WholeSecond(value); } = XmlValues.OriginDate;
    [OrNoDate]
    public DateTime ConstructionStartDate { get; set => field = XmlValues.WholeSecond(value); } = XmlValues.OriginDate;
    public int RandomSeed { get; set; }
    public int Manufactured { get; set; }
    public int UpgradeRoomDesignId { get; set; }

    /// <summary>
    /// Fuel or charges; a recycling room's points; how many times a starbase's printer can still be used. What a store
    /// holds is among the ship's items.
    /// </summary>
    public int CapacityUsed { get; set; }
    public int TargetRoomId { get; set; }
    public int TargetCraftId { get; set; }
    public int AssignedPower { get; set; }

    /// <summary>What the room's system has left, in hundredths.</summary>
    public int SystemPower { get; set; }

    /// <summary>In hundredths.</summary>
    public int PowerGenerated { get; set; }
    public int TotalDamage { get; set; }

    /// <summary>How far the room's action is charged, in the unit of the design's reload time.</summary>
    public decimal Progress { get; set; }
    public double CenterX { get; set; }
    public double CenterY { get; set; }
    [XmlName("ItemIds")] public List<int>? ModuleItemIds { get; set; }
    public string SalvageString { get; set; } = "";
    public string ManufactureString { get; set; } = "";
    public string TargetManufactureString { get; set; } = "";
    [XmlName("PreviousSkinKey")] public int PreviousSkinId { get; set; }
    [XmlName("CurrentSkinKey")] public int CurrentSkinId { get; set; }
    public int Priority { get; set; }
    public List<QVRoomAction> RoomActions { get; set; } = [];

    /// <summary>Building or upgrading as stored, whatever the time says.</summary>
    internal bool IsConstructing => status is RoomStatus.Building or RoomStatus.Upgrading;

    /// <summary>
    /// The room is being built or upgraded, or its record still has to take over a construction whose end has already
    /// been announced.
    /// </summary>
    internal bool HasConstruction => IsConstructing || UpgradeRoomDesignId != 0;

    /// <summary>Being built for the first time as stored, whatever the time says.</summary>
    internal bool IsNew => status == RoomStatus.Building;
}
