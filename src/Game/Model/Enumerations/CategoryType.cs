/*
 * Groups by purpose; None comes last, so the default is Weapon.
 */
namespace Quorvane.Game;

public enum CategoryType
{
    Weapon, Defence, Support, Resources, Superweapon, None,
}
