using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What a fleet is known by: its badge, and without one a flag.</summary>
internal static class FleetBadge
{
    public static void ShowBadge(this Image image, SpriteDesign? badge)
    {
        if (badge != null) image.SetImageSprite(badge, nativeSize: false);
        else image.SetImageSprite(Sprites.Current.Find(image.Object.Width < 24 ? "icon.fleet" : "icon.fleet.large"),
            nativeSize: false);
    }

    /// <summary>Beside small print stands the badge's small twin, or nothing.</summary>
    public static void ShowSmallBadge(this Image image, int badgeId) =>
        image.ShowIfAny(
            Designs.Find<SpriteDesign>(badgeId) is { } badge ? SpriteDesign.ByKey($"{badge.SpriteKey}.small") : null);
}
