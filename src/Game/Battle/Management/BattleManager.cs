using Quorvane.Engine;

namespace Quorvane.Game;

public partial class BattleManager
{
    /// <summary>The date of the battle whose replay is shown; none when none is.</summary>
    public static DateTime? ReplayDate => Later.Answer<DateTime?>();
}
