using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>For a sound that is heard once: its memory is freed as soon as it is over. Not used by the game.</summary>
public sealed class SoundChecker : Component
{
    protected override void OnFrame()
    {
        if (Get<SoundSource>() is not { IsPlaying: false, Clip: { } heard } source) return;
        source.Clip = null;
        heard.Unload();
    }
}
