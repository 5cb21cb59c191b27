namespace Quorvane.Game;

// The report takes these values from the battle's own records when the battle starts.

public interface IReportedBattle
{
    int AttackingShipId { get; }
    int DefendingShipId { get; }
    string AttackingShipName { get; }
    string DefendingShipName { get; }
    IReportedShip AttackingReportedShip { get; }
    IReportedShip DefendingReportedShip { get; }

    /// <summary>Rooms of a single cell are reported to administrators only.</summary>
    bool ReportsSingleCells { get; }
}
