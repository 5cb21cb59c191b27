/*
 * Draws one row of the merge tiers and plays its unlocking. InitializeUI has to come first,
 * because the tier it stores selects the badge and the colours. SetUIState then draws the lasting
 * look, locked or reached. PlayAnimation starts from the locked look and leaves the ground faded
 * out, so its caller calls SetUIState again once it is over.
 */
using System.Globalization;
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One merge tier: what it brings, and whether it was reached.</summary>
public sealed class CrewMergeTierPanel : Component
{
    public enum TierTypes { Bronze, Silver, Gold }

    /// <summary>
    /// Has to agree with the length of Looks and the names in TierTypes, since IsKnown guards the
    /// access to both.
    /// </summary>
    public const int MAX_TIERS = 3;

    private const double Step = 0.5;
    private const float GroundOpacity = 0.22f;

    /// <summary>The strength of the light behind a row. More would outshine the texts.</summary>
    private const float Glow = 0.3f;

    private static readonly Vector3 Swollen = new(1.2f, 1.2f, 1);
    private static readonly Color Dark = new(0.3f, 0.35f, 0.45f), Locked = Color.Of(143, 169, 201);

    /// <summary>
    /// Indexed by tier, so the order has to be that of TierTypes.
    /// </summary>
    private static readonly (string Badge, Color Title, Color Edge)[] Looks =
    [
        ("MergeBronzeBadge", Color.Of(232, 115, 88), Color.Of(160, 100, 96)),
        ("MergeSilverBadge", Color.Of(0, 224, 255), Color.Of(72, 137, 198)),
        ("MergeGoldBadge", Color.Of(255, 255, 0), Color.Of(182, 164, 61)),
    ];

    private int tier;

    public Image tierIcon = null!;
    public Image lockIcon = null!;
    public Image ground = null!;
    public Label titleText = null!;
    public Label descriptionText = null!;

    private bool IsKnown => tier < MAX_TIERS;
    private Color Title => IsKnown ? Looks[tier].Title : Color.White;

    /// <summary>
    /// The index counts from 0: tier 0 is titled with the translated Bronze in capitals, while tier
    /// 3 lies past the known ones and shows the number 4. A bonus below 1 gets a text without a
    /// number.
    /// </summary>
    public void InitializeUI(int tierIndex, int bonus)
    {
        tier = tierIndex;
        titleText.Text = IsKnown
            ? ((TierTypes)tier).ToString().Translate().Capitals()
            : (tier + 1).ToString(CultureInfo.InvariantCulture);
        descriptionText.Text = bonus < 1 ? "I'm Famous!".Translate() : "+{0} Training Capacity".Filled(bonus);
    }

    public void SetUIState(bool reached)
    {
        Object.SetImageSprite(SpriteManager.GetSpriteByKey(reached ? "MergeTierCellUnlock01" : "MergeTierCellLocked"),
            nativeSize: false, ImageKind.Sliced);
        Get<Image>()!.Color = reached && IsKnown ? Looks[tier].Edge : Color.White;
        ground.Object.Active = reached;
        ground.Color = Title.WithAlpha(GroundOpacity);
        (titleText.Color, descriptionText.Color) = reached ? (Title, Color.White) : (Locked, Locked);
        // A tier past the known ones has no badge here, so its icon keeps the picture it had.
        if (IsKnown) tierIcon.SetImageSprite(SpriteManager.GetSpriteByKey(Looks[tier].Badge));
        tierIcon.Color = reached ? Color.White : Dark;
        lockIcon.Object.Active = !reached;
        lockIcon.SetImageSprite(SpriteManager.GetSpriteByKey("FavouriteLock_On"));
    }

    /// <summary>
    /// The lock glows, shakes and opens; then badge and edge light up, and the colour passes over the row.
    /// </summary>
    public void PlayAnimation()
    {
        SoundManager.Instance.PlaySound("RewardReveal.ogg");
        Run(Unlock());
    }

    /// <summary>
    /// With a Step of 0.5 the lock starts to glow and shake at 0.5 seconds and opens at 1. It has
    /// faded out at 1.5, and the lights are out again at about 2. A change of Step also has to fit
    /// the delays in CrewMergePage.UpdateMergePanel.
    /// </summary>
    private IEnumerator<Wait> Unlock()
    {
        yield return Wait.Seconds(Step);
        Animate(lockIcon, "_AddColorFade", from: 0, to: 1);
        lockIcon.Object.Shake(new(2, 2), 2 * Step);
        lockIcon.Object.ScaleTo(Swollen, Step).Then(() => lockIcon.Object.ScaleTo(Vector3.One, Step));
        yield return Wait.Seconds(Step);
        lockIcon.SetImageSprite(SpriteManager.GetSpriteByKey("FavouriteLock_OFF"));
        // The lock is switched off only after the fade, or the fade would not be seen.
        lockIcon.FadeTo(0, Step).Then(() => lockIcon.Object.Active = false);
        ground.Object.Active = true;
        ground.Color = Title.WithAlpha(GroundOpacity);
        Animate(ground, "_DirectionalAlphaFadeFade", from: 1, to: 0, () => ground.FadeTo(0, Step));
        // Both images light up and go dark again together, the row's edge only up to Glow. The
        // loop variables are new in each round, so the follow-up gets its own image and strength.
        foreach (var (lit, max) in (ReadOnlySpan<(Image, float)>)[(tierIcon, 1), (Get<Image>()!, Glow)])
            Animate(lit, "_AddColorFade", from: 0, to: max, () => Animate(lit, "_AddColorFade", from: max, to: 0));
    }

    /// <summary>Changes a value of an image's look. For that time the image has a material of its own.</summary>
    private static void Animate(Image image, string value, float from, float to, Action? then = null)
    {
        var look = new Material("Crew/Unlock");
        image.Material = look;
        Motion.Count(image, from, to, Step, share => look.Set(value, share)).Then(() =>
        {
            // The material is cleared before the follow-up runs, because the follow-up may call
            // Animate for the same image; the other way round, its new material would be removed
            // at once.
            image.Material = null;
            then?.Invoke();
        });
    }
}
