namespace Quorvane.Screens;

/// <summary>What there is to win against what there is to lose.</summary>
public enum PotentialTrophyReward { EVEN, LOWER, HIGHER }
