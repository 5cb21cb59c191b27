using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What a fleet is known by: its badge, and without one a flag.</summary>
internal static class FleetBadge
{
    public static void ShowBadge(this Image image, SpriteDesign? badge)
    {
        if (badge != null) image.SetImageSprite(badge, nativeSize: false);
        else image.SetImageSprite(Sprites.Current.Find(image.Object.Width < 24 ? "icon.fleet" : "icon.fleet.large"), nativeSize: false);
    }
}
