using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>Waits at the window's edge while something in the world is out of sight, if only in part, and points to it.</summary>
public sealed class EdgeMarker : Component
{
    private const float ArrowDistance = 20;

    /// <summary>What the display keeps for itself at the window's edges.</summary>
    public Edges margins { get; set; } = new(30);

    /// <summary>And in the upper left corner: its width, and how far down it reaches.</summary>
    public Vector2 corner { get; set; }

    public Button sign = null!;
    public Image icon = null!;
    public SceneObject arrow = null!;

    private SceneObject? target;
    private Camera camera = null!;
    private Func<bool> isWanted = static () => true;

    /// <param name="wanted">Asked in every frame; without it the marker is there whenever the target is.</param>
    public void Follow(SceneObject thing, Camera seenBy, Action click, Func<bool>? wanted = null)
    {
        (target, camera, isWanted) = (thing, seenBy, wanted ?? (static () => true));
        sign.Clicked.Clear();
        sign.Clicked.Add(this, click);
    }

    protected override void OnFrame()
    {
        var canvas = Canvas.RootOf(Object);
        sign.Object.Active = canvas != null && target is { Active: true } && isWanted() && IsCutOff(canvas, target);
        if (sign.Object.Active) Point(canvas!, canvas!.FromWorld(camera, target!.ToWorldPoint(new Vector3(target.Rect.Center, 0))));
    }

    private bool IsCutOff(Canvas canvas, SceneObject thing)
    {
        var (half, rect) = (canvas.Object.Size / 2, thing.Rect);
        var (low, high) = (Seen(rect.X, rect.Y), Seen(rect.XMax, rect.YMax));
        return Math.Min(low.X, high.X) < -half.X || Math.Max(low.X, high.X) > half.X || Math.Min(low.Y, high.Y) < -half.Y || Math.Max(low.Y, high.Y) > half.Y;

        Vector2 Seen(float x, float y) => canvas.FromWorld(camera, thing.ToWorldPoint(new Vector3(x, y, 0)));
    }

    private void Point(Canvas canvas, Vector2 at)
    {
        var half = canvas.Object.Size / 2;
        var height = Math.Clamp(at.Y, margins.Bottom - half.Y, half.Y - margins.Top);
        var left = half.Y - height > corner.Y ? margins.Left : Math.Max(margins.Left, corner.X);
        var place = new Vector2(Math.Clamp(at.X, left - half.X, half.X - margins.Right), height);
        sign.Object.LocalPosition = new Vector3(MathF.Round(place.X), MathF.Round(place.Y), 0);
        var way = at - place;
        var isSideways = Math.Abs(way.X) > Math.Abs(way.Y);
        arrow.LocalRotation = isSideways ? way.X > 0 ? 0 : 180 : way.Y > 0 ? 90 : 270;
        arrow.LocalPosition = new Vector3(isSideways ? Math.Sign(way.X) : 0, isSideways ? 0 : Math.Sign(way.Y), 0) * ArrowDistance;
    }
}
