/*
 * Names the room filters, numbered by position, so inserting one renumbers those after it.
 */
namespace Quorvane.Game;

public enum RoomFilter { ALL = 0, WPN, DEF, SUP, RES }
