/*
 * Shows the icon and amount of one reward, and keeps the reward so that a tap can open its
 * details.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What a task pays; a tap shows more.</summary>
public sealed class TaskMenuItemReward : Component
{
    public Image icon = null!;
    public Label quantityText = null!;

    private QVResourceGroup? reward;

    public void SetReward(QVResourceGroup group)
    {
        reward = group;
        icon.SetImageSprite(group.GetSpriteForReward());
        quantityText.Text = group.quantity.ToFormattedString(roundUp: false);
    }

    public void ShowInfo()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Before SetReward has run there is nothing to show, and a tap only makes its sound.
        if (reward != null) SharedManager.ShowInfoPanel(reward);
    }
}
