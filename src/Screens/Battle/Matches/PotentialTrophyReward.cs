namespace Quorvane.Screens;

/// <summary>
/// The trophies to win against those to lose; on a legendary day those of the opponent against the player's.
/// </summary>
public enum PotentialTrophyReward { EVEN, LOWER, HIGHER }
