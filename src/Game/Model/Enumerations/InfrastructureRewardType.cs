/*
 * Names what infrastructure can reward; an unset value reads as Default.
 */
namespace Quorvane.Game;

public enum InfrastructureRewardType
{
    Default, ShipCapacity, EngagementLives, EngagementAttacks,
}
