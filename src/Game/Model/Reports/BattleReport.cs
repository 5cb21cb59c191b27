using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The report of one battle: everything that each side did and suffered. The battle adds to its fields while it runs.
/// </summary>
[JsonConverter(typeof(ReportJson<BattleReport>))]
public class BattleReport : BattleTally
{
    public BattleReport() { }

    public BattleReport(IReportedBattle? battle)
    {
        if (battle != null) PrePopulateReport(battle);
    }

    public void PrePopulateReport(IReportedBattle battle)
    {
        attackingShipReport = new ShipReport(battle, battle.AttackingShipId);
        defendingShipReport = new ShipReport(battle, battle.DefendingShipId);
        winItems = [];
        loseItems = [];
        battleOutcome = OutcomeType.Playing;
        lastFrame = 0;
    }

    public void LogWinItems(int itemDesignId, long quantity)
    {
        winItems ??= [];
        Log(winItems, itemDesignId, quantity);
    }

    public void LogLoseItems(int itemDesignId, long quantity)
    {
        loseItems ??= [];
        Log(loseItems, itemDesignId, quantity);
    }

    public ItemReport? GetItemReportByItemId(int shipId, int itemId) =>
        SideOf(shipId).itemReports!.GetValueOrDefault(itemId);
    public ItemReport? GetItemReportByItemDesignId(int shipId, int itemDesignId) =>
        SideOf(shipId).itemReports!.Values.FirstOrDefault(i => i.itemDesignId == itemDesignId);

    public long BattleOutcome() => (long)battleOutcome;
    public long BattleTime() => Seconds;
    public long BattleFrames() => lastFrame;
    public long ManualCommandCount() => attackingShipReport!.manualCommandCount;
    public long MissilesDeployed(ReportContext context) => (long)Rooms(context, static r => r.missilesDeployed);
    public long CraftsDeployed(ReportContext context) => (long)Rooms(context, static r => r.craftsDeployed);
    public long AndroidsDeployed(ReportContext context) => (long)Rooms(context, static r => r.androidsDeployed);

    /// <summary>Evaluates an expression about this report.</summary>
    public double Eval(string expression) => ReportExpression.Of(expression, ReportWords.Current).Value(this);

    /// <summary>Evaluates an expression, rounded up. A condition gives 1 or 0, and an empty text 0.</summary>
    public int EvalInt(string? expression) =>
        string.IsNullOrWhiteSpace(expression) ? 0 : (int)Math.Ceiling(Eval(expression));

    /// <summary>Evaluates every word once, to find those that fail.</summary>
    public void RunTestValues() => ReportWords.Current.AskAll(this);

    /// <summary>Writes the report to a file for developers.</summary>
    public void OutputToFile()
    {
        var text = JsonSerializer.Serialize(this, new JsonSerializerOptions(Json.Wire) { WriteIndented = true });
        SafeFile.Write(Path.Combine(DataFolder.Path, "Data", Configuration.ServerName, "BattleReport.txt"), text);
    }

    private static void Log(Dictionary<string, long> items, int itemDesignId, long quantity)
    {
        var key = itemDesignId.ToString(CultureInfo.InvariantCulture);
        items[key] = items.GetValueOrDefault(key) + quantity;
    }
}
