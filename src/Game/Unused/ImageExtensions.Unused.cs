using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Kept for its name; the game doesn't use it.</summary>
public static class ImageExtensions
{
    public static void ToggleImageVisibilityState(this Graphic image, bool state) => image.Alpha = state ? 1 : 0;
}
