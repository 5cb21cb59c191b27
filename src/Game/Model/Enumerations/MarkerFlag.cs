/*
 * Holds marker options as single bits, so one value can combine several of them.
 */
namespace Quorvane.Game;

[Flags]
public enum MarkerFlag
{
    None = 0, Global = 1, User = 2, DisplayOnMission = 4, DisplayOnSystemInfo = 8, CreateMarkerIfExists = 16,
    CreateMarkerIfExistsKeepExisting = 32, UseTravelMultiplier = 64, DeleteShipIdAfterDefeat = 128,
}
