using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

internal static class AlertParts
{
    /// <summary>The picture at its own size, or no picture and no room for one.</summary>
    public static void ShowOrHide(this Image image, SpriteDesign? sprite)
    {
        image.Object.Active = sprite != null;
        image.SetImageSprite(sprite);
    }
}
