using Quorvane.Engine;
using Raylib_cs;

namespace Quorvane.Window;

/// <summary>
/// A sound file. A short one is decoded in full, and goes to the device when it is first played, if there is room.
/// </summary>
internal sealed class DeviceSound : IDeviceSound
{
    /// <summary>Seconds of the longest sound that is decoded in full.</summary>
    private const double MaxHeldLength = 10;

    private readonly List<IDeviceVoice> voices = [];
    private readonly RaylibSound device;
    private readonly byte[] file;
    private readonly uint rate, channels;
    private short[]? samples;
    private Sound held;
    private bool isGone;

    public DeviceSound(RaylibSound device, byte[] file)
    {
        this.device = device;
        this.file = file;
        var reader = SoundReader.Open(file);
        (rate, channels, Length) = ((uint)reader.Rate, (uint)reader.Channels, reader.Length);
        if (Length > MaxHeldLength) return;
        using var limit = SoundReader.Limit();
        samples = reader.ReadAll(limit.Token);
    }

    public double Length { get; }

    /// <summary>The seconds that the device holds.</summary>
    public double Held => Raylib.IsSoundValid(held) ? Length : 0;

    /// <summary>The library's pan, which goes from 1 on the left to 0.</summary>
    internal static float PanOf(float pan) => 0.5f - pan / 2;

    public IDeviceVoice Play(bool loops)
    {
        device.Keep(this);
        // The device keeps a voice that has come to its end until it is stopped.
        foreach (var ended in voices.FindAll(static v => !v.IsPlaying))
        {
            ended.Stop();
            voices.Remove(ended);
        }
        if (samples != null && device.HasRoom(Length)) Load(samples);
        samples = null;
        IDeviceVoice voice;
        if (!loops && Raylib.IsSoundValid(held)) voice = new HeldVoice(held);
        else
        {
            var stream = new StreamVoice(file, rate, channels, loops);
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

    private unsafe void Load(short[] whole)
    {
        fixed (short* data = whole)
            held = Raylib.LoadSoundFromWave(new Wave
            {
                Data = data, SampleCount = (uint)whole.Length / channels, SampleSize = 16, SampleRate = rate,
                Channels = channels,
            });
    }
}

/// <summary>Plays a sound that the device holds; many voices share its samples.</summary>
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
