/*
 * Copies the target's SizeDelta, not its Size, in each frame while the target lives.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

public sealed class FollowSize : Component
{
    public SceneObject? target;

    protected override void OnFrame()
    {
        if (target.IsAlive()) Object.SizeDelta = target.SizeDelta;
    }
}
