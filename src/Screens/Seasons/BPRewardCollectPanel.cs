/*
 * Presents the first of a card's goods, either as a crew figure with its stars or as a picture,
 * with the name and the glow coloured by rarity.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Presents what was taken from the pass.</summary>
public sealed class BPRewardCollectPanel : Component
{
    private const float RayOpacity = 0.45f;

    public SceneObject crewInfoPanel = null!;
    public SceneObject itemInfoPanel = null!;
    public Image itemImage = null!;
    public Image glowEffect = null!;
    public Label rewardNameText = null!;
    public RarityStars crewRarityContainer = null!;

    public void Show(RewardDesign card)
    {
        var reward = card.Goods.FirstOrDefault();
        // Null for other kinds of goods, and also when no design is found for the crew id; both
        // are then shown as an item.
        var crew =
            reward?.resourceType == CurrencyType.Character ? Designs.Find<CharacterDesign>(reward.resourceId) : null;
        crewInfoPanel.Active = crew != null;
        crewRarityContainer.Object.Active = crew != null;
        itemInfoPanel.Active = crew == null;
        var color = reward?.GetRarityColor() ?? Color.White;
        // A card without goods falls back on its own name and picture, in white.
        rewardNameText.Text = reward?.GetRewardName() ?? card.RewardName;
        rewardNameText.Color = color;
        glowEffect.Color = color with { A = RayOpacity };
        if (crew == null) itemImage.SetImageSprite(reward?.GetSpriteForReward() ?? card.Sprite);
        else
        {
            // The figure of an earlier call is removed first, or two would stand in the panel.
            crewInfoPanel.DestroyChildren();
            CharacterManager.Instance.CreateMenuUICharacter(crew, crewInfoPanel);
            crewRarityContainer.Show(crew.Rarity);
        }
    }
}
