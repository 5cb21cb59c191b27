/*
 * Tells whether a part is primary: 1 if so, otherwise 0.
 */
namespace Quorvane.Game;

public enum CharacterPartsFlags
{
    None, IsPrimary,
}
