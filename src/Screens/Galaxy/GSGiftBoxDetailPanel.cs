/*
 * Fills a popup with a star's picture, name and explored percentage, then lays out the gifts found
 * there. UpdateRewardInfo stores the groups and lets the star shrink into place; when that tween
 * ends, CreateGift reads the stored groups and makes a cell for each. Close destroys the object,
 * so a later showing needs a new panel.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Shows a star that was explored, wholly or in part, in its full light, with what the player gets for it.
/// </summary>
public sealed class GSGiftBoxDetailPanel : Component, IPopup
{
    private const double LandTime = 0.2, GiftInterval = 0.1;
    private const float StarScale = 4, FlyScale = 5;

    public Image star = null!;
    public Label title = null!;
    public Label starName = null!;
    public Label words = null!;
    public Template giftPref = null!;
    public SceneObject giftContainer = null!;

    private IReadOnlyList<QVResourceGroup> _qvResourceGroups = [];

    bool IPopup.IsOpen => true;

    public void UpdateRewardInfo(StarSystemDesign? explored, IReadOnlyList<QVResourceGroup> groups)
    {
        GuideController.Instance.HideGuide();
        _qvResourceGroups = groups;
        // Without a map node, or a large picture on it, the design's own icon is shown.
        var node = GalaxySceneController.Instance.OrNull()?.map.Node(explored?.StarSystemId ?? 0);
        star.SetImageSprite(node?.LargePicture ?? explored?.IconSprite);
        starName.Text = explored?.StarSystemTitle ?? "";
        // The cast drops the fraction, so 99.9 reads as 99% and still counts as partly explored.
        var percentage = (int)GalaxyManager.GetStarSystemExploredPercentage(explored?.StarSystemId ?? 0);
        title.Text = percentage < 100
            ? "Explored".Translate().WithValue($"{percentage}%")
            : "Exploration Completed".Translate() + "!";
        // New routes are announced only at 100 percent, and only while some stars are still
        // unknown.
        words.Text = (percentage < 100 || GalaxyManager.KnowsAllStars
            ? "Somebody left you this:"
            : "New routes are open. Somebody left you this:").Translate();
        star.Object.LocalScale = new Vector3(FlyScale, FlyScale, 1);
        star.Object.ScaleTo(new Vector3(StarScale, StarScale, 1), LandTime).With(Ease.QuadIn).Then(CreateGift);
    }

    protected override void OnStart() => SoundManager.Instance.PlaySound("collect.ogg");

    /// <summary>Gifts appear one after the other, each in its place.</summary>
    private void CreateGift()
    {
        foreach (var (at, group) in _qvResourceGroups.Index())
        {
            var gift = giftPref.Make<RewardCell>(giftContainer);
            gift.Show(group);
            var slot = gift.Get<Slot>()!;
            slot.count.Text = group.quantity.ToFormattedString(roundUp: true);
            slot.countChip.Active = true;
            var opacity = gift.Object.GetOrAdd<OpacityGroup>();
            opacity.Alpha = 0;
            // With zero seconds the fade is a jump after the delay: the third gift, at = 2,
            // appears after 0.2 seconds.
            opacity.FadeTo(1, seconds: 0, delay: at * GiftInterval);
        }
    }

    public void Close()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        Object.Destroy();
    }
}
