/*
 * Copies the target's Size in each frame, or at once through UpdateSize; without a live target the
 * size stays as it was.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

public sealed class FollowRectTransformSize : Component
{
    public SceneObject? target;

    public void UpdateSize()
    {
        if (target.IsAlive()) Object.Size = target.Size;
    }

    protected override void OnFrame() => UpdateSize();
}
