/*
 * Holds a single value, None, so an unset MapEvent.MapEventType is None.
 */
namespace Quorvane.Game;

public enum MapEventType
{
    None,
}
