/*
 * Stores the points for each rarity name as its value, from 10 to 12000.
 */
namespace Quorvane.Game;

public enum ItemRequiredPoints
{
    None = 0, Common = 10, Elite = 40, Unique = 120, Epic = 400, Hero = 1600, Special = 5000, Legendary = 12000,
}
