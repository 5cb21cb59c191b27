/*
 * Lists the kinds of modules; None is the default.
 */
namespace Quorvane.Game;

public enum ModuleType
{
    None, Trap, Armor, Enhancement, Sandbag, WaterSprinkler, Turret, Recall, Bouncer, Repair, EMPResister,
}
