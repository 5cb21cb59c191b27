/*
 * Sets sprite and colours in both cases, so nothing of a former highlight remains.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>How a rank shows: the player's own stands out.</summary>
internal static class RankStyle
{
    public static void Show(Image frame, Image divider, bool highlighted)
    {
        // White leaves the highlight sprite untinted, while the plain one is tinted dark blue.
        frame.SetImageSprite(SpriteDesign.ByKey(highlighted ? "RanklistHighlight" : "Ranklist"), nativeSize: false,
            ImageKind.Sliced);
        (frame.Color, divider.Color) =
            highlighted ? (Color.White, Color.Of(0, 242, 255)) : (Color.Of(0, 71, 126), Color.Of(0, 89, 165));
    }
}
