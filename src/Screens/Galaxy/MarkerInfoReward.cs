using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One thing that a victory brings, over a ship of the map or in a fleet war.</summary>
public sealed class MarkerInfoReward : Component
{
    public Image icon = null!;
    public Label quantityText = null!;

    private QVResourceGroup? reward;

    public void InitializeReward(QVResourceGroup group)
    {
        reward = group;
        icon.SetImageSprite(group.SpriteForMember, nativeSize: false);
        quantityText.Text = group.quantity.ToString(CultureInfo.InvariantCulture);
    }

    private void ShowRewardInfo()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (reward != null) SharedManager.ShowInfoPanel(reward);
    }
}
