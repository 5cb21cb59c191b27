using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Pictures are shown as large as will fit, but enlarged only in whole steps.</summary>
internal static class WholeSteps
{
    public static void ShowLarge(this Image image, SpriteDesign? sprite, float width, float height, int maxScale = 4)
    {
        image.SetImageSprite(sprite);
        var step = Math.Clamp(
            (int)Math.Min(width / Math.Max(1, image.Object.Width), height / Math.Max(1, image.Object.Height)), 1,
                maxScale);
        image.Object.LocalScale = new Vector3(step, step, 1);
    }
}
