/*
 * Lists the states of a room; Building is 0 and so the default.
 */
namespace Quorvane.Game;

public enum RoomStatus
{
    Building, Normal, Inventory, Upgrading,
}
