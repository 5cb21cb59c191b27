using System.Buffers.Binary;
using System.IO.Compression;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;

namespace Quorvane.Server;

/// <summary>
/// A long text as the world keeps it: a checksum of the rest, then the text, packed to a tenth or less. The checksum
/// shows damage without unpacking.
/// </summary>
internal static class Packed
{
    /// <summary>With it nearly every battle fits one of the database's pages.</summary>
    private const int Quality = 5;

    private const int Window = 22;

    public static byte[] Pack(string text)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        var packed = new byte[sizeof(uint) + BrotliEncoder.GetMaxCompressedLength(bytes.Length)];
        if (!BrotliEncoder.TryCompress(bytes, packed.AsSpan(sizeof(uint)), out var length, Quality, Window))
            throw new InvalidOperationException("A text can't be packed.");
        packed = packed[..(sizeof(uint) + length)];
        BinaryPrimitives.WriteUInt32LittleEndian(packed, Sum(packed.AsSpan(sizeof(uint))));
        return packed;
    }

    /// <summary>The original text. A damaged one may fail: ask <see cref="IsIntact"/> first.</summary>
    public static string Unpack(byte[] packed)
    {
        using var stream = new MemoryStream(packed, sizeof(uint), packed.Length - sizeof(uint));
        using var text = new StreamReader(new BrotliStream(stream, CompressionMode.Decompress), Encoding.UTF8);
        return text.ReadToEnd();
    }

    public static bool IsIntact(ReadOnlySpan<byte> packed) => packed.Length > sizeof(uint)
        && BinaryPrimitives.ReadUInt32LittleEndian(packed) == Sum(packed[sizeof(uint)..]);

    private static uint Sum(ReadOnlySpan<byte> bytes)
    {
        var sum = uint.MaxValue;
        var words = MemoryMarshal.Cast<byte, ulong>(bytes);
        foreach (var word in words) sum = BitOperations.Crc32C(sum, word);
        foreach (var rest in bytes[(words.Length * sizeof(ulong))..]) sum = BitOperations.Crc32C(sum, rest);
        return ~sum;
    }
}
