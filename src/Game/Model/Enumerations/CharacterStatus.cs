/*
 * Names what a character is doing; Stand is the default.
 */
namespace Quorvane.Game;

public enum CharacterStatus
{
    Stand, Move, Action, Attack, Lift,
}
