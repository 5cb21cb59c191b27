/*
 * Traits of a crew design as bits: IsCrew with IsCaptain is 9.
 */
namespace Quorvane.Game;

[Flags]
public enum CharacterDesignFlagType
{
    None = 0, IsCrew = 1, CanCreateViaPrestige = 2, IsPrize = 4, IsCaptain = 8, AvailableInDropship = 16,
    CannotDraw = 32,
}
