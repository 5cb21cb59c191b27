using System.Buffers.Binary;

namespace Quorvane.Window;

/// <summary>Uncompressed samples: whole numbers, or fractions of the loudest.</summary>
internal sealed class WavReader : SoundReader
{
    private const int IntegerSamples = 1, FloatSamples = 3, Extensible = 0xFFFE;

    private readonly ReadOnlyMemory<byte> data;
    private readonly int size;
    private readonly bool areFloats;
    private int next;

    public WavReader(byte[] file)
    {
        var format = Part(file, "fmt "u8).Span;
        Channels = BinaryPrimitives.ReadUInt16LittleEndian(format[2..]);
        Rate = BinaryPrimitives.ReadInt32LittleEndian(format[4..]);
        size = BinaryPrimitives.ReadUInt16LittleEndian(format[14..]) / 8;
        int kind = BinaryPrimitives.ReadUInt16LittleEndian(format);
        if (kind == Extensible) kind = BinaryPrimitives.ReadUInt16LittleEndian(format[24..]);
        areFloats = kind == FloatSamples;
        if (!(kind == IntegerSamples && size is >= 1 and <= 4 || areFloats && size == sizeof(float)))
            throw new InvalidDataException($"Samples of kind {kind} with {size} bytes.");
        data = Part(file, "data"u8);
        Count = data.Length / size / Channels;
    }

    public override int Channels { get; }
    public override int Rate { get; }
    public override long Count { get; }

    public override int Read(Span<short> samples, CancellationToken limit)
    {
        var count = (int)Math.Min(samples.Length, Count * Channels - next);
        for (var i = 0; i < count; i++) samples[i] = Sample(data.Span.Slice(next++ * size, size));
        return count;
    }

    private short Sample(ReadOnlySpan<byte> bytes)
    {
        if (areFloats) return Round(BinaryPrimitives.ReadSingleLittleEndian(bytes));
        // Single bytes have their middle at 128. In longer samples the last two bytes are the most significant.
        return size == 1 ? (short)((bytes[0] - 128) << 8) : BinaryPrimitives.ReadInt16LittleEndian(bytes[^2..]);
    }

    /// <summary>The part with this name, or as much of it as the file has.</summary>
    private static ReadOnlyMemory<byte> Part(ReadOnlyMemory<byte> file, ReadOnlySpan<byte> name)
    {
        // "RIFF", a length and "WAVE"; then each part has its name and length, and begins at an even place.
        for (var at = 12L; ;)
        {
            var head = file.Span.Slice(checked((int)at), 8);
            var length = BinaryPrimitives.ReadUInt32LittleEndian(head[4..]);
            at += head.Length;
            if (head.StartsWith(name)) return file.Slice((int)at, (int)Math.Min(length, file.Length - at));
            at += length + length % 2;
        }
    }
}
