using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Offered, and not used by the game itself.</summary>
public static class ImageExtensions
{
    public static void ToggleImageVisibilityState(this Graphic image, bool state) => image.Alpha = state ? 1 : 0;
}
