using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One merge tier: what it brings, and whether it was reached.</summary>
public sealed class CrewMergeTierPanel : Component
{
    public enum TierTypes { Bronze, Silver, Gold }

    public const int MAX_TIERS = 3;

    private static readonly Color Dark = new(0.3f, 0.35f, 0.45f);

    private static readonly (string Badge, Color Title)[] Looks =
        [("MergeBronzeBadge", Color.Of(232, 115, 88)), ("MergeSilverBadge", Color.Of(0, 224, 255)), ("MergeGoldBadge", Color.Of(255, 255, 0))];

    private int tier;

    public Image tierIcon = null!;
    public Image lockIcon = null!;
    public Image glow = null!;
    public Label titleText = null!;
    public Label descriptionText = null!;

    private bool IsKnown => tier < MAX_TIERS;

    public void InitializeUI(int tierIndex, int bonus)
    {
        tier = tierIndex;
        titleText.Text = IsKnown ? ((TierTypes)tier).ToString().Translate().Capitals() : (tier + 1).ToString(CultureInfo.InvariantCulture);
        titleText.Color = IsKnown ? Looks[tier].Title : Color.White;
        descriptionText.Text = bonus < 1 ? "I'm Famous!".Translate() : string.Format(CultureInfo.InvariantCulture, "+{0} Training Capacity".Translate(), bonus);
    }

    public void SetUIState(bool reached)
    {
        Object.SetImageSprite(SpriteManager.GetSpriteByKey(reached ? "MergeTierCellUnlock01" : "MergeTierCellLocked"), nativeSize: false, ImageKind.Sliced);
        if (IsKnown) tierIcon.SetImageSprite(SpriteManager.GetSpriteByKey(Looks[tier].Badge));
        tierIcon.Color = reached ? Color.White : Dark;
        lockIcon.Object.Active = !reached;
        lockIcon.SetImageSprite(SpriteManager.GetSpriteByKey("FavouriteLock_On"));
    }

    /// <summary>The lock shakes, opens and vanishes; the row lights up.</summary>
    public void PlayAnimation()
    {
        SoundManager.Instance.PlaySound("RewardReveal.ogg");
        Run(Unlock());
    }

    private IEnumerator<Wait> Unlock()
    {
        yield return Wait.Seconds(0.5);
        lockIcon.Object.Shake(new(2, 2), 0.6);
        yield return Wait.Seconds(0.6);
        lockIcon.SetImageSprite(SpriteManager.GetSpriteByKey("FavouriteLock_OFF"));
        lockIcon.FadeTo(0, 0.5);
        glow.FadeTo(0.7f, 0.4);
        yield return Wait.Seconds(0.4);
        SetUIState(true);
        glow.FadeTo(0, 0.6);
    }
}
