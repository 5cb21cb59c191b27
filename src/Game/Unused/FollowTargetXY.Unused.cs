/*
 * Takes X and Y from a live target in each frame but keeps its own Z, so its depth stays.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

public sealed class FollowTargetXY : Component
{
    public SceneObject? target;

    protected override void OnFrame()
    {
        if (target.IsAlive()) Object.Position = target.Position with { Z = Object.Position.Z };
    }
}
