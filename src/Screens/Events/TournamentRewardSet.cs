using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The reward for a few places of a division.</summary>
public sealed class TournamentRewardSet : Component
{
    public Label rankText = null!;
    public SceneObject rewardsList = null!;

    public void BuildRewardUI(IEnumerable<QVResourceGroup> rewardItems, string rewardText, Color textColor)
    {
        rankText.Text = rewardText;
        rankText.Color = textColor;
        foreach (var reward in rewardItems)
        {
            var item = Templates.Current.Get("Cells/BandReward").Make(rewardsList);
            item.Find("icon")!.Get<Image>()!.SetImageSprite(reward.GetSpriteForReward());
            item.Find("count")!.Get<Label>()!.Text = Caption(reward);
        }
    }

    /// <summary>How many there are, if more than one; a single room has its name instead.</summary>
    private static string Caption(QVResourceGroup reward)
    {
        if (reward.quantity > 1) return reward.quantity.ToFormattedString(roundUp: false);
        if (reward.resourceType != CurrencyType.Room) return "";
        return Designs.Find<RoomDesign>(reward.resourceId)?.RoomShortName ?? "";
    }
}
