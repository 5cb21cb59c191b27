namespace Quorvane.Screens;

/// <summary>The trophies to win against those to lose.</summary>
public enum PotentialTrophyReward { EVEN, LOWER, HIGHER }
