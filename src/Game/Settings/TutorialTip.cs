namespace Quorvane.Game;

/// <summary>Hints that a player sees once.</summary>
public enum TutorialTip { AI = 7, Condition = 9, Action = 10, DropShip = 15, RepairReactor = 17, HullDamage = 20, CrewOrder = 22, SpecialAbility = 23, DragCrewToTeleport = 29, ManualCommand = 31, PowerAI = 32, AbilityAI = 33, ItemAI = 34, Starbase = 41 }
