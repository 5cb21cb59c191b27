/*
 * Sorts actions by what they set or use; SetPower is the default.
 */
namespace Quorvane.Game;

public enum ActionTypeCategory
{
    SetPower, Target, SetItem, UseSpecialPower,
}
