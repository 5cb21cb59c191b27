namespace Quorvane.Game;

/// <summary>The battle's data that a report copies when the battle begins.</summary>
public partial class QVBattle : IReportedBattle
{
    IReportedShip IReportedBattle.AttackingReportedShip => AttackingQVShip!;
    IReportedShip IReportedBattle.DefendingReportedShip => DefendingQVShip!;
    bool IReportedBattle.ReportsSingleCells => QVSDebug.AdminMode;
}
