using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>
/// Waits at the window's edge while something in the world is out of sight, if only by half, and points to it.
/// </summary>
public sealed class EdgeMarker : Component
{
    private const float ArrowDistance = 20;

    /// <summary>The edges of the window that the display keeps for itself.</summary>
    public Edges margins = new(30);

    /// <summary>The part of the upper left corner that the display also keeps: its width and its height.</summary>
    public Vector2 corner;

    public Button sign = null!;
    public Image icon = null!;
    public SceneObject arrow = null!;

    /// <summary>A bar for what is left of the object, if the marker's owner shows that.</summary>
    public SceneObject bar = null!;
    public Image done = null!;

    private SceneObject? target;
    private Camera camera = null!;
    private Func<bool> isWanted = static () => true;

    /// <param name="wanted">Asked in every frame; without it only the target decides.</param>
    public void Follow(SceneObject thing, Camera seenBy, Action click, Func<bool>? wanted = null)
    {
        target = thing;
        camera = seenBy;
        isWanted = wanted ?? (static () => true);
        sign.Clicked.Clear();
        sign.Clicked.Add(this, click);
    }

    protected override void OnFrame()
    {
        var canvas = Canvas.RootOf(Object);
        sign.Object.Active = canvas != null && target is { Active: true } && isWanted();
        if (!sign.Object.Active) return;
        var at = canvas!.FromWorld(camera, target!.ToWorldPoint(new Vector3(target.Rect.Center, 0)));
        var half = canvas.Object.Size / 2;
        sign.Object.Active = Math.Abs(at.X) > half.X || Math.Abs(at.Y) > half.Y;
        if (sign.Object.Active) Point(canvas, at);
    }

    private void Point(Canvas canvas, Vector2 at)
    {
        var half = canvas.Object.Size / 2;
        var height = Math.Clamp(at.Y, margins.Bottom - half.Y, half.Y - margins.Top);
        var left = half.Y - height > corner.Y ? margins.Left : Math.Max(margins.Left, corner.X);
        var place = new Vector2(Math.Clamp(at.X, left - half.X, half.X - margins.Right), height);
        sign.Object.LocalPosition = new Vector3(MathF.Round(place.X), MathF.Round(place.Y), 0);
        var way = at - place;
        // The arrow's picture points to the left.
        if (Math.Abs(way.X) > Math.Abs(way.Y))
        {
            arrow.LocalRotation = way.X > 0 ? 180 : 0;
            arrow.LocalPosition = new Vector3(Math.Sign(way.X) * ArrowDistance, 0, 0);
        }
        else
        {
            arrow.LocalRotation = way.Y > 0 ? 270 : 90;
            arrow.LocalPosition = new Vector3(0, Math.Sign(way.Y) * ArrowDistance, 0);
        }
    }
}
