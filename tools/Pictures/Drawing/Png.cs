using System.Buffers.Binary;
using System.IO.Compression;

namespace Quorvane.Pictures;

/// <summary>Writes a picture with a colour table, or in full colour when it has more than 256.</summary>
public static class Png
{
    private static readonly uint[] CrcTable = [.. Enumerable.Range(0, 256).Select(i =>
    {
        uint sum = (uint)i;
        for (int bit = 0; bit < 8; bit++)
            sum = (sum & 1) == 0 ? sum >> 1 : 0xedb88320 ^ sum >> 1;
        return sum;
    })];

    public static byte[] Write(Canvas canvas, bool hasTable = true)
    {
        var table = new Dictionary<Ink, int>();
        for (int y = 0; y < canvas.Height; y++)
            for (int x = 0; x < canvas.Width; x++)
                table.TryAdd(canvas[x, y], table.Count);
        bool indexed = hasTable && table.Count <= 256;

        var data = new MemoryStream();
        data.Write([0x89, (byte)'P', (byte)'N', (byte)'G', 0x0d, 0x0a, 0x1a, 0x0a]);
        var head = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(head, canvas.Width);
        BinaryPrimitives.WriteInt32BigEndian(head.AsSpan(4), canvas.Height);
        head[8] = 8;
        head[9] = (byte)(indexed ? 3 : 6);
        Chunk(data, "IHDR"u8, head);
        if (indexed)
        {
            Chunk(data, "PLTE"u8, [.. table.Keys.SelectMany(ink => new[] { ink.R, ink.G, ink.B })]);
            Chunk(data, "tRNS"u8, [.. table.Keys.Select(ink => ink.A)]);
        }
        var packed = new MemoryStream();
        using (var pack = new ZLibStream(packed, CompressionLevel.SmallestSize))
            for (int y = 0; y < canvas.Height; y++)
            {
                pack.WriteByte(0);
                for (int x = 0; x < canvas.Width; x++)
                {
                    var ink = canvas[x, y];
                    if (indexed) pack.WriteByte((byte)table[ink]);
                    else pack.Write([ink.R, ink.G, ink.B, ink.A]);
                }
            }
        Chunk(data, "IDAT"u8, packed.ToArray());
        Chunk(data, "IEND"u8, []);
        return data.ToArray();
    }

    private static void Chunk(Stream to, ReadOnlySpan<byte> kind, byte[] content)
    {
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, content.Length);
        to.Write(number);
        to.Write(kind);
        to.Write(content);
        uint sum = uint.MaxValue;
        foreach (byte b in kind) sum = CrcTable[(byte)(sum ^ b)] ^ sum >> 8;
        foreach (byte b in content) sum = CrcTable[(byte)(sum ^ b)] ^ sum >> 8;
        BinaryPrimitives.WriteUInt32BigEndian(number, ~sum);
        to.Write(number);
    }
}
