using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Quorvane.Engine;
using Raylib_cs;

namespace Quorvane.Window;

/// <summary>The real loudspeakers. Short sounds are held whole, long and endless ones are read as they play.</summary>
public sealed unsafe class RaylibSound : ISoundDevice
{
    /// <summary>Seconds of the longest sound that is held whole.</summary>
    private const double LongestHeld = 10;
    private static readonly TimeSpan LongestFarewell = TimeSpan.FromSeconds(1);

    /// <summary>
    /// Samples of a song that are kept ready, of 44,100 in a second. They are held twice: a slow frame must not make
    /// the music stutter.
    /// </summary>
    private const int StreamBuffer = 32768;

    private readonly HashSet<DeviceSound> sounds = [];
    private readonly List<StreamVoice> streams = [];

    private RaylibSound() { }

    public bool IsMuted
    {
        get => Raylib.GetMasterVolume() <= 0;
        set => Raylib.SetMasterVolume(value ? 0 : 1);
    }

    /// <summary>The silent twin where there is no sound card, which is told once.</summary>
    public static ISoundDevice Open()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.None);
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libasound.so.2", out var alsa))
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<sbyte*, int, sbyte*, int, sbyte*, void>, int>)
                NativeLibrary.GetExport(alsa, "snd_lib_error_set_handler"))(&Hush);
        Raylib.InitAudioDevice();
        if (Raylib.IsAudioDeviceReady())
        {
            Raylib.SetAudioStreamBufferSizeDefault(StreamBuffer);
            return new RaylibSound();
        }
        Log.Warning("There is no sound device: the game plays silently.");
        return new SilentSound();
    }

    public IDeviceSound? Load(byte[] file, string name)
    {
        var source = new SoundFile(file);
        var length = source.Length;
        if (length <= 0) return null;
        if (length > LongestHeld) return Keep(new DeviceSound(this, source, length, held: default));

        var wave = Raylib.LoadWaveFromMemory(source.Kind, file);
        if (!Raylib.IsWaveValid(wave)) return null;
        var held = Raylib.LoadSoundFromWave(wave);
        Raylib.UnloadWave(wave);
        return Keep(new DeviceSound(this, source, length, held));
    }

    public void Update()
    {
        for (var i = streams.Count - 1; i >= 0; i--)
        {
            if (streams[i].IsPlaying)
            {
                streams[i].Feed();
                continue;
            }
            // One that has come to its end still holds its file.
            streams[i].Stop();
            streams.RemoveAt(i);
        }
    }

    /// <summary>The device of a sound server that has gone away never ends, so the game waits only a moment.</summary>
    public void Dispose() => Task.Run(() =>
    {
        foreach (var sound in sounds.ToArray()) sound.Dispose();
        Raylib.CloseAudioDevice();
    }).Wait(LongestFarewell);

    internal void KeepFed(StreamVoice stream) => streams.Add(stream);
    internal void Forget(DeviceSound sound) => sounds.Remove(sound);

    private DeviceSound Keep(DeviceSound sound)
    {
        sounds.Add(sound);
        return sound;
    }

    /// <summary>The system's own library would write a screenful about a missing card.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Hush(sbyte* file, int line, sbyte* function, int error, sbyte* text) { }
}
