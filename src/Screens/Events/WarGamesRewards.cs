/*
 * Fills one row of a reward list with its ranks, an optional award sign and the rewards, and
 * leaves the highlighting to RankStyle.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The reward for a band of ranks.</summary>
public sealed class WarGamesRewards : Component
{
    public Image sign = null!;
    public Label rankText = null!;
    public SceneObject rewardContainer = null!;
    public Image dividers = null!;

    public void SetData(string rank, Sprite? award, IEnumerable<QVResourceGroup> rewards, bool highlighted)
    {
        rankText.Text = rank;
        // A band without an award hides the sign.
        sign.Object.Active = award != null;
        sign.Sprite = award;
        RewardCell.Fill(rewardContainer, rewards);
        RankStyle.Show(Get<Image>()!, dividers, highlighted);
    }
}
