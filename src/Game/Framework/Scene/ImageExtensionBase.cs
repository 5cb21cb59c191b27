/*
 * Forwards to SetImageSprite, so a null sprite or a dead image changes nothing.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

public static class ImageExtensionBase
{
    public static void SetSprite(this Image? image, Sprite? sprite, bool nativeSize, ImageKind imageType, bool isBar) =>
        image.SetImageSprite(sprite, nativeSize, imageType, isBar);
}
