namespace Quorvane.Game;

/// <summary>Hints that a player sees once.</summary>
public enum TutorialTip { DropShip = 15, RepairReactor = 17, HullDamage = 20, ManualCommand = 31 }
