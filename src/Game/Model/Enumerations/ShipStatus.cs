/*
 * Lists what a ship is doing; Online is 0 and so the default.
 */
namespace Quorvane.Game;

public enum ShipStatus
{
    Online, Offline, Attacking, Defending, Searching,
}
