namespace Quorvane.Game;

/// <summary>How a battle ended, and the last step that counts.</summary>
public readonly record struct BattleResult(OutcomeType Outcome, int EndFrame)
{
    /// <summary>What the report on the last battle says.</summary>
    public static BattleResult Reported => BattleManager.Instance.currentBattleReport is { } report
        ? new(report.battleOutcome, report.lastFrame)
        : default;
}
