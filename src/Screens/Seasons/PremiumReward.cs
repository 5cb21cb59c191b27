/*
 * Shows a premium card's picture, name and amount, and opens the info panel on its first goods
 * when Explain runs.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One of the things that only the premium pass brings.</summary>
public sealed class PremiumReward : Component
{
    private QVResourceGroup? goods;

    public Image rewardImage = null!;
    public SceneObject chip = null!;
    public Label countText = null!;
    public Label titleText = null!;

    public void Show(RewardDesign design)
    {
        goods = design.Goods.FirstOrDefault();
        rewardImage.SetImageSprite(design.Sprite ?? goods?.GetSpriteForReward());
        // Without goods the comparison with null is false, so the chip is hidden as it is for a
        // single piece; five pieces give "x5".
        chip.Active = goods?.quantity > 1;
        countText.Text = string.Create(CultureInfo.InvariantCulture, $"x{goods?.quantity}");
        titleText.Text = design.RewardName;
    }

    private void Explain()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (goods != null) SharedManager.ShowInfoPanel(goods);
    }
}
