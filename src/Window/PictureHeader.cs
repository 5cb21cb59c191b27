using System.Buffers.Binary;
using System.IO.Compression;

namespace Quorvane.Window;

/// <summary>
/// What a picture says about itself before it is decoded. Anybody's server may have sent it, and the window library
/// also reads formats that can overwrite its memory, and takes as much room as it is told to: only PNG and JPEG of a
/// usual size may reach it.
/// </summary>
internal static class PictureHeader
{
    private const int MaxSide = 4096;

    /// <summary>
    /// A JPEG may come in several passes, each finer than the last. Usual ones have ten, and a few bytes are enough for
    /// another one, which takes as long as a large one.
    /// </summary>
    private const int MaxPasses = 100;

    private static readonly byte[] Png = [0x89, .. "PNG\r\n"u8, 0x1A, (byte)'\n'], Jpeg = [0xFF, 0xD8],
        Pass = [0xFF, 0xDA];

    /// <summary>The extension by which the library knows the format; null for what mustn't reach it.</summary>
    public static string? KindOf(ReadOnlySpan<byte> file)
    {
        try
        {
            if (file.StartsWith(Png)) return IsUsualPng(file) ? ".png" : null;
            return file.StartsWith(Jpeg) && IsUsualJpeg(file) ? ".jpg" : null;
        }
        catch (Exception e) when (e is ArgumentOutOfRangeException or IndexOutOfRangeException or InvalidDataException
            or IOException)
        {
            return null;
        }
    }

    private static bool IsUsualPng(ReadOnlySpan<byte> file)
    {
        using var packed = new MemoryStream();
        var room = 0L;
        // Each part has a length, a name, its data and a checksum.
        for (var at = Png.Length; ;)
        {
            var name = file.Slice(at + 4, 4);
            var data = file.Slice(at + 8, BinaryPrimitives.ReadInt32BigEndian(file[at..]));
            var isFirst = at == Png.Length;
            // A "CgBI" makes the library read the pixels differently from how they are counted here.
            if (isFirst != name.SequenceEqual("IHDR"u8) || name.SequenceEqual("CgBI"u8)) return false;
            if (isFirst)
            {
                var (width, height) =
                    (BinaryPrimitives.ReadInt32BigEndian(data), BinaryPrimitives.ReadInt32BigEndian(data[4..]));
                if (!IsUsual(width, height)) return false;
                // A pixel has eight bytes at most, and each row begins with a mark.
                room = 8L * (width + 1) * (height + 2);
            }
            if (name.SequenceEqual("IDAT"u8)) packed.Write(data);
            if (name.SequenceEqual("IEND"u8)) break;
            at += 12 + data.Length;
        }
        // A few bytes can hold gigabytes, whatever the size.
        packed.Position = 0;
        using var pixels = new ZLibStream(packed, CompressionMode.Decompress);
        var part = new byte[65536];
        for (int count; (count = pixels.Read(part)) > 0;)
        {
            room -= count;
            if (room < 0) return false;
        }
        return true;
    }

    private static bool IsUsualJpeg(ReadOnlySpan<byte> file)
    {
        for (var at = Jpeg.Length; ;)
        {
            // A part begins with 0xFF, perhaps several times, a mark and its length.
            while (file[at] != 0xFF) at++;
            while (file[at] == 0xFF) at++;
            var length = BinaryPrimitives.ReadUInt16BigEndian(file[(at + 1)..]);
            if (file[at] is >= 0xC0 and <= 0xC2)
                return IsUsual(BinaryPrimitives.ReadUInt16BigEndian(file[(at + 6)..]),
                    BinaryPrimitives.ReadUInt16BigEndian(file[(at + 4)..])) && file.Count(Pass) <= MaxPasses;
            at += 1 + length;
        }
    }

    private static bool IsUsual(int width, int height) => width is > 0 and <= MaxSide && height is > 0 and <= MaxSide;
}
