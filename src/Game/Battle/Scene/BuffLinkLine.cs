using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A dashed line from one craft to another, while both fly.</summary>
public sealed class BuffLinkLine : Component
{
    private SceneObject? from, to;

    public Polyline Line { get; set; } = null!;

    public void Initialize(SceneObject source, SceneObject target, Color colour)
    {
        (from, to, Line.Gradient) = (source, target, Gradient.Of(colour, colour));
        OnFrame();
    }

    protected override void OnFrame()
    {
        if (!from.IsAlive() || !to.IsAlive())
        {
            Object.Destroy();
            return;
        }
        Line.SetPoints(Flat(from.Position), Flat(to.Position));
    }

    private static Vector2 Flat(Vector3 place) => new(place.X, place.Y);
}
