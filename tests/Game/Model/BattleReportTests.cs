using System.Text.Json;
using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Game.Tests;

public sealed class BattleReportTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    private sealed record Battle(IReportedShip AttackingReportedShip, IReportedShip DefendingReportedShip,
        bool ReportsSingleCells) : IReportedBattle
    {
        public int AttackingShipId => 1;
        public int DefendingShipId => 2;
        public string AttackingShipName => "Ours";
        public string DefendingShipName => "Theirs";
    }

    private sealed record Ship(IEnumerable<IReportedRoom> ReportedRooms, IEnumerable<IReportedCrew> ReportedCrew,
        IEnumerable<IReportedItem> ReportedItems) : IReportedShip
    {
        public int ShipDesignId => 30;
        public double InitialHP => 12345;
        public double MaxHp => 20000;
    }

    private sealed record Room(int RoomId, bool IsSingleCell, params IReportedItem[] Modules) : IReportedRoom
    {
        public int RoomDesignId => 40;
        public string RoomName => "Shield";
        public RoomType RoomType => RoomType.Shield;
        public CategoryType CategoryType => CategoryType.None;
        public int CapacityUsed => 4;
        public IEnumerable<IReportedItem> ReportedModules => Modules;
    }

    private sealed record Crew(int CharacterId, int CollectionDesignId, bool IsInActiveCollection,
        params IReportedItem[] Worn) : IReportedCrew
    {
        public int CharacterDesignId => 50;
        public string CharacterName => "Ann";
        public string CharacterDesignName => "Droid";
        public SpecialAbilityType SpecialAbilityType => (SpecialAbilityType)2;
        public IEnumerable<IReportedItem> EquippedItems => Worn;
    }

    private sealed record Item(int ItemId, int Quantity, bool IsAmmo = false, bool IsDestroyed = false) : IReportedItem
    {
        public int ItemDesignId => ItemId * 10;
        public ItemType ItemType => ItemType.Equipment;
        public ItemSubType ItemSubType => default;
    }

    private static BattleReport Start(bool singleCells = false)
    {
        var ours = new Ship([
            new Room(5, false, new Item(1, 2), new Item(2, 1, IsDestroyed: true)), new Room(6, true, new Item(3, 1))
        ],
            [new Crew(7, 9, true, new Item(4, 1)), new Crew(8, 9, true), new Crew(9, 0, true)],
            [new Item(1, 99), new Item(5, 3, IsAmmo: true), new Item(6, 1)]);
        return new BattleReport(new Battle(ours, new Ship([], [], []), singleCells));
    }

    [Fact]
    public void A_report_starts_from_the_ships()
    {
        var report = Start();
        var ours = report.GetShipReport(1)!;
        Assert.Equal(("Ours", 30, 3, 12345.0),
            (ours.shipName, ours.shipDesignId, ours.totalStartingCrews, ours.currentShipHp));
        Assert.Equal([5], ours.roomReports!.Keys);
        Assert.Equal(("Shield(5)", 1, 4),
            (ours.roomReports[5].roomName, ours.roomReports[5].remainingModules, ours.roomReports[5].originalCharges));
        Assert.Equal(["5-0", "5-1"], ours.moduleReports!.Keys);
        Assert.Equal([(1, 2, true), (2, 1, true), (4, 1, true), (5, 3, true), (6, 1, false)],
            ours.itemReports!.Values.Select(i => (i.itemId, i.originalQuantity, i.isUsed)));
        Assert.Equal([5, 6], Start(singleCells: true).GetShipReport(1)!.roomReports!.Keys);
        Assert.Equal((null, 2), (report.GetShipReport(3), report.ReportForContext(ReportContext.None).shipId));
        Assert.Null(report.GetRoomReport(3, 5));
        Assert.Same(ours.itemReports[4], report.GetItemReportByItemDesignId(1, 40));
    }

    [Fact]
    public void Only_launched_craft_are_reported()
    {
        var ship = new ShipReport();
        ship.AddNewCraftReport(new Craft(3, 0));
        ship.AddNewCraftReport(new Craft(4, 5));
        ship.AddNewMissileReport(11, 0, 4);
        Assert.Equal("Wasp(5-4)", Assert.Single(ship.craftReports!).Value.craftName);
        Assert.Equal((0, 4), (ship.missileReports![11].originalRoomId, ship.missileReports[11].originalCraftId));
        Assert.Equal(0, ship.CalculateAverageEvasion());
        foreach (var chance in new[] { 100.0, 50, 120 }) ship.RecordEvasion(chance);
        Assert.Equal((90, 2), (ship.CalculateAverageEvasion(), ship.CountPerfectEvasions()));
    }

    private sealed record Craft(int CraftId, int LaunchingRoomId) : IReportedCraft
    {
        public string CraftName => "Wasp";
    }

    [Fact]
    public void Numbers_from_a_report_are_rounded_as_players_see_them()
    {
        var report = Start(singleCells: true);
        var (ours, first, second) =
            (report.attackingShipReport!, report.GetRoomReport(1, 5)!, report.GetRoomReport(1, 6)!);
        (first.empDuration, second.empDuration, first.repairedHp, second.repairedHp, report.lastFrame) =
            (30, 11, 150, 1, 79);
        const ReportContext us = ReportContext.AttackingShip;
        Assert.Equal((62, 124, 2, 2, 1), (report.ShipHPPercentage(us), report.ShipHPAbsolute(us),
            report.EMPDuration(us), report.RepairedRoomHp(us), report.BattleTime()));
        ours.currentShipHp = 30000;
        Assert.Equal(100, report.ShipHPPercentage(us));
        Assert.Equal((1, 1, 1, 0), (report.ActiveCrewCollection(null, us), report.ActiveCrewCollection("0", us),
            report.ActiveCrewCollection("9", us), report.ActiveCrewCollection("7", us)));
        Assert.Equal((2, 0, 0),
            (report.RoomsOfType("6", us), report.RoomsOfType(null, us), report.RoomsOfType("6", ReportContext.None)));
    }

    [Fact]
    public void Loot_adds_up()
    {
        var report = Start();
        report.LogWinItems(130, 5);
        report.LogWinItems(130, 7);
        Assert.Equal((12, 0, 0, 0), (report.GetItemsWonOfItemDesign("130"), report.GetItemsWonOfItemDesign("131"),
            report.GetItemsWonOfItemDesign(null), report.GetItemsLostOfItemDesign("130")));
    }

    [Fact]
    public void Reports_travel_with_short_keys()
    {
        var report = Start();
        report.LogWinItems(130, 5);
        report.attackingShipReport!.RecordEvasion(50);
        var text = JsonSerializer.Serialize(report, Json.Wire);
        Assert.StartsWith("""{"a":{"a":{"5":{"a":5,"b":40,"c":6,"d":5,"e":0.0,"f":0.0,"g":false,"h":0,"i":0,"j":0,"k":0,"l":0,"m":0,"n":4,"o":0,"p":0,"q":0,"r":0}},"b":{"7":{"a":7,"b":50,"c":false,""",
            text);
        Assert.Contains("""
            "e":{"1":{"a":1,"b":10,"c":0,"d":2,"e":0,"f":
            """.Trim(), text);
        Assert.EndsWith("""
            "c":{"130":5},"d":{},"e":0,"f":0}
            """.Trim(), text);
        Assert.DoesNotContain("Ann", text);
        Assert.Equal(text,
            JsonSerializer.Serialize(JsonSerializer.Deserialize<BattleReport>(text, Json.Wire), Json.Wire));
        Assert.Equal("""{"a":null,"b":null,"c":null,"d":null,"e":0,"f":0}""",
            JsonSerializer.Serialize(new BattleReport(), Json.Wire));
    }

    [Fact]
    public void The_old_report_format_has_keys_of_its_own()
    {
        var old = new OldBattleReport
        {
            attackingShipReport = new() { shipId = 4, cloakCount = 2 }, defendingShipReport = new()
        };
        var text = JsonSerializer.Serialize(old, Json.Wire);
        Assert.StartsWith("""{"a":{"shipId":4,"a":{},"b":{},"c":{},"d":{},"e":2,"f":0.0,"g":0.0,"h":0.0,"i":0.0,"j":0,"k":0,"l":0},"b":{"shipId":0,""",
            text);
        Assert.Equal(2,
            JsonSerializer.Deserialize<OldBattleReport>(text, Json.Wire)!.CloakCount(ReportContext.AttackingShip));
    }

    [Fact]
    public void Developers_read_a_report_in_a_file()
    {
        var report = Start();
        report.RunTestValues();
        report.OutputToFile();
        report.OutputToFile();
        var file = Assert.Single(Directory.GetFiles(DataFolder.Path, "*", SearchOption.AllDirectories));
        Assert.Equal(Path.Combine(DataFolder.Path, "Data", Configuration.ServerName, "BattleReport.txt"), file);
        Assert.StartsWith("{\n  \"a\": {\n    \"a\": {", File.ReadAllText(file).ReplaceLineEndings("\n"));
    }
}
