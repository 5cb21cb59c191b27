namespace Quorvane.Game;

/// <summary>The data of the battle that a report takes over when it begins.</summary>
public partial class QVBattle : IReportedBattle
{
    IReportedShip IReportedBattle.AttackingReportedShip => AttackingQVShip!;
    IReportedShip IReportedBattle.DefendingReportedShip => DefendingQVShip!;
    bool IReportedBattle.ReportsSingleCells => QVSDebug.AdminMode;
}
