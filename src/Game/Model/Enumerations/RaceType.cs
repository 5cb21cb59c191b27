/*
 * Lists the races of characters; Unknown is the default.
 */
namespace Quorvane.Game;

public enum RaceType
{
    Unknown, Asian, White, Black, Animal, Alien, Robot,
}
