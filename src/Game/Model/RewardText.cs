namespace Quorvane.Game;

/// <summary>The rewards and costs that records carry as texts.</summary>
internal static class RewardText
{
    public static List<QVResourceGroup> Read(string? text) => [.. SharedManager.ReadRewards(text)];

    /// <summary>The first reward that the player can still get.</summary>
    public static QVResourceGroup? FirstNew(string? text) =>
        string.IsNullOrEmpty(text) ? null : SharedManager.ParseRewardStrings(text).FirstOrDefault();

    public static QVResourceGroup? First(string? text) =>
        string.IsNullOrEmpty(text) ? null : SharedManager.ReadRewards(text).FirstOrDefault();
}
