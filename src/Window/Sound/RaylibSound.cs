using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Quorvane.Engine;
using Raylib_cs;

namespace Quorvane.Window;

/// <summary>The real loudspeakers. Short sounds are decoded in full, long and endless ones as they play.</summary>
public sealed unsafe class RaylibSound : ISoundDevice
{
    private static readonly TimeSpan ShutdownTimeout = TimeSpan.FromSeconds(1);

    /// <summary>
    /// The most seconds of sound that the device holds, at 400 KB a second. The game's own sounds add up to 53, but a
    /// server could have thousands played, and fill the memory of the whole machine.
    /// </summary>
    private const double MaxHeld = 600;

    /// <summary>More than anybody could tell apart.</summary>
    private const int MaxStreams = 100;

    private readonly HashSet<DeviceSound> sounds = [];
    private readonly List<StreamVoice> streams = [];

    private RaylibSound() { }

    public bool IsMuted
    {
        get => Raylib.GetMasterVolume() <= 0;
        set => Raylib.SetMasterVolume(value ? 0 : 1);
    }

    /// <summary>A silent twin if there is no sound card, which is logged once.</summary>
    public static ISoundDevice Open()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.None);
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libasound.so.2", out var alsa))
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<sbyte*, int, sbyte*, int, sbyte*, void>, int>)
                NativeLibrary.GetExport(alsa, "snd_lib_error_set_handler"))(&Hush);
        Raylib.InitAudioDevice();
        if (Raylib.IsAudioDeviceReady())
        {
            Raylib.SetAudioStreamBufferSizeDefault(StreamVoice.PieceLength);
            return new RaylibSound();
        }
        Log.Warning("There is no sound device, so the game is silent.");
        return new SilentSound();
    }

    public Task<IDeviceSound?> Load(byte[] file, string name) => Task.Run(IDeviceSound? () =>
    {
        try
        {
            return new DeviceSound(this, file);
        }
        catch (Exception)
        {
            // Whatever a decoder stumbles over: the file is broken.
            return null;
        }
    });

    public void Update()
    {
        foreach (var stream in streams) stream.Feed();
        streams.RemoveAll(static stream => !stream.IsPlaying);
    }

    /// <summary>
    /// The device of a sound server that has gone away never closes, so the game waits only a moment.
    /// </summary>
    public void Dispose() => Task.Run(() =>
    {
        foreach (var sound in sounds.ToArray()) sound.Dispose();
        Raylib.CloseAudioDevice();
    }).Wait(ShutdownTimeout);

    internal void KeepFed(StreamVoice stream)
    {
        if (streams.Count == MaxStreams)
        {
            streams[0].Stop();
            streams.RemoveAt(0);
        }
        streams.Add(stream);
    }

    /// <summary>Whether the device has room for one more sound.</summary>
    internal bool HasRoom(double seconds) => sounds.Sum(static sound => sound.Held) + seconds <= MaxHeld;
    internal void Keep(DeviceSound sound) => sounds.Add(sound);
    internal void Forget(DeviceSound sound) => sounds.Remove(sound);

    /// <summary>The system's own library would write a screenful about a missing card.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Hush(sbyte* file, int line, sbyte* function, int error, sbyte* text) { }
}
