/*
 * Supplies what ShipReport needs to report on a room: identity, kind, starting charges and
 * modules.
 */
namespace Quorvane.Game;

public interface IReportedRoom
{
    int RoomId { get; }
    int RoomDesignId { get; }
    string RoomName { get; }
    RoomType RoomType { get; }
    CategoryType CategoryType { get; }
    int CapacityUsed { get; }
    bool IsSingleCell { get; }
    IEnumerable<IReportedItem> ReportedModules { get; }
}
