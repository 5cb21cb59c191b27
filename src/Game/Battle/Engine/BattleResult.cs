namespace Quorvane.Game;

/// <summary>How a battle ended, and the last step that counts.</summary>
public readonly record struct BattleResult(OutcomeType Outcome, int EndFrame);
