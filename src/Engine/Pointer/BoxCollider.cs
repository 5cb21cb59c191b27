using System.Numerics;

namespace Quorvane.Engine;

/// <summary>Lets a thing in the world receive pointer events. Without a size it is as large as its object.</summary>
public sealed class BoxCollider : Component
{
    private static readonly SessionValue<List<BoxCollider>> Running = new(() => []);

    internal static List<BoxCollider> All => Running.Value;

    public Vector3 Size { get; set; }
    public Vector3 Center { get; set; }

    protected override void OnEnabled() => Running.Value.Add(this);
    protected override void OnDisabled() => Running.Value.Remove(this);

    /// <summary>The depth at which a camera's ray meets the box's front.</summary>
    internal float Front => Object.ToWorld.Z + (Center.Z - Size.Z / 2) * Object.ToWorld.ScaleZ;

    /// <summary>The area that receives pointer events, relative to the object's pivot.</summary>
    public Rect Area =>
        Size.X > 0 || Size.Y > 0 ? new Rect(Center.X - Size.X / 2, Center.Y - Size.Y / 2, Size.X, Size.Y) : Object.Rect;

    /// <param name="away">How far the point is from the middle.</param>
    internal bool Holds(Vector2 point, out float away)
    {
        away = 0;
        if (!Object.ToWorld.TryInvert(point, out var local) || !Area.Contains(local)) return false;
        away = Vector2.Distance(local, Area.Center);
        return true;
    }
}
