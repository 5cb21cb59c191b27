/*
 * Stands in for the sound device and records instead of playing. Load turns a file into stereo
 * floats at the mix's rate, and each Play adds a Voice that notes its start, its end and every
 * change of level by the session's clock. Mix then goes through all voices and adds what falls
 * between two moments. Voices stay in the list after they end, so a stretch can be mixed long
 * after it was played.
 */
using Quorvane.Engine;
using Quorvane.Window;
using Raylib_cs;

namespace Quorvane.Bench;

/// <summary>
/// Loudspeakers that write down what is played, when, how loud
/// and on which side, and mix it afterwards as the real ones do.
/// </summary>
internal sealed unsafe class Ear : ISoundDevice
{
    private readonly List<Voice> voices = [];

    static Ear() => Raylib.SetTraceLogLevel(TraceLogLevel.None);

    public Task<IDeviceSound?> Load(byte[] file, string name)
    {
        var reader = SoundReader.Open(file);
        var whole = reader.ReadAll();
        // The buffer comes from Raylib's own allocator because WaveFormat replaces it and
        // UnloadWave frees it. SampleCount is per channel: 1,000 shorts in stereo are 500.
        var wave = new Wave
        {
            Data = Raylib.MemAlloc((uint)whole.Length * sizeof(short)), SampleSize = 16, SampleRate = (uint)reader.Rate,
            SampleCount = (uint)(whole.Length / reader.Channels), Channels = (uint)reader.Channels,
        };
        whole.CopyTo(new Span<short>(wave.Data, whole.Length));
        Raylib.WaveFormat(ref wave, Bench.Mix.Rate, 32, 2);
        // Two floats for each sample after the conversion to stereo. They are copied out before
        // the native buffer is freed.
        var samples = new Span<float>(wave.Data, (int)wave.SampleCount * 2).ToArray();
        Raylib.UnloadWave(wave);
        return Task.FromResult<IDeviceSound?>(new Sound(this, samples));
    }

    public bool IsMuted { get; set; }
    public void Update() { }
    public void Dispose() { }

    /// <summary>Mixes the sounds between two moments of the session's clock.</summary>
    public Mix Mix(double from, double to)
    {
        var mix = new Mix(to - from);
        foreach (var voice in voices) voice.PlayInto(mix, from, to);
        return mix;
    }

    private sealed record Sound(Ear Ear, float[] Samples) : IDeviceSound
    {
        /// <summary>
        /// Left and right alternate, so half of the floats make up the duration, in seconds.
        /// </summary>
        public double Length => Samples.Length / 2.0 / Bench.Mix.Rate;

        public IDeviceVoice Play(bool loops)
        {
            // A looping voice has no end of its own and lasts until Stop.
            var voice = new Voice(Samples, Clock.Current.RealNow,
                loops ? double.PositiveInfinity : Clock.Current.RealNow + Length);
            Ear.voices.Add(voice);
            return voice;
        }

        public void Dispose() { }
    }

    private sealed class Voice(float[] samples, double start, double end) : IDeviceVoice
    {
        /// <summary>
        /// Each level holds from its moment until the next one. A voice whose volume was never set
        /// adds nothing to a mix.
        /// </summary>
        private readonly List<(double Since, float Left, float Right)> levels = [];

        public bool IsPlaying => Clock.Current.RealNow < end;

        public void Set(float volume, float pan)
        {
            // A pan of 1 gives the left Share(0) = 0 and the right Share(1) = 0.5 × 1 × 2 = 1, so
            // everything is on the right.
            var (left, right) = (volume * Share(0.5f - pan / 2), volume * Share(0.5f + pan / 2));
            // Set may be called every frame; noting just the changes keeps the list short.
            if (levels.Count == 0 || levels[^1].Left != left || levels[^1].Right != right)
                levels.Add((Clock.Current.RealNow, left, right));

            // The device's own curve: a sound in the middle has 0.69 of its volume on each side.
            static float Share(float side) => 0.5f * side * (3 - side * side);
        }

        public void Pause(bool paused) => throw new NotSupportedException("Measured scenes never pause.");

        /// <summary>
        /// Taking the earlier moment keeps a sound that has already run out from being prolonged.
        /// </summary>
        public void Stop() => end = Math.Min(end, Clock.Current.RealNow);

        public void PlayInto(Mix mix, double from, double to)
        {
            for (var i = 0; i < levels.Count; i++)
            {
                var (since, left, right) = levels[i];
                // A level ends at the next level, the voice's end or the mix's end, whichever
                // comes first.
                var until = Math.Min(Math.Min(end, to), i + 1 < levels.Count ? levels[i + 1].Since : to);
                mix.Add(samples, Sample(start), Math.Max(0, Sample(since)), Sample(until), left, right);
            }

            // Position in the mix, where from is 0. It is negative for a voice that began earlier,
            // so the start is passed on as it is while the level's beginning is cut at 0.
            int Sample(double time) => (int)Math.Round((time - from) * Bench.Mix.Rate);
        }
    }
}
