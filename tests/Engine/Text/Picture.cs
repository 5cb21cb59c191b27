/*
 * Paints the quads of a draw list into an array of pixels that tests can read or save as a PNG.
 * The public Draw walks through the batches in order and hands four vertices at a time to the
 * private one, which blends each covered pixel over what is there. Nothing clears the array, so
 * later quads and later calls lie on top of earlier ones. Vertices count y upwards, while the
 * array begins with the top row.
 */
using Quorvane.Engine;
using Quorvane.Pictures;

namespace Quorvane.Tests;

/// <summary>Draws the quads of a frame without a window, as a device with sharp pixels would.</summary>
internal sealed class Picture(int width, int height, Color32 background)
{
    private readonly Color32[] pixels = Enumerable.Repeat(background, width * height).ToArray();

    public int Width => width;
    public int Height => height;

    public Color32 this[int x, int y] => pixels[y * width + x];

    public void Draw(DrawList frame)
    {
        // FirstQuad counts quads, not vertices: quad 3 begins at vertex 12.
        foreach (ref readonly var batch in frame.Batches)
        {
            for (var i = 0; i < batch.QuadCount; i++)
                Draw(frame.Vertices.Slice((batch.FirstQuad + i) * 4, 4), batch.Texture?.Pixels);
        }
    }

    public void Save(string path, int times = 1)
    {
        // Dividing by "times" repeats each pixel in both directions, so the enlarged picture keeps
        // its sharp edges. Alpha is left out.
        var picture = new Pictures.Canvas(width * times, height * times);
        for (var y = 0; y < picture.Height; y++)
        {
            for (var x = 0; x < picture.Width; x++)
            {
                var pixel = this[x / times, y / times];
                picture[x, y] = new Ink(pixel.R, pixel.G, pixel.B);
            }
        }
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, Png.Write(picture));
    }

    private void Draw(ReadOnlySpan<Vertex> quad, PixelBuffer? texture)
    {
        // Corners 0, 1 and 3 span the quad as a parallelogram; corner 2 counts only for the bounds
        // below.
        var (a, right, up) = (quad[0], quad[1], quad[3]);
        float rx = right.X - a.X, ry = right.Y - a.Y, ux = up.X - a.X, uy = up.Y - a.Y;
        var area = rx * uy - ry * ux;
        // "far" and "top" can start at 0, because anything below 0 is outside the picture anyway.
        float left = float.MaxValue, bottom = float.MaxValue, far = 0, top = 0;
        foreach (ref readonly var corner in quad)
            (left, far, bottom, top) = (Math.Min(left, corner.X), Math.Max(far, corner.X), Math.Min(bottom, corner.Y),
                Math.Max(top, corner.Y));
        for (var y = Math.Max(0, (int)bottom); y < Math.Min(height, top); y++)
        {
            for (var x = Math.Max(0, (int)left); x < Math.Min(width, far); x++)
            {
                // Solves p = s * right + t * up for the centre of the pixel. With right (4, 0) and
                // up (0, 2) the area is 8, and pixel (1, 0) gives s = 1.5 * 2 / 8 = 0.375 and t =
                // 4 * 0.5 / 8 = 0.25.
                float px = x + 0.5f - a.X, py = y + 0.5f - a.Y;
                float s = (px * uy - py * ux) / area, t = (rx * py - ry * px) / area;
                // 0 belongs to the quad and 1 doesn't, so a pixel centre on the edge between two
                // neighbours isn't painted twice.
                if (s is < 0 or >= 1 || t is < 0 or >= 1) continue;
                // U and V count texels. The cast picks a single one without smoothing, and a batch
                // without a texture is plain white.
                var texel = texture?.Data[(int)(a.V + (up.V - a.V) * t) * texture.Width
                    + (int)(a.U + (right.U - a.U) * s)] ?? Color32.White;
                // The colour runs only from corner 0 to corner 3, that is along "up".
                var color = Mix(a.Color, up.Color, t) * texel;
                ref var pixel = ref pixels[(height - 1 - y) * width + x];
                pixel = Mix(pixel, color with { A = 255 }, color.A / 255f);
            }
        }
    }

    /// <summary>
    /// The casts cut off fractions instead of rounding them.
    /// </summary>
    private static Color32 Mix(Color32 a, Color32 b, float t) =>
        new((byte)(a.R + (b.R - a.R) * t), (byte)(a.G + (b.G - a.G) * t), (byte)(a.B + (b.B - a.B) * t),
            (byte)(a.A + (b.A - a.A) * t));
}
