using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A spinner with the world's own animation. If the world has none, it keeps its own pictures.</summary>
public sealed class WorldSpinner : Component
{
    private const string Turning = "LoadingAnimation";

    protected override void OnStart()
    {
        // A key that the world doesn't have gets another animation.
        if (AnimationManager.Instance.GetAnimationByKey(Turning) is { Key: Turning } own)
            AnimationManager.AddAnimationToObject(Object, own, nativeSize: true).Loops = true;
    }
}
