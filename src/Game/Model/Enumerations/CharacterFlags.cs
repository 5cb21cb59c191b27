/*
 * Marks a character as favourite with 1; 0 has no name.
 */
namespace Quorvane.Game;

public enum CharacterFlags
{
    Favourite = 1,
}
