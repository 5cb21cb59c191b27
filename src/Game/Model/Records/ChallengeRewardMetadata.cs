namespace Quorvane.Game;

/// <summary>The reward for a band of ranks, in places or in percent of the ladder.</summary>
public class ChallengeRewardMetadata
{
    public int MinRank { get; set; }
    public int MaxRank { get; set; }
    public ChallengeRewardRankType ChallengeRewardRankType { get; set; }
    public string RewardStrings { get; set; } = "";

    [System.Text.Json.Serialization.JsonIgnore] public List<QVResourceGroup> Rewards => RewardText.Read(RewardStrings);
}
