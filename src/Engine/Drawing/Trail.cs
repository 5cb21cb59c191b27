using System.Numerics;

namespace Quorvane.Engine;

/// <summary>A fading line behind a thing that moves through the world.</summary>
public sealed class Trail : Graphic
{
    private readonly List<(Vector2 Place, double Time)> way = [];

    /// <summary>Seconds until a piece of it is gone.</summary>
    public float Life { get; set; } = 0.5f;
    public float StartWidth { get; set; } = 4;
    public float EndWidth { get; set; }

    /// <summary>Colours from the thing to the trail's end; null fades out its own colour.</summary>
    [NotCopied]
    public Gradient? Gradient { get; set; }

    public override Vector2 NaturalSize(float width) => default;

    public void Clear() => way.Clear();

    protected override void OnEnabled() => way.Clear();

    protected override void OnLateFrame()
    {
        var now = Clock.Current.Now;
        var place = Object.Position;
        var here = new Vector2(place.X, place.Y);
        if (way.Count == 0 || way[^1].Place != here) way.Add((here, now));
        var faded = 0;
        while (faded < way.Count && now - way[faded].Time > Life) faded++;
        way.RemoveRange(0, faded);
        Redraw();
    }

    protected override void Build(QuadList quads, Rect place, float pixelsPerUnit)
    {
        var now = Clock.Current.Now;
        for (var i = 1; i < way.Count; i++)
        {
            // The path is kept in world coordinates, but drawn in the object's own.
            var (a, b) = (Object.ToLocalPoint(way[i - 1].Place), Object.ToLocalPoint(way[i].Place));
            var step = Vector2.Distance(a, b);
            if (step <= 0) continue;
            var side = new Vector2(a.Y - b.Y, b.X - a.X) / step / 2;
            var (oldShare, newShare) = (Share(way[i - 1].Time), Share(way[i].Time));
            var (oldHalf, newHalf) = (side * Width(oldShare), side * Width(newShare));
            quads.Add(texture: null, Corner(a - oldHalf, oldShare), Corner(b - newHalf, newShare),
                Corner(b + newHalf, newShare), Corner(a + oldHalf, oldShare));
        }

        float Share(double time) => (float)Math.Clamp((now - time) / Life, 0, 1);
    }

    private float Width(float share) => StartWidth + (EndWidth - StartWidth) * share;

    private Vertex Corner(Vector2 at, float share) =>
        new() { X = at.X, Y = at.Y, Color = (Gradient?.At(share) ?? Color.White.WithAlpha(1 - share)).To32() };
}
