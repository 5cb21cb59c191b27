/*
 * Hides a graphic through its alpha alone; its object stays active.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

public static class ImageExtensions
{
    public static void ToggleImageVisibilityState(this Graphic image, bool state) => image.Alpha = state ? 1 : 0;
}
