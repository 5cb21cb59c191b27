using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A dashed line from one craft to another, while both fly.</summary>
public sealed class BuffLinkLine : Component
{
    private SceneObject? from, to;

    public Polyline line = null!;

    public void Initialize(SceneObject source, SceneObject target, Color color)
    {
        from = source;
        to = target;
        line.Gradient = Gradient.Of(color, color);
        OnFrame();
    }

    protected override void OnFrame()
    {
        if (!IsFlying(from) || !IsFlying(to))
        {
            Object.Destroy();
            return;
        }
        line.SetPoints(Flat(from!.Position), Flat(to!.Position));
    }

    /// <summary>Whether a craft is flying. Craft that are gone wait far away for their next flight.</summary>
    private static bool IsFlying(SceneObject? craft) =>
        craft.IsAlive() && craft.Get<MemoryPoolObject>() is null or { InUse: true };

    private static Vector2 Flat(Vector3 place) => new(place.X, place.Y);
}
