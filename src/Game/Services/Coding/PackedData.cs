using System.Buffers.Binary;
using System.Text;

namespace Quorvane.Game;

/// <summary>
/// The container of packed battle data: a byte of flags, how much the block grows, and the block; or the data as it is.
/// </summary>
public static class PackedData
{
    /// <summary>The container's name in the header of a request.</summary>
    public const string Name = "lz4";

    /// <summary>No battle is larger; a stranger's few bytes can't fill the memory.</summary>
    public const int MaxSize = 64 * 1024 * 1024;

    /// <summary>The byte of flags holds the version in its lowest bits, and the number's size in the highest.</summary>
    private const int VersionBits = 7, SizeShift = 6;

    public static byte[] Pack(byte[] data)
    {
        if (data.Length == 0) return [];
        var block = Lz4Block.Compress(data);
        if (block.Length == 0 || block.Length >= data.Length) return [0, .. data];
        var more = data.Length - block.Length;
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32LittleEndian(number, more);
        var size = more switch { <= byte.MaxValue => 1, <= ushort.MaxValue => 2, _ => 3 };
        return [(byte)(size << SizeShift), .. number[..Width(size)], .. block];
    }

    public static byte[] Unpack(ReadOnlySpan<byte> packed, int maxLength = MaxSize)
    {
        if (packed.Length == 0) return [];
        if ((packed[0] & VersionBits) != 0) throw new InvalidDataException("The packed data has an unknown version.");
        var width = Width(packed[0] >> SizeShift);
        if (width == 0) return packed[1..].ToArray();
        if (packed.Length <= width) throw new InvalidDataException("The packed data is damaged.");
        Span<byte> number = stackalloc byte[4];
        packed.Slice(1, width).CopyTo(number);
        var length = BinaryPrimitives.ReadInt32LittleEndian(number) + (long)packed.Length - 1 - width;
        return length >= 0 && length <= maxLength
            ? Lz4Block.Decompress(packed[(1 + width)..], (int)length)
            : throw new InvalidDataException("The packed data is damaged.");
    }

    public static string UnpackText(string base64) => Encoding.UTF8.GetString(Unpack(Convert.FromBase64String(base64)));

    private static int Width(int size) => size switch { 0 => 0, 1 => 1, 2 => 2, _ => 4 };
}
