namespace Quorvane.Game;

/// <summary>Which craft an anti-craft room prefers.</summary>
public enum AntiCraftTargetMode { Closest = 0, Furthest, Weakest, Strongest }
