using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Frames, cards and buttons that wear a picture of the world.</summary>
internal static class WornPicture
{
    private static readonly Color Over = Color.Of(195, 214, 234), Down = Color.Of(143, 169, 201);

    /// <summary>Stretches a picture over the whole image. Without one the image keeps its own.</summary>
    public static void Wear(this Image image, SpriteDesign? picture)
    {
        if (picture == null) return;
        image.SetImageSprite(picture, nativeSize: false, ImageKind.Sliced);
        // A pressed button shows another picture, which would take the place of this one. It gets darker instead.
        if (image.Get<Button>() is not { } button) return;
        button.HighlightedSprite = null;
        button.PressedSprite = null;
        button.HighlightedColor = Over;
        button.PressedColor = Down;
    }
}
