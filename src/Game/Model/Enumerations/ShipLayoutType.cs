/*
 * Tells default ship layouts from custom ones.
 */
namespace Quorvane.Game;

public enum ShipLayoutType
{
    Default, Custom,
}
