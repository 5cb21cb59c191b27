/*
 * Small components that take over position or size from a target as frames pass. They share no
 * state: each reads its own target, which may be set or changed at any time, and while that isn't
 * alive the object keeps its last values. FollowTargetUI works in OnLateFrame, the others in
 * OnFrame.
 */
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Stands where its target stands, and takes over its size if asked to.</summary>
public sealed class FollowObject : Component
{
    private static readonly Vector2 Frame = new(5, 5);
    /// <summary>
    /// The target's size when last taken over, not this object's own, which is larger by Frame.
    /// </summary>
    private Vector2 _lastSizeDelta;

    public SceneObject? target { get; set; }

    /// <summary>A frame around the target: five units larger.</summary>
    public bool ShouldResize { get; set; }

    protected override void OnFrame()
    {
        if (!target.IsAlive()) return;
        Object.Position = target.Position;
        // A target of 100 by 40 makes this object 105 by 45 once; later frames stop here until the
        // target's size changes. The scale is therefore taken over only along with a new size.
        if (!ShouldResize || target.SizeDelta == _lastSizeDelta) return;
        _lastSizeDelta = target.SizeDelta;
        Object.SizeDelta = _lastSizeDelta + Frame;
        Object.LocalScale = target.LocalScale;
    }
}

public sealed class FollowRectTransformSize : Component
{
    public SceneObject? target { get; set; }

    /// <summary>
    /// Public, so that a caller can match the size at once instead of waiting for the next frame.
    /// It copies Size, where FollowSize copies SizeDelta.
    /// </summary>
    public void UpdateSize()
    {
        if (target.IsAlive()) Object.Size = target.Size;
    }

    protected override void OnFrame() => UpdateSize();
}

public sealed class FollowSize : Component
{
    public SceneObject? target { get; set; }

    protected override void OnFrame()
    {
        if (target.IsAlive()) Object.SizeDelta = target.SizeDelta;
    }
}

public sealed class FollowTargetXY : Component
{
    public SceneObject? target { get; set; }

    protected override void OnFrame()
    {
        // The object keeps its own Z, so following doesn't change its depth.
        if (target.IsAlive()) Object.Position = target.Position with { Z = Object.Position.Z };
    }
}

/// <summary>Stays right behind its target.</summary>
public sealed class FollowTargetZ : Component
{
    public SceneObject? target { get; set; }

    protected override void OnFrame()
    {
        // Only Z changes: a target at 3 puts this object at 4.
        if (target.IsAlive()) Object.Position = Object.Position with { Z = target.Position.Z + 1 };
    }
}

/// <summary>A widget over something in the world.</summary>
public sealed class FollowTargetUI : Component
{
    public SceneObject? target { get; set; }

    protected override void OnLateFrame()
    {
        if (!target.IsAlive() || Canvas.RootOf(Object) is not { } canvas || (canvas.Camera.OrNone() ?? Camera.Main) is not { } camera) return;
        // FromWorld gives a point on the canvas, but Position wants one in the world, so it is
        // converted back, with a Z of 0 in the canvas's own space.
        Object.Position = canvas.Object.ToWorldPoint(new Vector3(canvas.FromWorld(camera, target.Position), 0));
    }
}
