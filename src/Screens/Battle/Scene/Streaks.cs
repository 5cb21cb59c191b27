using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>Lines that rush past.</summary>
public sealed class Streaks : Graphic
{
    private const int Lines = 26;

    /// <summary>Units a second; below 0 to the left.</summary>
    public float speed = 300;

    public override System.Numerics.Vector2 NaturalSize(float width) => default;

    protected override void Build(QuadList quads, Rect place, float pixelsPerUnit)
    {
        for (var i = 0; i < Lines; i++)
        {
            // The multiples scatter the lines, and each is the same in every picture.
            var length = 20 + i * 37 % 50;
            var ownSpeed = speed * (0.6f + i * 13 % 8 * 0.1f);
            var way = place.Width + length;
            var x = (float)((i * 191 + Clock.Current.Now * ownSpeed) % way);
            if (x < 0) x += way;
            quads.Add(texture: null,
                new Rect(place.X - length + x, MathF.Round(place.Y + place.Height * (i * 61 % 100 / 100f)), length, 1),
                default, Color32.White);
        }
    }

    protected override void OnFrame() => Redraw();
}
