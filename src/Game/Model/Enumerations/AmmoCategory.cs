/*
 * Names the kinds of ammunition, with None as the default.
 */
namespace Quorvane.Game;

public enum AmmoCategory
{
    None, Ammo, Android, Craft, Module, Charge,
}
