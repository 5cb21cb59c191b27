namespace Quorvane.Game;

/// <summary>Whose rules they are.</summary>
public enum AIEntityType { None = 0, Character = 1, Room = 2 }
