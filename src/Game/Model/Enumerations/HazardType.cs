/*
 * Names the hazard kinds, with None at zero for no hazard.
 */
namespace Quorvane.Game;

public enum HazardType
{
    None, EMP, Fire, Freeze,
}
