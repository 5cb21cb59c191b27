/*
 * Gathers one ship's tally for a battle, with dictionaries of reports on its rooms, characters,
 * modules, craft, items and missiles. The constructor fills in the starting state from the
 * battle's records, and the AddNew methods take in further characters, items, craft and missiles.
 * RecordEvasion collects the samples behind the two evasion figures. Fields that ReportKeys
 * doesn't list, such as shipName and evasionRecord, stay out of the JSON.
 */
using System.Globalization;

namespace Quorvane.Game;

/// <summary>
/// One side of a battle. Damage is always what the ship, its rooms and its crew have taken, not what they have done.
/// Damage and repairs are stored in hundredths.
/// </summary>
public class ShipReport
{
    public Dictionary<int, RoomReport>? roomReports = [];
    public Dictionary<int, CharacterReport>? characterReports = [];
    /// <summary>
    /// Keys join room id and module position, as in 12-0; they aren't item ids.
    /// </summary>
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
    public List<double> evasionRecord = new(256);

    public ShipReport() { }

    public ShipReport(IReportedBattle battle, int shipId)
    {
        // Any id but the attacker's selects the defending ship.
        var attacks = shipId == battle.AttackingShipId;
        var ship = attacks ? battle.AttackingReportedShip : battle.DefendingReportedShip;
        this.shipId = shipId;
        shipDesignId = ship.ShipDesignId;
        shipName = attacks ? battle.AttackingShipName : battle.DefendingShipName;
        foreach (var room in ship.ReportedRooms)
        {
            // A room skipped here adds no module or item reports either.
            if (!room.IsSingleCell || battle.ReportsSingleCells) Add(room);
        }
        foreach (var crew in ship.ReportedCrew)
        {
            AddNewCharacterReport(crew, isAndroid: false);
            totalStartingCrews++;
            foreach (var item in crew.EquippedItems) AddNewItemReport(item, isUsed: true);
        }
        // This goes last because the first report of an item is kept: one already added as a
        // module or equipment stays marked as used, even if it isn't ammunition.
        foreach (var item in ship.ReportedItems) AddNewItemReport(item, item.IsAmmo);
        currentShipHp = ship.InitialHP;
        maxShipHp = ship.MaxHp;
    }

    /// <summary>
    /// A second report for the same id replaces the first along with its tallies, unlike with
    /// items.
    /// </summary>
    public void AddNewCharacterReport(IReportedCrew crew, bool isAndroid) =>
        characterReports![crew.CharacterId] = new CharacterReport(crew, isAndroid);

    /// <summary>Adds an item, unless it was added before.</summary>
    public void AddNewItemReport(IReportedItem item, bool isUsed) =>
        itemReports!.TryAdd(item.ItemId, new ItemReport(item, isUsed));

    public void AddNewCraftReport(IReportedCraft craft)
    {
        // Code that looks up a craft by id must expect it to be missing if no room launched it.
        if (craft.LaunchingRoomId != 0)
            craftReports![craft.CraftId] = new CraftReport(craft.LaunchingRoomId, craft.CraftName, craft.CraftId);
    }

    public void AddNewMissileReport(int missileId, int firingRoomId, int firingCraftId) =>
        missileReports![missileId] = new MissileReport(firingRoomId, firingCraftId);

    public void RecordEvasion(double evasion) => evasionRecord.Add(evasion);
    /// <summary>
    /// Average throws on an empty list, hence the 0 when nothing was recorded.
    /// </summary>
    public double CalculateAverageEvasion() => evasionRecord.Count == 0 ? 0 : evasionRecord.Average();
    public int CountPerfectEvasions() => evasionRecord.Count(static e => e >= 100);

    private void Add(IReportedRoom room)
    {
        var report = new RoomReport(room);
        roomReports![room.RoomId] = report;
        var index = 0;
        foreach (var module in room.ReportedModules)
        {
            if (!module.IsDestroyed)
            {
                report.startingModules++;
                report.remainingModules = report.startingModules;
            }
            // The index counts destroyed modules too. If the second of three modules in room 12 is
            // destroyed, the keys are 12-0, 12-1 and 12-2, while startingModules ends at 2.
            moduleReports![string.Create(CultureInfo.InvariantCulture, $"{room.RoomId}-{index}")] =
                new ModuleReport(module, room.RoomId);
            index++;
            AddNewItemReport(module, isUsed: true);
        }
    }
}
