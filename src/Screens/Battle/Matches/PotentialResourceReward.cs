namespace Quorvane.Screens;

/// <summary>How rich an opponent looks from outside.</summary>
public enum PotentialResourceReward { BARREN, POOR, MEDIUM, WEALTHY, JACKPOT }
