using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>Dots from one star to another, which flow if they have a speed.</summary>
public sealed class Route : Graphic
{
    public Vector2 From { get; set; }
    public Vector2 To { get; set; }
    public float dot = 2;
    public float gap = 8;

    /// <summary>Units a second; at 0 the dots stand still.</summary>
    public float speed;

    /// <summary>The colour at the end, into which the first one blends; null for a single colour.</summary>
    public Color? EndColor { get; set; }

    /// <summary>The room that stays free at both ends for the stars.</summary>
    public float Free { get; set; } = 30;

    public override Vector2 NaturalSize(float width) => Vector2.One;

    protected override bool HasOwnColors => true;

    protected override void OnFrame()
    {
        if (speed > 0) Redraw();
    }

    protected override void Build(QuadList quads, Rect place, float pixelsPerUnit)
    {
        var length = Vector2.Distance(From, To);
        for (var at = Free + (float)(Clock.Current.Now * speed % gap); at < length - Free; at += gap)
        {
            var point = Vector2.Lerp(From, To, at / length);
            var square = new Rect(MathF.Round(point.X) - dot / 2, MathF.Round(point.Y) - dot / 2, dot, dot);
            var color = EndColor is { } end ? Color.Lerp(Color, end, at / length) : Color;
            quads.Add(texture: null, square, source: default, color.WithAlpha(1).To32());
        }
    }
}
