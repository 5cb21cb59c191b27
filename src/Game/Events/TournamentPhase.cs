namespace Quorvane.Game;

/// <summary>The phases of each month.</summary>
public enum TournamentPhase { Preseason = 1, Drafting, Qualify, Finals }
