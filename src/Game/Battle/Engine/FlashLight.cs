/*
 * Draws a white disc, 24 pixels across, whose opacity drops from the middle outwards in four flat
 * rings, and wraps it in a new sprite.
 */
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A round light in a few steps, as pixels show it.</summary>
internal static class FlashLight
{
    private const int Size = 24, Steps = 4;

    public static Sprite Draw()
    {
        var (picture, middle) = (new PixelBuffer(Size, Size), new Vector2((Size - 1) / 2f));
        for (var y = 0; y < Size; y++)
        {
            for (var x = 0; x < Size; x++)
            {
                var share = 1 - Vector2.Distance(new(x, y), middle) / (Size / 2f);
                // Rounding up keeps the rim visible: a share of 0.1 gives ring 1 of 4, alpha 63.
                if (share > 0) picture.Data[y * Size + x] = new Color32(255, 255, 255, (byte)(MathF.Ceiling(share * Steps) * 255 / Steps));
            }
        }
        return new Sprite { Texture = Texture.FromPixels("FlashLight", picture), Name = "FlashLight", Width = Size, Height = Size };
    }
}
