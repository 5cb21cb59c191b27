/*
 * Says whether a craft attacks or defends; Both is the value 2.
 */
namespace Quorvane.Game;

public enum CraftPathingType
{
    Attack, Defend, Both,
}
