/*
 * Plays sounds through the library's audio device, which Open starts. Load decodes a file into a
 * Sound, whose Play gives either a Voice, for a single run, or a Stream, for a loop. Streams are
 * also listed in the device, and Update must be called regularly to feed them and to drop the
 * stopped ones. Both kinds release their native data in Stop and ignore later calls.
 */
using Quorvane.Engine;
using Raylib_cs;

namespace Quorvane.Window;

/// <summary>The real loudspeakers. Short sounds are held whole and overlap; loops and music are streamed.</summary>
public sealed class RaylibSound : ISoundDevice, IDisposable
{
    private readonly List<Stream> streams = [];

    private RaylibSound() { }

    /// <summary>The silent twin where there is no sound card, which is told once.</summary>
    public static ISoundDevice Open()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.None);
        Raylib.InitAudioDevice();
        if (Raylib.IsAudioDeviceReady()) return new RaylibSound();
        Log.Warning("There is no sound device: the game plays silently.");
        return new SilentSound();
    }

    public IDeviceSound? Load(byte[] file, string kind)
    {
        // An empty file leaves an empty wave, which fails the check below just as an undecodable
        // one does, and the caller gets null.
        var wave = file.Length > 0 ? Raylib.LoadWaveFromMemory(kind, file) : default;
        if (!Raylib.IsWaveValid(wave)) return null;
        var sound = Raylib.LoadSoundFromWave(wave);
        // The length in seconds: 88,200 samples at a rate of 44,100 give 2. Max avoids a division
        // by zero.
        var length = (double)wave.SampleCount / Math.Max(1, wave.SampleRate);
        Raylib.UnloadWave(wave);
        // The file's bytes are kept as well, because each loop decodes them anew as its own
        // stream.
        return new Sound(this, sound, file, kind, length);
    }

    public void Update()
    {
        // Goes backwards, so that a removal doesn't shift entries that are still to come.
        for (var i = streams.Count - 1; i >= 0; i--)
        {
            if (streams[i].Stopped) streams.RemoveAt(i);
            else Raylib.UpdateMusicStream(streams[i].Music);
        }
    }

    public void Dispose() => Raylib.CloseAudioDevice();

    private sealed class Sound(RaylibSound device, Raylib_cs.Sound sound, byte[] file, string kind, double length) : IDeviceSound
    {
        public double Length => length;

        public IDeviceVoice Play(bool loops)
        {
            // An alias shares the samples but has its own playing state, volume and pan, which
            // lets runs of one sound overlap.
            if (!loops) return new Voice(Raylib.LoadSoundAlias(sound));
            var stream = new Stream(file, kind);
            device.streams.Add(stream);
            return stream;
        }

        /// <summary>
        /// Aliases read the samples that this frees, so voices must be stopped before it.
        /// </summary>
        public void Dispose() => Raylib.UnloadSound(sound);
    }

    private sealed class Voice : IDeviceVoice
    {
        private readonly Raylib_cs.Sound alias;
        /// <summary>
        /// Once true, the alias is unloaded and must not reach the library again.
        /// </summary>
        private bool freed;

        public Voice(Raylib_cs.Sound alias)
        {
            this.alias = alias;
            Raylib.PlaySound(alias);
        }

        public bool IsPlaying
        {
            // Reading this can change the voice: when the library no longer reports the alias as
            // playing, it is freed at once.
            get
            {
                if (freed) return false;
                if (Raylib.IsSoundPlaying(alias)) return true;
                Stop();
                return false;
            }
        }

        public void Set(float volume, float pan)
        {
            if (freed) return;
            Raylib.SetSoundVolume(alias, volume);
            // Maps -1, 0 and 1 to 1, 0.5 and 0, as the library's range runs the other way.
            Raylib.SetSoundPan(alias, 0.5f - pan / 2);
        }

        public void Pause(bool paused)
        {
            if (freed) return;
            if (paused) Raylib.PauseSound(alias);
            else Raylib.ResumeSound(alias);
        }

        public void Stop()
        {
            if (freed) return;
            freed = true;
            Raylib.StopSound(alias);
            Raylib.UnloadSoundAlias(alias);
        }
    }

    private sealed unsafe class Stream : IDeviceVoice
    {
        // The library reads the file's bytes for as long as it plays.
        private readonly System.Runtime.InteropServices.GCHandle pin;

        public Stream(byte[] file, string kind)
        {
            // Pinning keeps the collector from moving the array while native code holds its
            // address.
            pin = System.Runtime.InteropServices.GCHandle.Alloc(file, System.Runtime.InteropServices.GCHandleType.Pinned);
            // The library expects a name that ends in a zero byte.
            fixed (byte* name = System.Text.Encoding.ASCII.GetBytes(kind + '\0'))
                Music = Raylib.LoadMusicStreamFromMemory((sbyte*)name, (byte*)pin.AddrOfPinnedObject(), file.Length);
            Raylib.PlayMusicStream(Music);
        }

        public Music Music { get; }
        public bool Stopped { get; private set; }
        /// <summary>
        /// Stays true through a pause; only Stop ends a stream.
        /// </summary>
        public bool IsPlaying => !Stopped;

        public void Set(float volume, float pan)
        {
            if (Stopped) return;
            Raylib.SetMusicVolume(Music, volume);
            Raylib.SetMusicPan(Music, 0.5f - pan / 2);
        }

        public void Pause(bool paused)
        {
            if (Stopped) return;
            if (paused) Raylib.PauseMusicStream(Music);
            else Raylib.ResumeMusicStream(Music);
        }

        /// <summary>
        /// The music is unloaded before the pin is freed, since the library may read the bytes
        /// until then. The stream stays in the device's list until the next Update.
        /// </summary>
        public void Stop()
        {
            if (Stopped) return;
            Stopped = true;
            Raylib.UnloadMusicStream(Music);
            pin.Free();
        }
    }
}
