namespace Quorvane.Game;

/// <summary>What each month runs through.</summary>
public enum TournamentPhase { Preseason = 1, Drafting, Qualify, Finals }
