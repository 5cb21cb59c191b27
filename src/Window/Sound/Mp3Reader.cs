using NLayer;

namespace Quorvane.Window;

/// <summary>MP3, frame by frame: the package's own reader may look for the next one for ever.</summary>
internal sealed class Mp3Reader : SoundReader
{
    private readonly byte[] file;
    private readonly Mp3Frame? first;
    private readonly MpegFrameDecoder decoder = new();
    private readonly float[] part;
    private Mp3Frame? next;
    private int partStart, partEnd;

    public Mp3Reader(byte[] file)
    {
        this.file = file;
        next = first = Find(AfterTag(file)) ?? throw new InvalidDataException("There is no sound in it.");
        part = new float[first.SampleCount * first.Channels];
        for (var frame = first; frame != null; frame = Find(frame.End)) Count += frame.SampleCount;
    }

    public override int Channels => first!.Channels;
    public override int Rate => first!.SampleRate;
    public override long Count { get; }

    public override int Read(Span<short> samples, CancellationToken limit)
    {
        for (var count = 0; count < samples.Length; count++)
        {
            while (partStart == partEnd)
            {
                if (next == null) return count;
                limit.ThrowIfCancellationRequested();
                (partStart, partEnd) = (0, decoder.DecodeFrame(next, part, 0));
                next = Find(next.End);
            }
            samples[count] = Round(part[partStart++]);
        }
        return samples.Length;
    }

    /// <summary>A title, and often a picture, before the sound; the length has seven bits in each byte.</summary>
    private static int AfterTag(byte[] file) =>
        file is [(byte)'I', (byte)'D', (byte)'3', _, _, _, var a, var b, var c, var d, ..]
            ? 10 + (a << 21 | b << 14 | c << 7 | d) : 0;

    /// <summary>
    /// The first frame at or after a place. Many bytes look like one, but aren't followed by another.
    /// </summary>
    private Mp3Frame? Find(int from)
    {
        for (var at = from; at < file.Length; at++)
        {
            if (FrameAt(at) is { } frame && (frame.End == file.Length || FrameAt(frame.End) != null)) return frame;
        }
        return null;
    }

    private Mp3Frame? FrameAt(int at) => Mp3Frame.At(file, at) is { } frame
        && (first == null || (frame.SampleRate, frame.Channels) == (first.SampleRate, first.Channels)) ? frame : null;
}
