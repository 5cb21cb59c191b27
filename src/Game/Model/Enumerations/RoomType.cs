/*
 * Classifies rooms by function. The numbers follow from the positions: inserting a type before
 * Bridge would change its 2 to 3.
 */
namespace Quorvane.Game;

public enum RoomType
{
    None, Laser, Bridge, Engine, Lift, Bedroom, Shield, Storage, Reactor, Missile, Teleport, Mineral, Gas, Command,
    Research, Wall, Council, Carrier, AntiCraft, Medical, Trap, Radar, Stealth, Training, Cannon, Corridor,
    StationMissile, Android, Printer, Supply, SuperWeapon, Recycling, Hull, AntiTeleport, Hacker, Booster, Debuffer,
    Reviver,
}
