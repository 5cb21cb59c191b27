/*
 * Feeds handmade JPEG, PNG and GIF bytes to PictureHeader.KindOf, which answers with a file
 * extension, or with null for a picture to be refused. Size and Pass supply pieces of a JPEG, and
 * Png builds a whole file whose size, extra part and packing can be made to disagree with its
 * content. The accepted cases stand beside refused ones that resemble them, which shows where the
 * limits lie.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using Quorvane.Window;

namespace Quorvane.Tests;

/// <summary>Which pictures from others the window library gets to see.</summary>
public sealed class PictureHeaderTests
{
    /// <summary>
    /// The comment's length of 12 covers its own two bytes and the ten of the small Size, so a
    /// reader that skips it properly meets 60000 by 60000. In the comment without an end the length
    /// is 0, less than the length field itself. The tower has just a million pixels and is refused
    /// all the same, whereas 4096 by 16 passes as a JPEG.
    /// </summary>
    [Fact]
    public void Only_ordinary_pictures_reach_the_window_library()
    {
        (string What, byte[] File, string? Kind)[] files =
        [
            ("a JPEG", File.ReadAllBytes(WindowFixture.File("red.jpg")), ".jpg"),
            ("a JPEG with a repeated mark", [0xFF, 0xD8, .. Size(4096, 16, marks: 3)], ".jpg"),
            ("a large JPEG", [0xFF, 0xD8, .. Size(4097, 16)], null),
            ("a large JPEG that hides its size", [0xFF, 0xD8, .. Size(60000, 60000, marks: 3), .. Size(16, 16)], null),
            ("a large JPEG with a small one in its comment",
                [0xFF, 0xD8, 0xFF, 0xFE, 0, 12, .. Size(16, 16), .. Size(60000, 60000)], null),
            ("a JPEG of a thousand passes", [0xFF, 0xD8, .. Size(16, 16), .. new byte[2000].Select(Pass)], null),
            ("a JPEG without an end", [0xFF, 0xD8, 0xFF, 0xFE, 0, 0], null),
            ("a PNG", Png(2, 2, pixels: 18), ".png"),
            ("a PNG of a gigapixel", Png(40_000, 25_000, pixels: 18), null),
            ("a PNG as tall as a tower", Png(1, 1_000_000, pixels: 18), null),
            ("a PNG with more than its pixels", Png(1, 1, pixels: 1000), null),
            ("a PNG whose pixels are stored differently", Png(2, 2, pixels: 18, "CgBI"), null),
            ("a PNG without an end", Png(2, 2, pixels: 18)[..^12], null),
            ("a PNG with a part that points back", Png(2, 2, pixels: 18, "tEXt", length: -12), null),
            ("a PNG packed with somebody's own dictionary", Png(2, 2, pixels: 18, mark: 0x20), null),
            ("a GIF that gives its size as a JPEG does", [.. "GIF89a"u8, .. Size(16, 16)], null),
            ("nothing", [], null),
        ];
        // Comparing pairs puts the description into the message when a case fails.
        foreach (var (what, file, kind) in files) Assert.Equal((what, kind), (what, PictureHeader.KindOf(file)));
    }

    /// <summary>The part of a JPEG that gives the size.</summary>
    private static byte[] Size(int width, int height, int marks = 1) =>
    [
        .. Enumerable.Repeat((byte)0xFF, marks), 0xC0, 0, 8, 8, (byte)(height >> 8), (byte)height, (byte)(width >> 8),
        (byte)width, 0
    ];

    /// <summary>The mark of a pass has two bytes, which take turns here.</summary>
    private static byte Pass(byte empty, int at) => at % 2 == 0 ? (byte)0xFF : (byte)0xDA;

    /// <param name="pixels">The bytes of the unpacked picture.</param>
    /// <param name="mark">The second byte of the packed data, which says how it is packed.</param>
    private static byte[] Png(int width, int height, int pixels, string more = "tEXt", int length = 0,
        byte? mark = null)
    {
        // Only width and height are filled in, high byte first as PNG wants them.
        var head = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(head, width);
        BinaryPrimitives.WriteInt32BigEndian(head.AsSpan(4), height);
        using var packed = new MemoryStream();
        // Closing the stream writes the end of the packed data, so this has to happen before
        // ToArray.
        using (var stream = new ZLibStream(packed, CompressionMode.Compress)) stream.Write(new byte[pixels]);
        var data = packed.ToArray();
        // In the second byte of zlib data, 0x20 is the bit that announces a preset dictionary.
        // After the usual first byte 0x78 it makes 0x7820 = 30752 = 31 * 992, so the header's own
        // check by 31 still holds and the dictionary is the reason left to refuse it. With no mark
        // given, the real byte stays.
        data[1] = mark ?? data[1];
        return
        [
            0x89, .. "PNG\r\n"u8, 0x1A, (byte)'\n', .. Part("IHDR", head, head.Length), .. Part(more, [], length),
            .. Part("IDAT", data, data.Length), .. Part("IEND", [], 0)
        ];

        // Length, name, data and four zero bytes in place of a checksum: 12 bytes when there is no
        // data. That is why a told length of -12 cancels the step to the next part, and a reader
        // that believed it would never get on.
        static byte[] Part(string name, byte[] data, int length)
        {
            var size = new byte[4];
            BinaryPrimitives.WriteInt32BigEndian(size, length);
            return [.. size, .. System.Text.Encoding.ASCII.GetBytes(name), .. data, 0, 0, 0, 0];
        }
    }
}
