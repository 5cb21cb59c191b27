using Quorvane.Engine;

namespace Quorvane.Game;

public partial class BattleManager
{
    /// <summary>A battle that has ended runs once more, to check its outcome.</summary>
    public static bool IsVerifying => Later.Answer(false);

    /// <summary>The date of the battle whose replay is shown; none when none is.</summary>
    public static DateTime? ReplayDate => Later.Answer<DateTime?>();

    /// <summary>Puts the server's outcome of a battle into the starlog.</summary>
    public static void UpdateOutcome(int battleId, OutcomeType outcome) => Later.Answer();

    /// <summary>A battle that the last login found without an end.</summary>
    public static QVBattle? unfinalizedBattle => Later.Answer<QVBattle?>(null);
}
