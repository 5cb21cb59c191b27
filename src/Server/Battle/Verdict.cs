using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>How a battle ended when it was fought again.</summary>
/// <param name="EnemyHull">What is left of the defender's, from 0 to 1.</param>
/// <param name="Orders">The log of those that counted.</param>
/// <param name="Report">What challenges and tasks count by.</param>
internal sealed record Verdict(OutcomeType Outcome, int EndFrame, Aftermath Attacker, double EnemyHull, string Orders,
    BattleReport? Report = null);
