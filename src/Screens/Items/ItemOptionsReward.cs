/*
 * Shows one reward as a sprite with an amount. UpdateUI keeps the group that RewardClicked later
 * hands to the info panel, so a tap before the first update only plays the sound.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One of the rewards that an item can bring.</summary>
public sealed class ItemOptionsReward : Component
{
    [NotCopied] public QVResourceGroup? reward { get; private set; }

    public Image icon = null!;
    public Label? text;
    public SceneObject? wishlistTick;

    public void UpdateUI(QVResourceGroup reward)
    {
        this.reward = reward;
        icon.SetImageSprite(reward.GetSpriteForReward());
        // The label is optional: without a live one the icon stands alone.
        if (text.IsAlive())
            text.Text = "x" + reward.quantity.ToFormattedString(roundUp: false);
    }

    public void SetTickState(bool state)
    {
        if (wishlistTick.IsAlive()) wishlistTick.Active = state;
    }

    public void RewardClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (reward != null) SharedManager.ShowInfoPanel(reward);
    }
}
