/*
 * Classifies what a sale offers; None is the default.
 */
namespace Quorvane.Game;

public enum SaleType
{
    None, Character, Bonus, Room, Item, Ship, FleetGift,
}
