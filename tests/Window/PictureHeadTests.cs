/*
 * Feeds handmade JPEG and PNG files to PictureHead.KindOf, which answers with a file extension, or
 * with null for a picture to be refused. Size and Scans build pieces of a JPEG and Png builds a
 * whole file, with just enough structure to be walked through. Many cases differ from an accepted
 * one in a single respect, so a wrong answer points to one rule.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using Quorvane.Window;

namespace Quorvane.Tests;

/// <summary>Which pictures from others the window library gets to see.</summary>
public sealed class PictureHeadTests
{
    /// <summary>
    /// A side of 4096 passes and 4097 doesn't. Eighteen scans of a small picture pass, but 2000
    /// over 4096 by 4096 pixels would mean painting some 33 billion. Cutting 12 bytes off a PNG
    /// removes exactly its IEND part.
    /// </summary>
    [Fact]
    public void Only_usual_pictures_reach_the_window_library()
    {
        (string What, byte[] File, string? Kind)[] files =
        [
            ("a JPEG", File.ReadAllBytes(WindowFixture.File("red.jpg")), ".jpg"),
            ("a JPEG with a repeated mark", [0xFF, 0xD8, .. Size(4096, 16, marks: 3)], ".jpg"),
            ("a large JPEG", [0xFF, 0xD8, .. Size(4097, 16)], null),
            ("a large JPEG that hides its size", [0xFF, 0xD8, .. Size(60000, 60000, marks: 3), .. Size(16, 16)], null),
            ("a JPEG in parts", [0xFF, 0xD8, .. Size(16, 16), .. Scans(18)], ".jpg"),
            ("a JPEG that is painted over and over", [0xFF, 0xD8, .. Size(4096, 4096), .. Scans(2000)], null),
            ("a JPEG without an end", [0xFF, 0xD8, 0xFF, 0xFE, 0, 0], null),
            ("a PNG", Png(2, 2, pixels: 18), ".png"),
            ("a PNG of a gigapixel", Png(40_000, 25_000, pixels: 18), null),
            ("a PNG with more than its pixels", Png(1, 1, pixels: 1000), null),
            ("a PNG whose pixels lie otherwise", Png(2, 2, pixels: 18, "CgBI"), null),
            ("a PNG without an end", Png(2, 2, pixels: 18)[..^12], null),
            ("a PNG with a part that leads back", Png(2, 2, pixels: 18, "tEXt", length: -12), null),
            ("a GIF", [.. "GIF89a"u8, 1, 0, 1, 0, 0, 0, 0], null),
            ("nothing", [], null),
        ];
        // The description is part of both tuples, so that a failure names the case.
        foreach (var (what, file, kind) in files) Assert.Equal((what, kind), (what, PictureHead.KindOf(file)));
    }

    /// <summary>The part of a JPEG that tells the size.</summary>
    private static byte[] Size(int width, int height, int marks = 1) =>
    [
        .. Enumerable.Repeat((byte)0xFF, marks), 0xC0, 0, 8, 8, (byte)(height >> 8), (byte)height, (byte)(width >> 8),
        (byte)width, 0
    ];

    /// <summary>
    /// One scan has 11 bytes: the mark, a header whose length of 8 includes its own two bytes, and
    /// a single byte of data.
    /// </summary>
    private static IEnumerable<byte> Scans(int count) =>
        Enumerable.Repeat<byte[]>([0xFF, 0xDA, 0, 8, 1, 1, 0, 0, 63, 0, 0], count).SelectMany(static scan => scan);

    /// <param name="pixels">The bytes of the unpacked picture.</param>
    private static byte[] Png(int width, int height, int pixels, string more = "tEXt", int length = 0)
    {
        // Width and height fill the first eight bytes; the other five stay zero.
        var head = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(head, width);
        BinaryPrimitives.WriteInt32BigEndian(head.AsSpan(4), height);
        using var packed = new MemoryStream();
        // The stream must be closed before the bytes are taken, since it writes the last of them
        // on closing. For 2 by 2 pixels, 18 bytes are two rows of one filter byte and two pixels
        // of four bytes.
        using (var stream = new ZLibStream(packed, CompressionMode.Compress)) stream.Write(new byte[pixels]);
        return
        [
            0x89, .. "PNG\r\n"u8, 0x1A, (byte)'\n', .. Part("IHDR", head, head.Length), .. Part(more, [], length),
            .. Part("IDAT", packed.ToArray(), packed.ToArray().Length), .. Part("IEND", [], 0)
        ];

        // The length is passed apart from the data so that it can lie. An empty part takes 12
        // bytes, so one that claims -12 leads a reader back to its own start, again and again. The
        // checksum is left at zero.
        static byte[] Part(string name, byte[] data, int length)
        {
            var told = new byte[4];
            BinaryPrimitives.WriteInt32BigEndian(told, length);
            return [.. told, .. System.Text.Encoding.ASCII.GetBytes(name), .. data, 0, 0, 0, 0];
        }
    }
}
