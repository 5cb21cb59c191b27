/*
 * Names the broad item kinds, from None (0) to Vorazir (8).
 */
namespace Quorvane.Game;

public enum ItemType
{
    None, Mineral, Gas, Missile, Craft, Equipment, Android, Capacity, Vorazir,
}
