using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// What fleets and their members are known by: a badge, or a flag without one; and the sign of a rank.
/// </summary>
internal static class FleetBadge
{
    public static void ShowBadge(this Image image, SpriteDesign? badge)
    {
        if (badge != null) image.SetImageSprite(badge, nativeSize: false);
        else image.SetImageSprite(Sprites.Current.Find(image.Object.Width < 24 ? "icon.fleet" : "icon.fleet.large"),
            nativeSize: false);
    }

    /// <summary>Small print gets the badge's small twin, or nothing.</summary>
    public static void ShowSmallBadge(this Image image, int badgeId) =>
        image.ShowIfAny(
            Designs.Find<SpriteDesign>(badgeId) is { } badge ? SpriteDesign.ByKey($"{badge.SpriteKey}.small") : null);

    public static void ShowRank(this Image image, AllianceMembership rank)
    {
        var name = rank.ToString();
        image.Sprite = Sprites.Current.Find($"rank.{char.ToLowerInvariant(name[0])}{name[1..]}") ?? image.Sprite;
        image.Color = rank.MembershipColor();
    }
}
