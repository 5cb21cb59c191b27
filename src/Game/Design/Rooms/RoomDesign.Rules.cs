namespace Quorvane.Game;

/// <summary>One kind of room at one level.</summary>
public partial class RoomDesign
{
    /// <summary>The factor for power, which is counted in hundredths everywhere but on the server.</summary>
    private const int Hundredths = 100;

    private string nameInTable = "";

    public RoomDesign() { }

    /// <summary>Makes a stand-in for a design that isn't in the tables.</summary>
    public RoomDesign(int roomDesignId)
    {
        RoomDesignId = roomDesignId;
        RoomName = Unknown.Name("Room");
        RoomDescription = Unknown.Description("Room");
        RoomShortName = "???";
        ConstructionSpriteId = Unknown.SpriteId;
        ImageSpriteId = Unknown.SpriteId;
        LogoSpriteId = Unknown.SpriteId;
        Rows = 1;
        Columns = 1;
    }

    /// <summary>The place in the name at which the level begins, such as 8 in "Reactor Lv2"; -1 without one.</summary>
    private int LevelIndex => nameInTable.IndexOf("Lv", StringComparison.Ordinal);

    public int MaxPowerGenerated => ServerMaxPowerGenerated * Hundredths;
    public int MaxSystemPower => ServerMaxSystemPower * Hundredths;
    public int MinShipLevel =>
        CurrentPlayer.Instance.IsAtStarbase && MinStarbaseShipLevel > 0 ? MinStarbaseShipLevel : MinPlayerShipLevel;
    public string RoomNameWithoutLevel => LevelIndex is >= 0 and var level ? nameInTable[..level].Trim() : nameInTable;
    public string RoomShortNameWithoutLevel => RoomShortName.Split(':')[0];

    public bool IsWeaponRoom => RoomType is RoomType.Laser or RoomType.Missile or RoomType.Carrier or RoomType.AntiCraft
        or RoomType.Cannon or RoomType.SuperWeapon;
    public bool IsBattleRoom => (MaxPowerGenerated > 0 || MaxSystemPower > 0) && RoomType != RoomType.Reactor
        && HasFlag(RoomFlags.RequirePower);
    public bool IsAmmoRoom => ManufactureType is ItemType.Missile or ItemType.Craft or ItemType.Android;

    /// <summary>
    /// Whether the room's type, rank and level are enough to build the item. The player's research isn't checked.
    /// </summary>
    public bool Builds(ItemDesign item) =>
        item.ItemType == ManufactureType && item.Rank == ItemRank && item.MinRoomLevel <= Level;
    public bool HasCharges => RefillCost.Count > 0 || ManufactureType == ItemType.Capacity;
    public bool HasQueue => RoomType is RoomType.Lift or RoomType.Teleport;

    /// <summary>
    /// The priority of a new room when power is given out in battle: weapons come first, then shields and engines.
    /// </summary>
    public int FirstPriority => this switch
    {
        { CategoryType: CategoryType.Weapon or CategoryType.Superweapon, RoomType: not RoomType.Android } => 1,
        { RoomType: RoomType.Shield } => 2,
        { RoomType: RoomType.Engine } => 3,
        _ => 4,
    };

    public bool IsSingleGrid => Rows == 1 && Columns == 1;

    /// <summary>Whether only fleets can buy rooms of this kind.</summary>
    public bool IsStarbaseOnlyRoom
    {
        get
        {
            var buyers = Designs.All<QVRoomDesignPurchase>().Where(p => p.RoomDesignId == RootRoomDesignId)
                .Aggregate(0, static (all, p) => all | p.AvailabilityMask);
            return (buyers & (int)(AvailabilityUserType.NormalUser | AvailabilityUserType.AllianceUser))
                == (int)AvailabilityUserType.AllianceUser;
        }
    }

    public bool HasFlag(RoomFlags flag) => (Flags & (int)flag) != 0;

    /// <summary>Whether the shop shows the room in a category. Superweapons are among the weapons, too.</summary>
    public bool CheckPurchaseCategory(CategoryType category) =>
        category == CategoryType || category == CategoryType.Weapon && CategoryType == CategoryType.Superweapon;
}
