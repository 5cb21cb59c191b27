namespace Quorvane.Game;

/// <summary>The kind of owner that a rule has.</summary>
public enum AIEntityType { None = 0, Character = 1, Room = 2 }
