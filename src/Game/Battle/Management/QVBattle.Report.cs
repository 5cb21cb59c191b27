namespace Quorvane.Game;

/// <summary>What a report takes from the battle when it begins.</summary>
public partial class QVBattle : IReportedBattle
{
    IReportedShip IReportedBattle.AttackingReportedShip => AttackingQVShip!;
    IReportedShip IReportedBattle.DefendingReportedShip => DefendingQVShip!;
    bool IReportedBattle.ReportsSingleCells => QVSDebug.AdminMode;
}
