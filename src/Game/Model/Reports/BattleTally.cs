using System.Globalization;

namespace Quorvane.Game;

/// <summary>Which side a question is about; without one it is the defending side.</summary>
public enum ReportContext { None = 0, AttackingShip = 1, DefendingShip = 2 }

/// <summary>Both sides of a battle, and the questions that tasks and challenges ask about them.</summary>
public abstract class BattleTally
{
    public ShipReport? attackingShipReport;
    public ShipReport? defendingShipReport;
    public Dictionary<string, long>? winItems;
    public Dictionary<string, long>? loseItems;
    public OutcomeType battleOutcome;

    /// <summary>Of 1/40 second.</summary>
    public int lastFrame;

    public ShipReport ReportForContext(ReportContext context) => context == ReportContext.AttackingShip ? attackingShipReport! : defendingShipReport!;

    public ShipReport? GetShipReport(int shipId) =>
        attackingShipReport?.shipId == shipId ? attackingShipReport : defendingShipReport?.shipId == shipId ? defendingShipReport : null;

    public RoomReport? GetRoomReport(int shipId, int id) => SideOf(shipId).roomReports!.GetValueOrDefault(id);
    public CharacterReport? GetCharacterReport(int shipId, int id) => SideOf(shipId).characterReports!.GetValueOrDefault(id);
    public CraftReport? GetCraftReport(int shipId, int id) => SideOf(shipId).craftReports!.GetValueOrDefault(id);

    public long GetItemsWonOfItemDesign(string? id) => id == null ? 0 : winItems?.GetValueOrDefault(id) ?? 0;
    public long GetItemsLostOfItemDesign(string? id) => id == null ? 0 : loseItems?.GetValueOrDefault(id) ?? 0;

    public long RoomsOfType(string? id, ReportContext context) => Count(id, context, static (r, type) => r.roomType == type);
    public long DestroyedRoomsOfType(string? id, ReportContext context) => Count(id, context, static (r, type) => r.roomType == type && r.isDestroyed);
    public long RoomsOfCategory(string? id, ReportContext context) => Count(id, context, static (r, category) => r.roomCategory == category);
    public long DestroyedRoomsOfCategory(string? id, ReportContext context) => Count(id, context, static (r, category) => r.roomCategory == category && r.isDestroyed);

    public long RoomActivationsOfType(string? id, ReportContext context) =>
        id == null ? 0 : Rooms(context).Where(r => r.roomType == Id(id)).Sum(static r => r.activations);

    /// <summary>With an id other than 0 only that collection counts.</summary>
    public long ActiveCrewCollection(string? id, ReportContext context)
    {
        var only = id == null ? 0 : Id(id);
        return Crew(context).Where(c => c.isInActiveCollection && (only == 0 || c.collectionDesignId == only)).Select(static c => c.collectionDesignId).Distinct().Count();
    }

    public long CrewActivationsOfAbilityType(string? id, ReportContext context, bool isAndroid) =>
        id == null ? 0 : Crew(context, isAndroid).Count(c => (int)c.specialAbilityType == Id(id) && c.abilityTriggered);

    public long CloakCount(ReportContext context) => ReportForContext(context).cloakCount;
    public long RepairedRoomHp(ReportContext context) => Hundreds(Rooms(context).Sum(static r => r.repairedHp));
    public long TeleportedCrew(ReportContext context, bool isAndroid) => Crew(context, isAndroid).Sum(static c => c.teleports);
    public long CrewDeaths(ReportContext context, bool isAndroid) => Crew(context, isAndroid).Count(static c => c.isDead);
    public long HealedCrewHp(ReportContext context, bool isAndroid) => Hundreds(Crew(context, isAndroid).Sum(static c => c.healedHp));
    public long CrewDamage(ReportContext context, bool isAndroid) => Hundreds(Crew(context, isAndroid).Sum(static c => c.damageHp));
    public long ModulesDamage(ReportContext context) => Hundreds(ReportForContext(context).moduleReports!.Values.Sum(static m => m.damageHp));
    public long ModulesDestroyed(ReportContext context) => ReportForContext(context).moduleReports!.Values.Count(static m => m.isDestroyed);
    public long CraftsDestroyed(ReportContext context) => Crafts(context).Count(static c => c.isDestroyed);
    public long CraftAttacks(ReportContext context) => Crafts(context).Sum(static c => c.attacks);
    public long ShieldDamage(ReportContext context) => Hundreds(ReportForContext(context).shieldDamage);
    public long HullDamage(ReportContext context) => Hundreds(ReportForContext(context).hullDamage);
    public long SystemDamage(ReportContext context) => Hundreds(Rooms(context).Sum(static r => r.damageHp));
    public long CraftDamage(ReportContext context) => Hundreds(Crafts(context).Sum(static c => c.damageHp));
    public long EMPDuration(ReportContext context) => (int)Math.Ceiling(Rooms(context).Sum(static r => r.empDuration) / 40.0);
    public long ShipHPAbsolute(ReportContext context) => Hundreds(ReportForContext(context).currentShipHp);
    public long MissilesUsed(ReportContext context) => Rooms(context).Sum(static r => r.missilesUsed);
    public long CraftsUsed(ReportContext context) => Rooms(context).Sum(static r => r.craftsUsed);
    public long AndroidsUsed(ReportContext context) => Rooms(context).Sum(static r => r.androidsUsed);
    public long MissileDodges(ReportContext context) => ReportForContext(context).missileDodges;
    public long StartingCrews(ReportContext context) => ReportForContext(context).totalStartingCrews;

    public long ShipHPPercentage(ReportContext context)
    {
        var ship = ReportForContext(context);
        return ship.maxShipHp <= 0 ? 0 : Math.Min(100, (int)Math.Ceiling(ship.currentShipHp / ship.maxShipHp * 100));
    }

    protected ShipReport SideOf(int shipId) => attackingShipReport!.shipId == shipId ? attackingShipReport : defendingShipReport!;
    protected IEnumerable<RoomReport> Rooms(ReportContext context) => ReportForContext(context).roomReports!.Values;

    private IEnumerable<CraftReport> Crafts(ReportContext context) => ReportForContext(context).craftReports!.Values;
    private IEnumerable<CharacterReport> Crew(ReportContext context) => ReportForContext(context).characterReports!.Values;
    private IEnumerable<CharacterReport> Crew(ReportContext context, bool isAndroid) => Crew(context).Where(c => c.isAndroid == isAndroid);

    private long Count(string? id, ReportContext context, Func<RoomReport, int, bool> counts)
    {
        if (id == null) return 0;
        var wanted = Id(id);
        return Rooms(context).Count(r => counts(r, wanted));
    }

    private static int Id(string text) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var id) ? id : 0;

    /// <summary>Battle values are held at a hundred times of what players see.</summary>
    private static long Hundreds(double value) => (int)Math.Ceiling(value / 100);
}
