namespace Quorvane.Screens;

/// <summary>
/// The trophies to win and to lose; on a legendary day, the opponent's trophies and the player's.
/// </summary>
public enum PotentialTrophyReward { EVEN, LOWER, HIGHER }
