namespace Quorvane.Game;

// What a report takes from the battle when it starts. The battle's own records offer it.

public interface IReportedBattle
{
    int AttackingShipId { get; }
    int DefendingShipId { get; }
    string AttackingShipName { get; }
    string DefendingShipName { get; }
    IReportedShip AttackingReportedShip { get; }
    IReportedShip DefendingReportedShip { get; }

    /// <summary>Rooms of one cell are reported to administrators only.</summary>
    bool ReportsSingleCells { get; }
}

public interface IReportedShip
{
    int ShipDesignId { get; }

    /// <summary>In hundredths.</summary>
    double InitialHP { get; }
    double MaxHp { get; }
    IEnumerable<IReportedRoom> ReportedRooms { get; }
    IEnumerable<IReportedCrew> ReportedCrew { get; }
    IEnumerable<IReportedItem> ReportedItems { get; }
}

public interface IReportedRoom
{
    int RoomId { get; }
    int RoomDesignId { get; }
    string RoomName { get; }
    RoomType RoomType { get; }
    CategoryType CategoryType { get; }
    int CapacityUsed { get; }
    bool IsSingleCell { get; }
    IEnumerable<IReportedItem> ReportedModules { get; }
}

public interface IReportedCrew
{
    int CharacterId { get; }
    int CharacterDesignId { get; }
    string CharacterName { get; }
    string CharacterDesignName { get; }
    SpecialAbilityType SpecialAbilityType { get; }
    int CollectionDesignId { get; }

    /// <summary>Enough members of its collection are aboard.</summary>
    bool IsInActiveCollection { get; }
    IEnumerable<IReportedItem> EquippedItems { get; }
}

public interface IReportedItem
{
    int ItemId { get; }
    int ItemDesignId { get; }
    int Quantity { get; }
    ItemType ItemType { get; }
    ItemSubType ItemSubType { get; }
    bool IsAmmo { get; }

    /// <summary>Its design stands for a used-up item.</summary>
    bool IsDestroyed { get; }
}

public interface IReportedCraft
{
    int CraftId { get; }
    string CraftName { get; }

    /// <summary>0 for a craft that no room launched.</summary>
    int LaunchingRoomId { get; }
}
