/*
 * Names the targets of a condition; the values 1 and 2 are separate bits.
 */
namespace Quorvane.Game;

public enum ConditionTypeAvailabilityMask
{
    None, TargetRoom, TargetCharacter,
}
