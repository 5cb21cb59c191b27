/*
 * Draws a line through a list of points as flat quads, solid or dashed, with an optional gradient
 * running along it. Setting the points or a style property calls Redraw, and Build turns the
 * stored values into quads. Lengths are measured in the object's own units, so dashes and
 * thickness scale with the object.
 */
using System.Numerics;

namespace Quorvane.Engine;

/// <summary>A line through points in the object's own units, coloured along its length.</summary>
public sealed class Polyline : Graphic
{
    private Vector2[] points = [];
    private float thickness = 2;
    private float dash;
    private Gradient? gradient;

    public IReadOnlyList<Vector2> Points => points;

    public float Thickness
    {
        get => thickness;
        set
        {
            thickness = value;
            Redraw();
        }
    }

    /// <summary>The length of its dashes, and of the gaps between them; 0 for a solid line.</summary>
    public float Dash
    {
        get => dash;
        set
        {
            dash = value;
            Redraw();
        }
    }

    public Gradient? Gradient
    {
        get => gradient;
        set
        {
            gradient = value;
            Redraw();
        }
    }

    public void SetPoints(params ReadOnlySpan<Vector2> newPoints)
    {
        points = newPoints.ToArray();
        Redraw();
    }

    public override Vector2 NaturalSize(float width) => default;

    protected override void Build(QuadList quads, Rect place, float pixelsPerUnit)
    {
        float length = 0, passed = 0;
        // The full length is needed first, as each colour depends on its share of the whole line.
        for (var i = 1; i < points.Length; i++) length += Vector2.Distance(points[i - 1], points[i]);
        for (var i = 1; i < points.Length; i++)
        {
            var (a, b) = (points[i - 1], points[i]);
            var step = Vector2.Distance(a, b);
            // Coinciding points have no direction to divide by; if all coincide, nothing divides
            // by the zero length either.
            if (step <= 0) continue;
            // Half the thickness, at a right angle to the segment: from (0,0) to (10,0) with
            // thickness 2 it is (0,1).
            var side = new Vector2(a.Y - b.Y, b.X - a.X) / step * (thickness / 2);
            var piece = dash > 0 ? dash : step;
            // Dashes start anew at each point. With step 10 and dash 4 they cover 0 to 4 and 8 to
            // 10, the last cut short.
            for (float at = 0; at < step; at += 2 * piece)
            {
                var to = Math.Min(at + piece, step);
                var from = Vector2.Lerp(a, b, at / step);
                var until = Vector2.Lerp(a, b, to / step);
                var start = ColorAt((passed + at) / length);
                var end = ColorAt((passed + to) / length);
                quads.Add(texture: null, Corner(from - side, start), Corner(until - side, end),
                    Corner(until + side, end), Corner(from + side, start));
            }
            passed += step;
        }
    }

    private Color32 ColorAt(float share) => gradient?.At(share).To32() ?? Color32.White;
    private static Vertex Corner(Vector2 at, Color32 color) => new() { X = at.X, Y = at.Y, Color = color };
}
