using Quorvane.Engine;
using Raylib_cs;

namespace Quorvane.Window;

/// <summary>A loaded sound; a long one has only its file.</summary>
internal sealed class DeviceSound(RaylibSound device, SoundFile file, double length, Sound held) : IDeviceSound
{
    private readonly List<IDeviceVoice> voices = [];
    private bool isGone;

    public double Length => length;

    /// <summary>The library's pan, which goes from 1 on the left to 0.</summary>
    internal static float PanOf(float pan) => 0.5f - pan / 2;

    public IDeviceVoice Play(bool loops)
    {
        // The device keeps a voice that has come to its end until it is stopped.
        foreach (var ended in voices.FindAll(static v => !v.IsPlaying))
        {
            ended.Stop();
            voices.Remove(ended);
        }
        IDeviceVoice voice;
        if (!loops && Raylib.IsSoundValid(held)) voice = new HeldVoice(held);
        else
        {
            var stream = new StreamVoice(file, loops);
            device.KeepFed(stream);
            voice = stream;
        }
        voices.Add(voice);
        return voice;
    }

    public void Dispose()
    {
        if (isGone) return;
        isGone = true;
        // Voices read the samples that are freed here.
        foreach (var voice in voices) voice.Stop();
        if (Raylib.IsSoundValid(held)) Raylib.UnloadSound(held);
        device.Forget(this);
    }
}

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

/// <summary>Plays a sound from its file, piece by piece.</summary>
internal sealed class StreamVoice : IDeviceVoice
{
    private readonly SoundFile.Opened file;
    private bool isOver;
    private bool isPaused;

    public StreamVoice(SoundFile source, bool loops)
    {
        file = new SoundFile.Opened(source);
        file.Music.Looping = loops;
        Raylib.PlayMusicStream(file.Music);
        Feed();
    }

    public bool IsPlaying => !isOver && (isPaused || Raylib.IsMusicStreamPlaying(file.Music));

    public void Feed() => Raylib.UpdateMusicStream(file.Music);

    public void Set(float volume, float pan)
    {
        if (isOver) return;
        Raylib.SetMusicVolume(file.Music, volume);
        Raylib.SetMusicPan(file.Music, DeviceSound.PanOf(pan));
    }

    public void Pause(bool paused)
    {
        if (isOver) return;
        isPaused = paused;
        if (paused) Raylib.PauseMusicStream(file.Music);
        else Raylib.ResumeMusicStream(file.Music);
    }

    public void Stop()
    {
        if (isOver) return;
        isOver = true;
        file.Dispose();
    }
}
