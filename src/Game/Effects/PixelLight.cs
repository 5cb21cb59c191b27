using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Pictures of light that fades in a few steps, as pixel art does.</summary>
internal static class PixelLight
{
    private const int Steps = 4;

    public static Sprite Round(int size) => Draw(size, size, new Vector2((size - 1) / 2f), new Vector2(size / 2f));

    /// <summary>Draws light that falls from the ceiling over a whole room.</summary>
    public static Sprite Lamp(int width, int height) =>
        Draw(width, height, new Vector2((width - 1) / 2f, 0), new Vector2(width * 0.6f, height));

    private static Sprite Draw(int width, int height, Vector2 middle, Vector2 reach)
    {
        var picture = new PixelBuffer(width, height);
        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++)
            {
                var share = 1 - ((new Vector2(x, y) - middle) / reach).Length();
                if (share > 0)
                    picture.Data[y * width + x] =
                        new Color32(255, 255, 255, (byte)(MathF.Ceiling(share * Steps) * 255 / Steps));
            }
        }
        return new Sprite
        {
            Texture = Texture.FromPixels("PixelLight", picture), Name = "PixelLight", Width = width, Height = height
        };
    }
}
