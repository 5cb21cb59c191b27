/*
 * Lists the reward bands of a war game and highlights the one that holds the given rank.
 * UpdateChallengeRewards clears the former rows, looks up the player's band with the stored player
 * count and then makes a row for each band.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>All prizes of a war game, the player's own marked.</summary>
public sealed class WarGamesRewardsMenuPanel : MenuPanel
{
    public SceneObject rewardContainer = null!;

    public void UpdateChallengeRewards(ChallengeDesign game, int currentRank)
    {
        titleText.Text = "{0} Ranking Rewards".Filled(game.Name);
        rewardContainer.DestroyChildren();
        var challenges = ChallengeManager.Instance;
        var total = challenges.challengeTotalUsersDict.GetValueOrDefault(game.ChallengeDesignId, defaultValue: 1);
        // A rank below 1 finds no band, so no row is highlighted.
        var own = currentRank < 1 ? null : game.BandOf(currentRank, total);
        // Once the game is over, only players who have taken part have a rank.
        var hasTakenPart = challenges.userChallengeLaddersDict.GetValueOrDefault(game.ChallengeDesignId)
            ?.Values.Any(static entry => entry.UserId == UserManager.Instance.user.Id) == true;
        if (game.IsExpired && !hasTakenPart) own = null;
        // Bands are grouped by their rank type first, as MinRank orders them only within one type.
        foreach (var band in game.ChallengeRewards.OrderBy(static band => band.ChallengeRewardRankType)
            .ThenBy(static band => band.MinRank))
            Templates.Current.Get("Cells/WarGamesRewards").Make<WarGamesRewards>(rewardContainer)
                .SetData(RankBands.Name(game, band), RankBands.AwardSprite(band), band.Rewards,
                    highlighted: band == own);
    }
}
