using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

public static class CoveringSize
{
    /// <summary>The smallest size that covers an area and keeps a picture's shape.</summary>
    public static Vector2 Of(Sprite picture, Vector2 area)
    {
        if (picture.Width <= 0 || picture.Height <= 0) return area;
        var scale = Math.Max(area.X / picture.Width, area.Y / picture.Height);
        return new Vector2(picture.Width, picture.Height) * scale;
    }
}
