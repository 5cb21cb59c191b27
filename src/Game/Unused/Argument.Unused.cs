/*
 * Names what an argument stands for; All is the default value.
 */
namespace Quorvane.Game;

public enum Argument
{
    All, Power, Target, Item,
}
