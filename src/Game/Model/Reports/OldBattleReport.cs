using System.Text.Json.Serialization;

namespace Quorvane.Game;

/// <summary>The earlier, smaller form of the report.</summary>
[JsonConverter(typeof(ReportJson<OldBattleReport>))]
public class OldBattleReport : BattleTally
{
    // Requirements name a side for these values, too, but both sides have the same.
    public long BattleOutcome(ReportContext context) => (long)battleOutcome;
    public long BattleTime(ReportContext context) => Seconds;
    public long ManualCommandCount(ReportContext context) => attackingShipReport!.manualCommandCount;

    public double Eval(string expression) => ReportExpression.Of(expression, ReportWords.Old).Value(this);
    public int EvalInt(string expression) => (int)Math.Ceiling(Eval(expression));
    public void RunTestValues() => ReportWords.Old.AskAll(this);
}
