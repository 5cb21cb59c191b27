namespace Quorvane.Game;

// What a report takes from the battle when it starts. The battle's own records offer it.

public interface IReportedBattle
{
    int AttackingShipId { get; }
    int DefendingShipId { get; }
    string AttackingShipName { get; }
    string DefendingShipName { get; }
    IReportedShip AttackingReportedShip { get; }
    IReportedShip DefendingReportedShip { get; }

    /// <summary>Rooms of one cell are reported to administrators only.</summary>
    bool ReportsSingleCells { get; }
}
