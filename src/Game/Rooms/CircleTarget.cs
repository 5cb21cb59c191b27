/*
 * Draws three concentric polylines around a room. Setting Radius rebuilds their points, SetColor
 * tints them, and each frame turns the inner and outer ones in place while the middle one stays
 * still.
 */
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The rings that mark a room's range; they turn slowly.</summary>
public sealed class CircleTarget : Component
{
    private const float InnerSpeed = 30, OuterSpeed = 15;
    /// <summary>
    /// Steps in a full turn. A share of 1 gives 65 points, the last closing the circle on the
    /// first; 0.25 gives 17, a quarter arc.
    /// </summary>
    private const int Corners = 64;

    /// <summary>
    /// All three must be assigned before Radius or SetColor is used.
    /// </summary>
    public Polyline circleInner = null!;
    public Polyline circleFill = null!;
    public Polyline circleOuter = null!;

    /// <summary>In ship pixels.</summary>
    [NotCopied]
    public float Radius
    {
        get;
        set
        {
            field = value;
            circleFill.SetPoints(Around(value, share: 1));
            circleInner.SetPoints(Around(value - 3, share: 0.25f));
            circleOuter.SetPoints(Around(value + 3, share: 0.25f));
        }
    }

    public void SetColor(Color color)
    {
        // Each circle keeps its own alpha; only the tint is shared.
        foreach (var circle in (Graphic[])[circleInner, circleFill, circleOuter])
            circle.Color = color.WithAlpha(circle.Alpha);
    }

    protected override void OnFrame()
    {
        circleInner.Object.LocalRotation += InnerSpeed * (float)Clock.Current.Delta;
        circleOuter.Object.LocalRotation += OuterSpeed * (float)Clock.Current.Delta;
    }

    /// <summary>A part of the whole circle, so that its turning is seen.</summary>
    private static Vector2[] Around(float radius, float share) =>
        [.. Enumerable.Range(0, (int)(Corners * share) + 1).Select(at =>
            radius * new Vector2(MathF.Cos(at * MathF.Tau / Corners), MathF.Sin(at * MathF.Tau / Corners)))];
}
