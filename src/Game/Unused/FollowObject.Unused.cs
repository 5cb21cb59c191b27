using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Stays where its target is, and takes its size if asked to. Not used by the game.</summary>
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
