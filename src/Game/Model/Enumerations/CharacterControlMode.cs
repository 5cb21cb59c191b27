/*
 * Says whether characters are controlled by tap, drag or neither.
 */
namespace Quorvane.Game;

public enum CharacterControlMode
{
    None, Tap, Drag,
}
