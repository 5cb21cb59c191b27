using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Kept for its name; the game doesn't use it.</summary>
public static class ImageExtensionBase
{
    public static void SetSprite(this Image? image, Sprite? sprite, bool nativeSize, ImageKind imageType, bool isBar) =>
        image.SetImageSprite(sprite, nativeSize, imageType, isBar);
}
