namespace Quorvane.Game;

/// <summary>What crew is sorted by.</summary>
public enum SortType { ORD = 0, LVL, ID, RAR, SET, HP, ATK, RPR, ABL, STA, PLT, SCI, ENG, WPN, RST }
