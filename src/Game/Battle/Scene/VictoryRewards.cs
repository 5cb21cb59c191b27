namespace Quorvane.Game;

/// <summary>The values that the victory panel counts up, from the stock before the battle.</summary>
public sealed record VictoryRewards(QVBattle Battle, QVMissionEvent? MissionEvent = null)
{
    public int OriginalMinerals { get; init; }
    public int OriginalGas { get; init; }

    /// <summary>The capacities of the stores; 0 shows none.</summary>
    public int MineralCapacity { get; init; }
    public int GasCapacity { get; init; }
    public int Minerals { get; init; }
    public int Gas { get; init; }
    public int MineralLeagueBonus { get; init; }
    public int GasLeagueBonus { get; init; }
    public int XpGains { get; init; }
    public int XpVipBonus { get; init; }
    public int Trophies { get; init; }
    public int EngagementPoints { get; init; }
}
