namespace Quorvane.Game;

public interface IReportedShip
{
    int ShipDesignId { get; }

    /// <summary>The hull at the start, in hundredths.</summary>
    double InitialHP { get; }
    double MaxHp { get; }
    IEnumerable<IReportedRoom> ReportedRooms { get; }
    IEnumerable<IReportedCrew> ReportedCrew { get; }
    IEnumerable<IReportedItem> ReportedItems { get; }
}
