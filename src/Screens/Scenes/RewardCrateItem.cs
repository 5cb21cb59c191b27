/*
 * Shows one reward's picture and amount, both set through SetReward, and keeps the reward so that
 * a tap can open its info panel.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One thing that the crate can hold. Tapping it shows more about it.</summary>
public sealed class RewardCrateItem : Component
{
    public SceneObject place = null!;
    public Label quantityText = null!;

    [NotCopied] public QVResourceGroup? Reward { get; private set; }

    public void SetReward(QVResourceGroup reward)
    {
        Reward = reward;
        RewardPicture.Make(reward, place);
        quantityText.Text = string.Create(CultureInfo.InvariantCulture, $"x{reward.quantity}");
    }

    public void ShowItemInfo()
    {
        // A tap before SetReward has run does nothing.
        if (Reward != null) SharedManager.ShowInfoPanel(Reward);
    }
}
