/*
 * Sets Z to the target's plus 1 in each frame, as from 4 to 5, and leaves X and Y alone.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Stays right behind its target.</summary>
public sealed class FollowTargetZ : Component
{
    public SceneObject? target;

    protected override void OnFrame()
    {
        if (target.IsAlive()) Object.Position = Object.Position with { Z = target.Position.Z + 1 };
    }
}
