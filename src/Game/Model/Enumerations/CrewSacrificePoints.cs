/*
 * Keeps points per rarity as the number: (int)Epic is 200.
 */
namespace Quorvane.Game;

public enum CrewSacrificePoints
{
    None = 0, Common = 5, Elite = 20, Unique = 60, Epic = 200, Hero = 800, Special = 2500, Legendary = 6000,
}
