/*
 * Recognises a Layer III frame at a given byte and presents it to NLayer's decoder. At reads the
 * four header bytes as one big-endian number, from which the properties cut their fields on
 * demand, and Mp3Reader steps through the file from each frame's End. The frame's body is read bit
 * by bit: Reset must put nextBit behind the header before ReadBits moves it on.
 */
using System.Buffers.Binary;
using NLayer;

namespace Quorvane.Window;

/// <summary>A few hundredths of a second of an MP3 file.</summary>
internal sealed class Mp3Frame : IMpegFrame
{
    private const int HeaderSize = 4, ChecksumSize = 2, LayerThree = 1;

    private static readonly int[] Rates = [44100, 48000, 32000];

    /// <summary>Thousands of bits in a second, in the first version and in the later ones.</summary>
    private static readonly int[] HighRates = [0, 32, 40, 48, 56, 64, 80, 96, 112, 128, 160, 192, 224, 256, 320],
        LowRates = [0, 8, 16, 24, 32, 40, 48, 56, 64, 80, 96, 112, 128, 144, 160];

    private readonly byte[] file;
    private readonly int start;
    private readonly int head;
    private long nextBit;

    private Mp3Frame(byte[] file, int start)
    {
        this.file = file;
        this.start = start;
        head = BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(start));
    }

    public MpegVersion Version => Bits(19, 2) switch
    {
        0 => MpegVersion.Version25,
        2 => MpegVersion.Version2,
        3 => MpegVersion.Version1,
        _ => MpegVersion.Unknown,
    };

    public MpegLayer Layer => MpegLayer.LayerIII;
    public bool HasCrc => Bits(16, 1) == 0;
    public int BitRateIndex => Bits(12, 4);
    public int BitRate => (Version == MpegVersion.Version1 ? HighRates : LowRates)[BitRateIndex] * 1000;
    public int SampleRateIndex => Bits(10, 2);

    public int SampleRate => Rates[SampleRateIndex] / (Version switch
    {
        MpegVersion.Version1 => 1,
        MpegVersion.Version2 => 2,
        _ => 4,
    });

    public MpegChannelMode ChannelMode => (MpegChannelMode)Bits(6, 2);
    public int ChannelModeExtension => Bits(4, 2);
    public bool IsCopyrighted => false;
    public bool IsCorrupted => false;

    /// <summary>Of each channel.</summary>
    public int SampleCount => Version == MpegVersion.Version1 ? 1152 : 576;
    /// <summary>
    /// 128,000 bits a second at 44,100 Hz in version 1: 1152 / 8 * 128000 / 44100 = 417 bytes, or
    /// 418 with the padding bit.
    /// </summary>
    public int FrameLength => SampleCount / 8 * BitRate / SampleRate + Bits(9, 1);
    public int Channels => ChannelMode == MpegChannelMode.Mono ? 1 : 2;
    public int End => start + FrameLength;

    /// <summary>The frame that begins at a place of the file, if one does.</summary>
    public static Mp3Frame? At(byte[] file, int start)
    {
        if (start > file.Length - HeaderSize) return null;
        var frame = new Mp3Frame(file, start);
        // These tests must come before End, which uses both indexes in the tables: 15 and 3 lie
        // outside them, and a bit rate of 0 would give a frame without length.
        var isFrame = frame.Bits(21, 11) == 0x7FF && frame.Version != MpegVersion.Unknown
            && frame.Bits(17, 2) == LayerThree && frame.BitRateIndex is > 0 and < 15 && frame.SampleRateIndex < 3;
        return isFrame && frame.End <= file.Length ? frame : null;
    }

    /// <summary>
    /// The long factor keeps bit positions from overflowing in files over 256 MB.
    /// </summary>
    public void Reset() => nextBit = (start + HeaderSize + (HasCrc ? ChecksumSize : 0)) * 8L;

    public int ReadBits(int bitCount)
    {
        var bits = 0;
        for (; bitCount > 0; bitCount--, nextBit++)
            bits = bits << 1 | file[nextBit / 8] >> (int)(7 - nextBit % 8) & 1;
        return bits;
    }

    /// <summary>
    /// The mask also drops the ones that shifting a negative head brings in. For 0xFFFB9000,
    /// Bits(12, 4) is 9, so BitRate is 128,000.
    /// </summary>
    private int Bits(int lowest, int count) => head >> lowest & (1 << count) - 1;
}
