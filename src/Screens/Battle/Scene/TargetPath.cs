/*
 * Draws a sagging row of dots between the middles of two objects: Show stores the end points and
 * asks for a redraw, and Build places the dots by the clock.
 */
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>Dots that flow from a weapon or crew member to its goal.</summary>
public sealed class TargetPath : Graphic
{
    private const float Dot = 3, Gap = 8, Speed = 40, Sag = 0.12f;

    private Vector2 from, to;
    private bool isShown;

    public void Show(SceneObject? source, SceneObject? goal)
    {
        var wasShown = isShown;
        isShown = source.IsAlive() && goal.IsAlive();
        if (isShown)
        {
            var (a, b) = (TargetCorners.MiddleOf(source!), TargetCorners.MiddleOf(goal!));
            from = new Vector2(a.X, a.Y);
            to = new Vector2(b.X, b.Y);
        }
        // The frame after hiding needs one more redraw, in which Build adds no dots.
        if (isShown || wasShown) Redraw();
    }

    public override Vector2 NaturalSize(float width) => Vector2.One;

    protected override void Build(QuadList quads, Rect place, float pixelsPerUnit)
    {
        var length = Vector2.Distance(from, to);
        if (!isShown || length < Gap) return;
        // The curve reaches only halfway to this control point, hence the 2: a length of 100 sags
        // by 12.
        var hang = (from + to) / 2 - new Vector2(0, length * Sag * 2);
        // The start runs from 0 up to 8 and wraps by one gap, so the flow shows no jump.
        for (var at = (float)(Clock.Current.Now * Speed % Gap); at < length; at += Gap)
        {
            var t = at / length;
            var point = Vector2.Lerp(Vector2.Lerp(from, hang, t), Vector2.Lerp(hang, to, t), t);
            var dot = new Rect(MathF.Round(point.X) - Dot / 2, MathF.Round(point.Y) - Dot / 2, Dot, Dot);
            quads.Add(texture: null, dot, source: default, Color32.White);
        }
    }
}
