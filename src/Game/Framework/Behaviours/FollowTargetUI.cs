/*
 * Keeps a widget over a target in the world by turning the target's position, seen through a
 * camera, into a place on the canvas each late frame.
 */
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A widget over something in the world.</summary>
public sealed class FollowTargetUI : Component
{
    public SceneObject? target;

    protected override void OnLateFrame()
    {
        // The canvas's own camera goes before the main one. Without a live target, a canvas or a
        // camera the widget stays where it is.
        if (!target.IsAlive() || Canvas.RootOf(Object) is not { } canvas
                || (canvas.Camera.OrNull() ?? Camera.Main) is not { } camera)
            return;
        Object.Position = canvas.Object.ToWorldPoint(new Vector3(canvas.FromWorld(camera, target.Position), 0));
    }
}
