/*
 * Each value is the number of the bit that marks the hint in a user's TipStatus, so values must
 * stay unique and unchanged.
 */
namespace Quorvane.Game;

/// <summary>Hints that a player sees once.</summary>
public enum TutorialTip
{
    Wall = 0, Gas = 1, Shield = 2, Missile = 3, Research = 5, Command = 6, AI = 7, Teleport = 8, Condition = 9, Action = 10, DropShip = 15, PaintShop = 16, RepairReactor = 17,
    Gym = 19, HullDamage = 20, CrewOrder = 22, SpecialAbility = 23, DragCrewToTeleport = 29, ManualCommand = 31, PowerAI = 32, AbilityAI = 33, ItemAI = 34, FactionWeapon = 36, Starbase = 41,
}
