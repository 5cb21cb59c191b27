namespace Quorvane.Engine;

/// <summary>The wall between the engine and the loudspeakers.</summary>
public interface ISoundDevice
{
    /// <summary>Reads Ogg, WAV or MP3; none for a broken file.</summary>
    IDeviceSound? Load(byte[] file, string kind);

    /// <summary>Keeps long sounds fed; once a frame.</summary>
    void Update();
}

public interface IDeviceSound : IDisposable
{
    double Length { get; }
    IDeviceVoice Play(bool loops);
}

/// <summary>One playing of a sound.</summary>
public interface IDeviceVoice
{
    bool IsPlaying { get; }
    void Set(float volume, float pan);
    void Pause(bool paused);
    void Stop();
}

/// <summary>Plays nothing, for as long as the sound would last: for tests, servers and machines without a sound card.</summary>
public sealed class SilentSound : ISoundDevice
{
    public readonly List<string> Played = [];

    /// <summary>What every sound lasts.</summary>
    public double Length { get; set; } = 1;

    public IDeviceSound? Load(byte[] file, string kind) => file.Length == 0 ? null : new Sound(this, kind);
    public void Update() { }

    private sealed class Sound(SilentSound device, string kind) : IDeviceSound
    {
        public double Length => device.Length;
        public IDeviceVoice Play(bool loops)
        {
            device.Played.Add(kind);
            return new Voice(loops ? double.PositiveInfinity : Clock.Current.RealNow + Length);
        }
        public void Dispose() { }
    }

    private sealed class Voice(double end) : IDeviceVoice
    {
        private bool stopped;
        public bool IsPlaying => !stopped && Clock.Current.RealNow < end;
        public void Set(float volume, float pan) { }
        public void Pause(bool paused) { }
        public void Stop() => stopped = true;
    }
}
