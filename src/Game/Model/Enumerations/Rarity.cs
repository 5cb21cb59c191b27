/*
 * Ranks rarities in ascending order; the default is Common, because None is -1.
 */
namespace Quorvane.Game;

public enum Rarity
{
    None = -1, Common = 0, Elite = 1, Unique = 2, Epic = 3, Hero = 4, Special = 5, Legendary = 6,
}
