/*
 * Lists the events that can trigger something; None is the default.
 */
namespace Quorvane.Game;

public enum TriggerType
{
    None, PvP, ScanShip, CollectResources,
}
