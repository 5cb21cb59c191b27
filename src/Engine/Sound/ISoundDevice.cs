namespace Quorvane.Engine;

/// <summary>The wall between the engine and the loudspeakers.</summary>
public interface ISoundDevice : IDisposable
{
    /// <summary>Reads Ogg, WAV or MP3 in the background, whatever the name says; null for a broken file.</summary>
    Task<IDeviceSound?> Load(byte[] file, string name);

    /// <summary>Silences all sounds, which go on unheard.</summary>
    bool IsMuted { get; set; }

    /// <summary>Keeps long sounds fed; once a frame.</summary>
    void Update();
}

/// <summary>A sound that can be played many times at once. Disposing of it silences it.</summary>
public interface IDeviceSound : IDisposable
{
    double Length { get; }
    IDeviceVoice Play(bool loops);
}

/// <summary>One playing of a sound.</summary>
public interface IDeviceVoice
{
    bool IsPlaying { get; }

    /// <summary>The pan goes from -1, left, to 1.</summary>
    void Set(float volume, float pan);
    void Pause(bool paused);
    void Stop();
}

/// <summary>
/// Plays nothing, for as long as the sound would last: for tests, servers and machines without a sound card.
/// </summary>
public sealed class SilentSound : ISoundDevice
{
    /// <summary>The names of what was played.</summary>
    public readonly List<string> Played = [];

    /// <summary>Length of every sound, in seconds.</summary>
    public double Length { get; set; } = 1;
    public bool IsMuted { get; set; }

    public Task<IDeviceSound?> Load(byte[] file, string name) =>
        Task.FromResult<IDeviceSound?>(file.Length == 0 ? null : new Sound(this, name));

    public void Update() { }
    public void Dispose() { }

    private sealed class Sound(SilentSound device, string name) : IDeviceSound
    {
        private bool isGone;

        public double Length => device.Length;

        public IDeviceVoice Play(bool loops)
        {
            device.Played.Add(name);
            return new Voice(this, loops ? double.PositiveInfinity : Clock.Current.RealNow + Length);
        }

        public void Dispose() => isGone = true;

        private sealed class Voice(Sound sound, double end) : IDeviceVoice
        {
            private bool stopped;
            public bool IsPlaying => !stopped && !sound.isGone && Clock.Current.RealNow < end;
            public void Set(float volume, float pan) { }
            public void Pause(bool paused) { }
            public void Stop() => stopped = true;
        }
    }
}
