namespace Quorvane.Game;

/// <summary>Which side a question is about; without one it is the defending side.</summary>
public enum ReportContext { None = 0, AttackingShip = 1, DefendingShip = 2 }
