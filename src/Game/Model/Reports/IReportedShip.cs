namespace Quorvane.Game;

public interface IReportedShip
{
    int ShipDesignId { get; }

    /// <summary>In hundredths.</summary>
    double InitialHP { get; }
    double MaxHp { get; }
    IEnumerable<IReportedRoom> ReportedRooms { get; }
    IEnumerable<IReportedCrew> ReportedCrew { get; }
    IEnumerable<IReportedItem> ReportedItems { get; }
}
