/*
 * Reads the active season's gift once at the start, hides itself if there is none, and explains
 * the kept gift when tapped.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What the premium pass brings at once.</summary>
public sealed class BPFreeGift : Component
{
    public Image freeGiftImage = null!;
    public Label freeGiftText = null!;

    /// <summary>
    /// Null until OnStart has run, and afterwards if there is no season or no gift.
    /// </summary>
    private QVResourceGroup? gift;

    protected override void OnStart()
    {
        gift = SeasonManager.CurrentActiveSeasonDesign?.FreeGift;
        Object.Active = gift != null;
        if (gift == null) return;
        freeGiftImage.SetImageSprite(gift.GetSpriteForReward(), nativeSize: false);
        freeGiftText.Text = gift.GetOfferedName();
        freeGiftText.Color = gift.GetRarityColor();
    }

    private void FreeGiftClicked()
    {
        if (gift != null) SharedManager.ShowInfoPanel(gift);
    }
}
