using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What the reward bands of a war game are called.</summary>
internal static class RankBands
{
    /// <summary>"4-8", or "9+" for the last.</summary>
    public static string Places(ChallengeDesign game, ChallengeRewardMetadata band, int total)
    {
        if (band.ChallengeRewardRankType == ChallengeRewardRankType.Default)
            return $"{Text(band.MinRank)}-{Text(band.MaxRank)}";
        // Below the places with rewards of their own, bands are percentages of the other players.
        var others = total - game.LastExactRank;
        var first = game.LastExactRank + others * band.MinRank / 100;
        return band.MaxRank >= 100
            ? Text(first) + "+"
            : $"{Text(first)}-{Text(game.LastExactRank + others * band.MaxRank / 100)}";
    }

    /// <summary>The name in the list of all bands.</summary>
    public static string Name(ChallengeDesign game, ChallengeRewardMetadata band) => band switch
    {
        { ChallengeRewardRankType: ChallengeRewardRankType.Default } => $"{Text(band.MinRank)} - {Text(band.MaxRank)}",
        { MaxRank: >= 100 } => "Top {0}%".Filled(100),
        { MinRank: >= 2 } =>
            $"{"Bottom {0}%".Filled(100 - band.MinRank)} - {"Bottom {0}%".Filled(100 - band.MaxRank)}",
        _ => $"{Text(game.LastExactRank + 1)} - {"Top {0}%".Filled(band.MaxRank)}",
    };

    /// <summary>A trophy for the first, a medal for the next two.</summary>
    public static Sprite? AwardSprite(ChallengeRewardMetadata band) =>
        band is { ChallengeRewardRankType: ChallengeRewardRankType.Default, MaxRank: <= 3 }
            ? Sprites.Current.Find(band.MaxRank == 1 ? "icon.trophy" : "icon.medal")
            : null;

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
