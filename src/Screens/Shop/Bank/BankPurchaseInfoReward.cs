using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One thing that an offer brings. A tap explains it.</summary>
public sealed class BankPurchaseInfoReward : Component
{
    private static readonly Color Plain = Color.Of(74, 106, 148);

    private QVResourceGroup? reward;

    public Slot profileImage = null!;
    public Label nameText = null!, quantityText = null!;

    public void SetReward(QVResourceGroup resourceGroup, bool fleetGift)
    {
        reward = resourceGroup;
        var rarity = resourceGroup.GetRarityColor();
        profileImage.Show(resourceGroup.GetSpriteForReward(), rarity == Color.White ? Plain : rarity, "");
        nameText.Text = fleetGift ? "Gifts for Fleet".Translate().WithValue(resourceGroup.GetRewardName()) : resourceGroup.GetRewardName();
        nameText.Color = rarity;
        quantityText.Text = string.Create(CultureInfo.InvariantCulture, $"x{resourceGroup.quantity}");
    }

    private void ShowInfoMenu()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (reward != null) SharedManager.ShowInfoPanel(reward);
    }
}
