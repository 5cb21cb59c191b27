using System.Diagnostics;
using System.Numerics;
using Quorvane.Engine;
using Raylib_cs;

namespace Quorvane.Bench;

/// <summary>
/// Draws a picture's quads with plain calls, into the open window: the time that the driver needs for them in any
/// program.
/// </summary>
internal sealed class PlainDrawing : IDisposable
{
    private const double MaxFrameTime = 16, MaxRatio = 3;

    private readonly Texture2D texture =
        Raylib.LoadTexture(Path.Combine(AppFiles.Folder(Path.Combine("content", "builtin")), "icons.png"));

    public void Dispose() => Raylib.UnloadTexture(texture);

    /// <summary>
    /// Fails a measurement whose frames take too long, the drawing included. A slow driver makes the limit longer, slow
    /// drawing of our own doesn't.
    /// </summary>
    public static void Judge(double frame, double plain)
    {
        if (frame > Math.Max(MaxFrameTime, MaxRatio * plain))
            throw new LimitException(
                $"A whole frame takes {frame:0.00} ms, the same quads with plain calls only {plain:0.00} ms.");
    }

    /// <summary>The milliseconds for one picture.</summary>
    public double Time(DrawList picture)
    {
        var quads = Copy(picture);
        var start = Stopwatch.GetTimestamp();
        Raylib.BeginDrawing();
        Raylib.ClearBackground(Raylib_cs.Color.Black);
        foreach (var (from, to) in quads)
            Raylib.DrawTexturePro(texture, from, to, Vector2.Zero, 0, Raylib_cs.Color.White);
        Raylib.EndDrawing();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    private static (Rectangle From, Rectangle To)[] Copy(DrawList picture)
    {
        var corners = picture.Vertices;
        var height = Raylib.GetRenderHeight();
        var quads = new (Rectangle, Rectangle)[corners.Length / 4];
        for (var i = 0; i < quads.Length; i++)
        {
            var (low, high) = (corners[i * 4], corners[i * 4 + 2]);
            quads[i] = (new Rectangle(low.U, high.V, high.U - low.U, low.V - high.V),
                new Rectangle(low.X, height - high.Y, high.X - low.X, high.Y - low.Y));
        }
        return quads;
    }
}
