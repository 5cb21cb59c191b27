namespace Quorvane.Game;

/// <summary>The side of a battle that a question is about. Without one it is the defending side.</summary>
public enum ReportContext { None = 0, AttackingShip = 1, DefendingShip = 2 }
