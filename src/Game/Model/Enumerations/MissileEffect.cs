/*
 * Lists the extra effects a missile can have; None is the default.
 */
namespace Quorvane.Game;

public enum MissileEffect
{
    None, Slow, Weaken, Break, Hack, Pierce, PoisonCrew, PoisonRoom,
}
