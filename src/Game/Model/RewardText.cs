namespace Quorvane.Game;

/// <summary>The rewards and costs that records carry as texts.</summary>
internal static class RewardText
{
    public static List<QVResourceGroup> Read(string? text) => [.. SharedManager.ParseRewardStrings(text)];

    public static QVResourceGroup? First(string? text) => string.IsNullOrEmpty(text) ? null : SharedManager.ParseRewardStrings(text).FirstOrDefault();
}
