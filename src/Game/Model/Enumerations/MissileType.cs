/*
 * Lists the kinds of missiles; Laser is 0 and so the default.
 */
namespace Quorvane.Game;

public enum MissileType
{
    Laser, Rocket, LongDistanceMissile, Teleport,
}
