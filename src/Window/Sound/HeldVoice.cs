/*
 * Plays a loaded sound through a Raylib alias, which borrows its samples but has its own volume,
 * pan and position, so DeviceSound stops its voices before it unloads the sound.
 */
using Quorvane.Engine;
using Raylib_cs;

namespace Quorvane.Window;

/// <summary>Plays a sound that is held whole; many share the same samples.</summary>
internal sealed class HeldVoice : IDeviceVoice
{
    private readonly Sound alias;
    private bool isOver;
    private bool isPaused;

    public HeldVoice(Sound held)
    {
        alias = Raylib.LoadSoundAlias(held);
        Raylib.PlaySound(alias);
    }

    /// <summary>
    /// Raylib reports a paused sound as not playing; without isPaused, DeviceSound.Play would stop
    /// it as ended.
    /// </summary>
    public bool IsPlaying => !isOver && (isPaused || Raylib.IsSoundPlaying(alias));

    public void Set(float volume, float pan)
    {
        if (isOver) return;
        Raylib.SetSoundVolume(alias, volume);
        Raylib.SetSoundPan(alias, DeviceSound.PanOf(pan));
    }

    public void Pause(bool paused)
    {
        if (isOver) return;
        isPaused = paused;
        if (paused) Raylib.PauseSound(alias);
        else Raylib.ResumeSound(alias);
    }

    public void Stop()
    {
        if (isOver) return;
        isOver = true;
        Raylib.StopSound(alias);
        Raylib.UnloadSoundAlias(alias);
    }
}
