using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Stands where its target stands, and takes over its size if asked to. Offered, and not used by the game itself.
/// </summary>
public sealed class FollowObject : Component
{
    private static readonly Vector2 Frame = new(5, 5);
    private Vector2 _lastSizeDelta;

    public SceneObject? target;

    /// <summary>A frame around the target: five units larger.</summary>
    public bool ShouldResize;

    protected override void OnFrame()
    {
        if (!target.IsAlive()) return;
        Object.Position = target.Position;
        if (!ShouldResize || target.SizeDelta == _lastSizeDelta) return;
        _lastSizeDelta = target.SizeDelta;
        Object.SizeDelta = _lastSizeDelta + Frame;
        Object.LocalScale = target.LocalScale;
    }
}
