/*
 * Says what is drawn: a character or, by default, nothing.
 */
namespace Quorvane.Game;

public enum DrawType
{
    None, Character,
}
