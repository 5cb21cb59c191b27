/*
 * Describes a map event by id, name, type, two star systems and an arrival date; the name starts
 * as empty text, not null.
 */
namespace Quorvane.Game;

public class MapEvent : QVObject
{
    public int MapEventId { get; set; }
    public string MapEventName { get; set; } = "";
    public int StarSystemId { get; set; }
    public int FromStarSystemId { get; set; }
    public MapEventType MapEventType { get; set; }
    [OrNoDate] public DateTime StarSystemArrivalDate { get; set; }
}
