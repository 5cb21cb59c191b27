namespace Quorvane.Window;

/// <summary>
/// Reads the samples of a sound file, 16 bits each, from its beginning to its end. Anybody's server may have sent the
/// file, so all readers are managed code. Any exception means that it is broken.
/// </summary>
internal abstract class SoundReader
{
    private const int MinRate = 8000, MaxRate = 192_000;

    /// <summary>In seconds: one without any length would restart for ever if it loops.</summary>
    private const double MinLength = 0.001;

    /// <summary>A piece takes milliseconds, but a file can be made so that it takes hours.</summary>
    private static readonly TimeSpan ReadTimeout = TimeSpan.FromSeconds(1);

    public abstract int Channels { get; }

    /// <summary>Samples of each channel in a second.</summary>
    public abstract int Rate { get; }

    /// <summary>Samples of each channel, as the file says. There may be fewer.</summary>
    public abstract long Count { get; }

    public double Length => (double)Count / Rate;

    public static SoundReader Open(byte[] file)
    {
        // The first bytes show the format: names from a server needn't.
        SoundReader reader = file.AsSpan().StartsWith("OggS"u8) ? new OggReader(file)
            : file.AsSpan().StartsWith("RIFF"u8) ? new WavReader(file)
            : new Mp3Reader(file);
        var isPlayable = reader is { Channels: 1 or 2, Rate: >= MinRate and <= MaxRate, Length: >= MinLength };
        return isPlayable ? reader : throw new InvalidDataException("This sound can't be played.");
    }

    /// <summary>The time that is left for reading one piece.</summary>
    public static CancellationTokenSource Limit() => new(ReadTimeout);

    public short[] ReadAll(CancellationToken limit = default)
    {
        var samples = new short[Count * Channels];
        return samples[..Read(samples, limit)];
    }

    /// <returns>The number of samples of all channels together; fewer than asked for only at the end.</returns>
    public abstract int Read(Span<short> samples, CancellationToken limit);

    protected static short Round(float sample) =>
        (short)Math.Clamp(MathF.Round(sample * 32768), short.MinValue, short.MaxValue);
}
