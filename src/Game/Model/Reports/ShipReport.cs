using System.Globalization;

namespace Quorvane.Game;

/// <summary>One side of a battle. Damages and repairs are held in hundredths.</summary>
public class ShipReport
{
    public Dictionary<int, RoomReport>? roomReports = [];
    public Dictionary<int, CharacterReport>? characterReports = [];
    public Dictionary<string, ModuleReport>? moduleReports = [];
    public Dictionary<int, CraftReport>? craftReports = [];
    public Dictionary<int, ItemReport>? itemReports = [];
    public Dictionary<int, MissileReport>? missileReports = [];
    public string? shipName;
    public int shipId;
    public int shipDesignId;
    public double shieldDamage;
    public double hullDamage;
    public double currentShipHp;
    public double maxShipHp;
    public int totalStartingCrews;
    public int missileDodges;
    public int shotHits;
    public int shotDodges;
    public int missileHits;
    public int manualCommandCount;
    public int cloakCount;
    public List<double> evasionRecord = [];

    public ShipReport() { }

    public ShipReport(IReportedBattle battle, int shipId)
    {
        var attacks = shipId == battle.AttackingShipId;
        var ship = attacks ? battle.AttackingReportedShip : battle.DefendingReportedShip;
        (this.shipId, shipDesignId, shipName) = (shipId, ship.ShipDesignId, attacks ? battle.AttackingShipName : battle.DefendingShipName);
        foreach (var room in ship.ReportedRooms)
        {
            if (!room.IsSingleCell || battle.ReportsSingleCells) Add(room);
        }
        foreach (var crew in ship.ReportedCrew)
        {
            AddNewCharacterReport(crew, false);
            totalStartingCrews++;
            foreach (var item in crew.EquippedItems) AddNewItemReport(item, true);
        }
        foreach (var item in ship.ReportedItems) AddNewItemReport(item, item.IsAmmo);
        (currentShipHp, maxShipHp) = (ship.InitialHP, ship.MaxHp);
    }

    public void AddNewCharacterReport(IReportedCrew crew, bool isAndroid) => characterReports![crew.CharacterId] = new CharacterReport(crew, isAndroid);

    /// <summary>The first registration of an item counts.</summary>
    public void AddNewItemReport(IReportedItem item, bool isUsed) => itemReports!.TryAdd(item.ItemId, new ItemReport(item, isUsed));

    public void AddNewCraftReport(IReportedCraft craft)
    {
        if (craft.LaunchingRoomId != 0) craftReports![craft.CraftId] = new CraftReport(craft.LaunchingRoomId, craft.CraftName, craft.CraftId);
    }

    public void AddNewMissileReport(int missileId, int firingRoomId, int firingCraftId) => missileReports![missileId] = new MissileReport(firingRoomId, firingCraftId);

    public void RecordEvasion(double evasion) => evasionRecord.Add(evasion);
    public double CalculateAverageEvasion() => evasionRecord.Count == 0 ? 0 : evasionRecord.Average();
    public int CountPerfectEvasions() => evasionRecord.Count(static e => e >= 100);

    private void Add(IReportedRoom room)
    {
        var report = roomReports![room.RoomId] = new RoomReport(room);
        var index = 0;
        foreach (var module in room.ReportedModules)
        {
            if (!module.IsDestroyed) report.remainingModules = ++report.startingModules;
            moduleReports![string.Create(CultureInfo.InvariantCulture, $"{room.RoomId}-{index++}")] = new ModuleReport(module, room.RoomId);
            AddNewItemReport(module, true);
        }
    }
}

public class RoomReport
{
    public string? roomName;
    public int roomId;
    public int roomDesignId;
    public int roomType;
    public int roomCategory;
    public double damageHp;
    public double repairedHp;
    public bool isDestroyed;

    /// <summary>In frames.</summary>
    public int empDuration;
    public int missilesUsed, craftsUsed, androidsUsed;
    public int activations;
    public int chargesUsed, originalCharges;
    public int shotsFired;
    public int missilesDeployed, craftsDeployed, androidsDeployed;
    public int startingModules, remainingModules;
    public int shotsMissed, shotsHit, missilesFired, missilesMissed, missilesHit;

    public RoomReport() { }

    public RoomReport(IReportedRoom room)
    {
        roomName = string.Create(CultureInfo.InvariantCulture, $"{room.RoomName}({room.RoomId})");
        (roomId, roomDesignId, roomType, roomCategory, originalCharges) = (room.RoomId, room.RoomDesignId, (int)room.RoomType, (int)room.CategoryType, room.CapacityUsed);
    }
}

public class CharacterReport
{
    public string? characterName;
    public int characterId;
    public int characterDesignId;
    public bool isDead;
    public int teleports;
    public double damageHp;
    public double healedHp;
    public int collectionDesignId;
    public bool isInActiveCollection;
    public bool isAndroid;
    public bool abilityTriggered;
    public SpecialAbilityType specialAbilityType;
    public int originalRoomId;

    public CharacterReport() { }

    public CharacterReport(IReportedCrew crew, bool android)
    {
        isAndroid = android;
        characterName = string.Create(CultureInfo.InvariantCulture, $"{(android ? crew.CharacterDesignName : crew.CharacterName)}({crew.CharacterId})");
        (characterId, characterDesignId, specialAbilityType) = (crew.CharacterId, crew.CharacterDesignId, crew.SpecialAbilityType);
        (collectionDesignId, isInActiveCollection) = (crew.CollectionDesignId, crew.CollectionDesignId != 0 && crew.IsInActiveCollection);
    }
}

public class ModuleReport
{
    public bool isDestroyed;
    public double damageHp;
    public int itemId;
    public int itemDesignId;
    public int roomId;

    public ModuleReport() { }

    public ModuleReport(IReportedItem item, int itemRoomId) => (itemId, itemDesignId, roomId) = (item.ItemId, item.ItemDesignId, itemRoomId);
}

public class CraftReport
{
    public string? craftName;
    public double damageHp;
    public bool isDestroyed;
    public int attacks;
    public int originalRoomId;
    public int shotsFired, shotsMissed, shotsHit, missilesFired, missilesMissed, missilesHit;

    public CraftReport() { }

    public CraftReport(int roomId, string name, int craftId)
    {
        if (roomId == 0) return;
        craftName = string.Create(CultureInfo.InvariantCulture, $"{name}({roomId}-{craftId})");
        originalRoomId = roomId;
    }
}

public class MissileReport
{
    public int originalRoomId;
    public int originalCraftId;
    public bool hitTarget;
    public bool hitShield;
    public bool missed;

    public MissileReport() { }

    public MissileReport(int roomId, int craftId) => (originalRoomId, originalCraftId) = (roomId, craftId);
}

public class ItemReport
{
    public int itemId;
    public int itemDesignId;
    public int quantityUsed;
    public int originalQuantity;
    public int quantityDeployed;
    public ItemType itemType;
    public ItemSubType itemSubType;

    /// <summary>Takes part in the battle as a module, equipment or ammunition.</summary>
    public bool isUsed;

    public ItemDesign? ItemDesign => Designs.Find<ItemDesign>(itemDesignId);

    public ItemReport() { }

    public ItemReport(IReportedItem item, bool used) =>
        (itemId, itemDesignId, originalQuantity, itemType, itemSubType, isUsed) = (item.ItemId, item.ItemDesignId, item.Quantity, item.ItemType, item.ItemSubType, used);
}
