/*
 * Tells attacker from defender; an unset side is None.
 */
namespace Quorvane.Game;

public enum EngagementSide
{
    None, Attacker, Defender,
}
