using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Offered, and not used by the game itself.</summary>
public static class ImageExtensionBase
{
    public static void SetSprite(this Image? image, Sprite? sprite, bool nativeSize, ImageKind imageType, bool isBar) =>
        image.SetImageSprite(sprite, nativeSize, imageType, isBar);
}
