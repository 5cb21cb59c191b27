/*
 * Names what a battle sync can concern; None is the default.
 */
namespace Quorvane.Game;

public enum BattleSyncEntity
{
    None, Ship, Room, Character, Lift, Missile, Craft,
}
