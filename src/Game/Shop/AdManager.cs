using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Videos that players watch for a reward.</summary>
public static partial class AdManager
{
    public static bool AdReady => Later.Answer(false);

    /// <summary>A video was watched to its end.</summary>
    [PerSession(From = nameof(NewSignal))] public static partial Signal<RewardVideoIntention> RewardVideoComplete { get; }

    /// <summary>VIP players get the reward at once.</summary>
    public static void ShowVideoAd(RewardVideoIntention intention, int argument) => Later.Answer();

    private static Signal<RewardVideoIntention> NewSignal() => new();
}
