/*
 * Holds room options as bits, so that one room can combine several.
 */
namespace Quorvane.Game;

[Flags]
public enum RoomFlags
{
    None = 0, RequirePower = 1, RequireTarget = 2, RequireItem = 4, AllowDesignSwitch = 8,
    DisplayWhenMissingRequirements = 16, DontAllowUpgrade = 32, HideOnUGC = 64,
}
