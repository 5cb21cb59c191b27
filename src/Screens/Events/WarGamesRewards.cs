using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What a band of ranks is paid.</summary>
public sealed class WarGamesRewards : Component
{
    public Label rankText = null!;
    public SceneObject rewardContainer = null!;
    public Image dividers = null!;

    public void SetData(string rank, IEnumerable<QVResourceGroup> rewards, bool highlighted)
    {
        rankText.Text = rank;
        RewardCell.Fill(rewardContainer, rewards);
        RankStyle.Show(Get<Image>()!, dividers, highlighted);
    }
}
