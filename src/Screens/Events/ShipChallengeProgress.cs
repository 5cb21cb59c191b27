using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One ship of a series with its reward. Ships to come are shadows.</summary>
public sealed class ShipChallengeProgress : Component
{
    private static readonly Color Shadow = new(0.45f, 0.5f, 0.6f);

    public Image circle = null!;
    public Image shipImage = null!;
    public Image rewardIcon = null!;
    public Label rewardQuantityText = null!;
    public SceneObject claimedIcon = null!;
    public Image progressLine = null!;

    /// <summary>The colour of opponents that the player has reached.</summary>
    public Color activeColor = Color.Of(41, 199, 232);

    private QVResourceGroup? reward;

    /// <param name="newShipDesign">
    /// Null for an opponent that isn't known yet: then a reached one is a shadow in the light.
    /// </param>
    public void Initialize(ShipDesign? newShipDesign, QVResourceGroup? newReward, bool isRevealed, bool isBeaten,
        bool rewardClaimed, bool lastReward)
    {
        reward = newReward;
        rewardQuantityText.Text = newReward?.quantity.ToFormattedString(roundUp: true) ?? "";
        shipImage.SetImageSprite(isRevealed && newShipDesign?.MiniShipSprite is { } ship
            ? ship
            : SpriteDesign.ByKey("ChallengeShipUnknown"));
        (shipImage.Color, circle.Color) = isRevealed ? (Color.White, activeColor) : (Shadow, Color.White);
        rewardIcon.SetImageSprite(SpriteDesign.ByKey(rewardClaimed ? "ChallengeRewardClaimed" : "ChallengeReward"));
        rewardIcon.Get<Button>()!.Interactable = !rewardClaimed;
        claimedIcon.Active = rewardClaimed;
        progressLine.Color = isBeaten ? activeColor : Color.White;
        progressLine.Object.Active = !lastReward;
    }

    private void ShowRewardInfo()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (reward != null) SharedManager.ShowInfoPanel(reward);
    }
}
