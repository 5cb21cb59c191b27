/*
 * Answers questions about a battle by adding up the rooms, crew, modules and craft of one side. A
 * ReportContext picks the side, a small function gives each thing's value, and Sum adds the
 * values; Points then converts hundredths to what players see. Ids come in as text because they
 * are part of expressions. Nothing is cached, so an answer reflects the reports at that moment,
 * and both ship reports must be set before most questions are asked.
 */
using System.Globalization;

namespace Quorvane.Game;

/// <summary>Both sides of a battle, and the questions that tasks and challenges ask about them.</summary>
public abstract class BattleTally
{
    public ShipReport? attackingShipReport;
    public ShipReport? defendingShipReport;
    /// <summary>
    /// Keys are item design ids written as invariant text, so they can be looked up with an id from
    /// an expression as it stands.
    /// </summary>
    public Dictionary<string, long>? winItems;
    public Dictionary<string, long>? loseItems;
    public OutcomeType battleOutcome;

    /// <summary>
    /// Seconds divides this as whole numbers and drops the rest: at 40 frames a second, 130 frames
    /// are 3 seconds.
    /// </summary>
    public int lastFrame;

    /// <summary>How long the battle took.</summary>
    internal long Seconds => lastFrame / BattleFrameController.FRAME_SIZE;

    /// <summary>
    /// Any context other than AttackingShip gives the defender.
    /// </summary>
    public ShipReport ReportForContext(ReportContext context) =>
        context == ReportContext.AttackingShip ? attackingShipReport! : defendingShipReport!;

    /// <summary>
    /// Gives null for a ship that isn't in the battle, whereas SideOf takes any id that isn't the
    /// attacker's to mean the defender.
    /// </summary>
    public ShipReport? GetShipReport(int shipId)
    {
        if (attackingShipReport?.shipId == shipId) return attackingShipReport;
        return defendingShipReport?.shipId == shipId ? defendingShipReport : null;
    }

    /// <summary>
    /// Null if that side has no room with this id.
    /// </summary>
    public RoomReport? GetRoomReport(int shipId, int id) => SideOf(shipId).roomReports!.GetValueOrDefault(id);
    public CharacterReport? GetCharacterReport(int shipId, int id) =>
        SideOf(shipId).characterReports!.GetValueOrDefault(id);
    public CraftReport? GetCraftReport(int shipId, int id) => SideOf(shipId).craftReports!.GetValueOrDefault(id);

    /// <summary>
    /// No id, no list and an item that isn't listed all count as 0.
    /// </summary>
    public long GetItemsWonOfItemDesign(string? id) => id == null ? 0 : winItems?.GetValueOrDefault(id) ?? 0;
    public long GetItemsLostOfItemDesign(string? id) => id == null ? 0 : loseItems?.GetValueOrDefault(id) ?? 0;

    public long RoomsOfType(string? id, ReportContext context) =>
        Rooms(id, context, static (r, type) => r.roomType == type ? 1 : 0);
    public long DestroyedRoomsOfType(string? id, ReportContext context) =>
        Rooms(id, context, static (r, type) => r.roomType == type && r.isDestroyed ? 1 : 0);
    public long RoomsOfCategory(string? id, ReportContext context) =>
        Rooms(id, context, static (r, category) => r.roomCategory == category ? 1 : 0);
    public long DestroyedRoomsOfCategory(string? id, ReportContext context) =>
        Rooms(id, context, static (r, category) => r.roomCategory == category && r.isDestroyed ? 1 : 0);
    public long RoomActivationsOfType(string? id, ReportContext context) =>
        Rooms(id, context, static (r, type) => r.roomType == type ? r.activations : 0);

    /// <summary>
    /// The number of active collections among the crew. An id other than 0 counts only that one.
    /// </summary>
    public long ActiveCrewCollection(string? id, ReportContext context)
    {
        // No id, "0" and text that isn't a number all mean every collection. If active crew belong
        // to collections 6, 6 and 9, "0" gives 2 and "6" gives 1.
        var only = id == null ? 0 : Id(id);
        return ReportForContext(context)
            .characterReports!.Values.Where(c => c.isInActiveCollection && (only == 0 || c.collectionDesignId == only))
            .Select(static c => c.collectionDesignId).Distinct().Count();
    }

    /// <summary>The number of crew members that have used the ability, each counted once.</summary>
    public long CrewActivationsOfAbilityType(string? id, ReportContext context, bool isAndroid) =>
        id == null ? 0 : (long)Sum(
            ReportForContext(context).characterReports, (Id(id), isAndroid),
            static (c, wanted) => c.abilityTriggered && ((int)c.specialAbilityType, c.isAndroid) == wanted ? 1 : 0);

    public long CloakCount(ReportContext context) => ReportForContext(context).cloakCount;
    /// <summary>
    /// Rounds once, after adding: two rooms with 150 each make 300 and so 3, where rounding each
    /// room first would make 4.
    /// </summary>
    public long RepairedRoomHp(ReportContext context) => Points(Rooms(context, static r => r.repairedHp));
    public long TeleportedCrew(ReportContext context, bool isAndroid) =>
        (long)Crew(context, isAndroid, static c => c.teleports);
    public long CrewDeaths(ReportContext context, bool isAndroid) =>
        (long)Crew(context, isAndroid, static c => c.isDead ? 1 : 0);
    public long HealedCrewHp(ReportContext context, bool isAndroid) =>
        Points(Crew(context, isAndroid, static c => c.healedHp));
    public long CrewDamage(ReportContext context, bool isAndroid) =>
        Points(Crew(context, isAndroid, static c => c.damageHp));
    public long ModulesDamage(ReportContext context) => Points(Modules(context, static m => m.damageHp));
    public long ModulesDestroyed(ReportContext context) => (long)Modules(context, static m => m.isDestroyed ? 1 : 0);
    public long CraftsDestroyed(ReportContext context) => (long)Crafts(context, static c => c.isDestroyed ? 1 : 0);
    public long CraftAttacks(ReportContext context) => (long)Crafts(context, static c => c.attacks);
    public long ShieldDamage(ReportContext context) => Points(ReportForContext(context).shieldDamage);
    public long HullDamage(ReportContext context) => Points(ReportForContext(context).hullDamage);
    public long SystemDamage(ReportContext context) => Points(Rooms(context, static r => r.damageHp));
    public long CraftDamage(ReportContext context) => Points(Crafts(context, static c => c.damageHp));
    /// <summary>
    /// Adds up frames over the rooms, then rounds up to whole seconds: at 40 frames a second, 50
    /// frames count as 2.
    /// </summary>
    public long EMPDuration(ReportContext context) =>
        (int)Math.Ceiling(Rooms(context, static r => r.empDuration) / BattleFrameController.FRAME_SIZE);
    public long ShipHPAbsolute(ReportContext context) => Points(ReportForContext(context).currentShipHp);
    public long MissilesUsed(ReportContext context) => (long)Rooms(context, static r => r.missilesUsed);
    public long CraftsUsed(ReportContext context) => (long)Rooms(context, static r => r.craftsUsed);
    public long AndroidsUsed(ReportContext context) => (long)Rooms(context, static r => r.androidsUsed);
    public long MissileDodges(ReportContext context) => ReportForContext(context).missileDodges;
    public long StartingCrews(ReportContext context) => ReportForContext(context).totalStartingCrews;

    public long ShipHPPercentage(ReportContext context)
    {
        var ship = ReportForContext(context);
        // Rounding up keeps a ship with a sliver of hull from showing 0: 1 of 1000 gives 1. The
        // cap holds the result at 100 if the hull exceeds its maximum, and a maximum of 0 or less
        // gives 0 instead of a division by zero.
        return ship.maxShipHp <= 0 ? 0 : Math.Min(100, (int)Math.Ceiling(ship.currentShipHp / ship.maxShipHp * 100));
    }

    /// <summary>
    /// Needs the attacker's report to be set. The id isn't checked against the defender's.
    /// </summary>
    protected ShipReport SideOf(int shipId) =>
        attackingShipReport!.shipId == shipId ? attackingShipReport : defendingShipReport!;

    /// <summary>
    /// Hands the function to Sum as the wanted value, so the lambda captures nothing and can be
    /// static.
    /// </summary>
    protected double Rooms(ReportContext context, Func<RoomReport, double> value) =>
        Sum(ReportForContext(context).roomReports, value, static (r, v) => v(r));

    /// <summary>
    /// Parses the id once, before the loop, and passes it along as a number. Without an id the
    /// answer is 0.
    /// </summary>
    private long Rooms(string? id, ReportContext context, Func<RoomReport, int, double> value) =>
        id == null ? 0 : (long)Sum(ReportForContext(context).roomReports, Id(id), value);

    /// <summary>
    /// Crew and androids share one dictionary, so those of the other kind add 0.
    /// </summary>
    private double Crew(ReportContext context, bool isAndroid, Func<CharacterReport, double> value) =>
        Sum(ReportForContext(context).characterReports, (isAndroid, value),
            static (c, wanted) => c.isAndroid == wanted.isAndroid ? wanted.value(c) : 0);

    private double Modules(ReportContext context, Func<ModuleReport, double> value) =>
        Sum(ReportForContext(context).moduleReports, value, static (m, v) => v(m));
    private double Crafts(ReportContext context, Func<CraftReport, double> value) =>
        Sum(ReportForContext(context).craftReports, value, static (c, v) => v(c));

    /// <summary>Adds up values. Scores are evaluated all through a battle, so this allocates nothing.</summary>
    private static double Sum<TKey, TThing, TWanted>(Dictionary<TKey, TThing>? things, TWanted wanted,
        Func<TThing, TWanted, double> value) where TKey : notnull
    {
        double sum = 0;
        // The dictionary must exist; an empty one gives 0, a null one throws.
        foreach (var (_, thing) in things!) sum += value(thing, wanted);
        return sum;
    }

    /// <summary>
    /// Text that isn't a whole number becomes 0 instead of throwing, so a bad id in an expression
    /// doesn't stop a battle.
    /// </summary>
    private static int Id(string text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var id) ? id : 0;

    /// <summary>Converts a value of the battle, which is in hundredths, to the one that players see.</summary>
    private static long Points(double value) => (int)Math.Ceiling(value / 100);
}
