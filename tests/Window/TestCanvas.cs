/*
 * Collects quads in a draw list, shows them in the fixture's window and reads the result back
 * through a saved PNG. A test calls Quad as often as it needs, then Draw, and compares single
 * pixels with Near. Draw doesn't change threads by itself: running it on the window's thread,
 * through WindowFixture.Do, is up to the caller.
 */
using Quorvane.Engine;
using Raylib_cs;
using Color32 = Quorvane.Engine.Color32;
using Material = Quorvane.Engine.Material;
using Texture = Quorvane.Engine.Texture;

namespace Quorvane.Tests;

/// <summary>Quads on the real window, and the pixels that come of them.</summary>
internal sealed class TestCanvas(WindowFixture fixture)
{
    public static readonly Color32 Red = new(255, 0, 0), Green = new(0, 255, 0), Blue = new(0, 0, 255),
        Back = new(10, 20, 30);

    public DrawList List { get; } = new();

    /// <summary>
    /// Four by four pixels: red with a green upper left corner and, if not filled, a clear border of one pixel.
    /// </summary>
    public static Texture Picture(bool filled = false)
    {
        var pixels = new PixelBuffer(4, 4);
        for (var i = 0; i < 16; i++)
        {
            // Indexes 5, 6, 9 and 10 are columns 1 and 2 of rows 1 and 2, the inner square.
            if (filled || i is 5 or 6 or 9 or 10) pixels.Data[i] = Red;
        }
        pixels.Data[5] = Green;
        return Texture.FromPixels("test", pixels);
    }

    public void Quad(float x, float y, float size, Texture? texture = null, ClipRect? clip = null,
        DrawMask? mask = null, Material? look = null, Color32? color = null)
    {
        var corners = List.Add(1, texture, clip ?? ClipRect.None, mask, look, null,
            look == null ? default : new Rect(0, 0, 4, 4));
        // U and V count the picture's pixels, from 0 to 4. V falls as Y rises, so that the
        // picture's first row comes out on top.
        ReadOnlySpan<(float, float, float, float)> places =
        [
            (x, y, 0, 4), (x + size, y, 4, 4), (x + size, y + size, 4, 0), (x, y + size, 0, 0)
        ];
        for (var i = 0; i < 4; i++)
        {
            // By reference, so that the values land in the list's own corner and not in a copy.
            ref var corner = ref corners[i];
            (corner.X, corner.Y, corner.U, corner.V) = places[i];
            corner.Color = color ?? Color32.White;
        }
    }

    /// <summary>Draws and reads pixels back, counted from the lower left.</summary>
    public Func<int, int, Color32> Draw()
    {
        var file = Path.GetTempFileName();
        fixture.Window.Show(List, Back);
        fixture.Window.SavePicture(file);
        var image = Raylib.LoadImageFromMemory(".png", File.ReadAllBytes(file));
        File.Delete(file);
        return (x, y) =>
        {
            // Image rows count from the top: in an image 200 pixels high, y = 0 reads row 199.
            var c = Raylib.GetImageColor(image, x, image.Height - 1 - y);
            return new Color32(c.R, c.G, c.B, c.A);
        };
    }

    /// <summary>
    /// Each channel may be off by up to 3; alpha isn't compared.
    /// </summary>
    public static void Near(Color32 expected, Color32 found) =>
        Assert.True(Math.Abs(found.R - expected.R) < 4 && Math.Abs(found.G - expected.G) < 4
            && Math.Abs(found.B - expected.B) < 4, $"{found}, not {expected}");
}
