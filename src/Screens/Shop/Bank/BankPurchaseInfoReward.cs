/*
 * Fills one row of the purchase panel with a reward's picture, name, rarity and quantity.
 * SetReward shows a crew member as a figure with stars and anything else as a plain picture, and
 * it keeps the reward for ShowInfoMenu to explain.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One thing that an offer brings. A tap explains it.</summary>
public sealed class BankPurchaseInfoReward : Component
{
    private QVResourceGroup? reward;
    private SceneObject? figure;

    public Slot profileImage = null!;
    public Label nameText = null!, quantityText = null!;
    public RarityStars stars = null!;

    public void SetReward(QVResourceGroup resourceGroup, bool fleetGift)
    {
        reward = resourceGroup;
        profileImage.Show(resourceGroup, resourceGroup.GetSpriteForReward());
        nameText.Text = fleetGift
            ? "Gifts for Fleet".Translate().WithValue(resourceGroup.GetRewardName())
            : resourceGroup.GetRewardName();
        nameText.Color = resourceGroup.GetRarityColor();
        // Stays null for other goods and also for a crew member whose design isn't found, which
        // then gets the plain picture.
        var crew = resourceGroup.resourceType == CurrencyType.Character
            ? Designs.Find<CharacterDesign>(resourceGroup.resourceId)
            : null;
        profileImage.picture.Object.Active = crew == null;
        stars.Object.Active = crew != null;
        // The figure of an earlier call is removed, so a row can be filled again.
        figure.OrNull()?.Destroy();
        if (crew != null)
        {
            // Placed beside the picture rather than in it, because the picture was just
            // deactivated and would hide its children.
            figure = CharacterManager.Instance.CreateMenuUICharacter(crew, profileImage.picture.Object.Parent!);
            stars.Show(crew.Rarity);
        }
        quantityText.Text = string.Create(CultureInfo.InvariantCulture, $"x{resourceGroup.quantity}");
    }

    private void ShowInfoMenu()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (reward != null) SharedManager.ShowInfoPanel(reward);
    }
}
