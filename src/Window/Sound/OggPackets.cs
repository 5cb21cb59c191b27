using System.Buffers.Binary;
using NVorbis;
using NVorbis.Contracts;
using IPacketProvider = NVorbis.Contracts.IPacketProvider;

namespace Quorvane.Window;

/// <summary>
/// Takes an Ogg file apart for the decoder, whose own reader believes what a file says: it makes room for as many
/// comments as the file claims, and may look for the end for ever.
/// </summary>
internal sealed class OggPackets(byte[] file) : IPacketProvider
{
    // A page has a mark, the place in the sound where it ends, the number of its segments and then the length of each.
    private const int PositionAt = 6, SegmentsAt = 26, LengthsAt = 27;

    /// <summary>A segment of this length goes on in the next one.</summary>
    private const int Full = 255;

    /// <summary>A file begins with three headers: format, comments and tables. All other packets are sound.</summary>
    private const int Comments = 1, HeaderCount = 3;

    private static readonly byte[] NoComments = [3, .. "vorbis"u8, .. new byte[8], 1];

    private int segment, pageData, data, number;
    private IPacket? peeked;

    /// <summary>Stops reading when it takes too long.</summary>
    public CancellationToken Limit { get; set; }

    public bool CanSeek => false;
    public int StreamSerial => 0;

    public IPacket? PeekNextPacket() => peeked ??= Next();

    public IPacket? GetNextPacket()
    {
        var next = PeekNextPacket();
        peeked = null;
        return next;
    }

    public long SeekTo(long granulePos, int preRoll, GetPacketGranuleCount getPacketGranuleCount) =>
        throw new NotSupportedException();

    /// <summary>Samples of each channel, according to the last page.</summary>
    public long GetGranuleCount()
    {
        var count = 0L;
        for (var page = Find(0); page >= 0; page = Find(page + LengthsAt))
        {
            var position = BinaryPrimitives.ReadInt64LittleEndian(file.AsSpan(page + PositionAt));
            // It is -1 where no packet ends.
            if (position >= 0) count = position;
        }
        return count;
    }

    private Packet? Next()
    {
        using var bytes = new MemoryStream();
        int length;
        do
        {
            while (segment == pageData)
            {
                var page = Find(data);
                if (page < 0) return null;
                segment = page + LengthsAt;
                data = pageData = segment + file[page + SegmentsAt];
            }
            length = Math.Min(file[segment++], file.Length - data);
            bytes.Write(file, data, length);
            data += length;
        }
        while (length == Full);
        var isHeader = number < HeaderCount;
        return new Packet(this, number++ == Comments ? NoComments : bytes.ToArray(), isHeader);
    }

    /// <summary>The next page with all its lengths; -1 at the end.</summary>
    private int Find(int from)
    {
        var found = file.AsSpan(Math.Min(from, file.Length)).IndexOf("OggS"u8);
        var lengths = from + found + LengthsAt;
        var isWhole = found >= 0 && lengths <= file.Length && lengths + file[lengths - 1] <= file.Length;
        return isWhole ? from + found : -1;
    }

    private sealed class Packet(OggPackets source, byte[] bytes, bool isHeader) : DataPacket, IPacket
    {
        /// <summary>What a table begins with.</summary>
        private const int TableMark = 0x564342, MarkBits = 24;

        /// <summary>A code is looked for among all others of its table. Ours have up to 6,561.</summary>
        private const int MaxCodes = 8192;

        /// <summary>In all tables of a file. Ours have 60,000.</summary>
        private const int MaxNumbers = 500_000;

        private int next;
        private long numbers;

        protected override int TotalBits => bytes.Length * 8;

        ulong IPacket.ReadBits(int count)
        {
            var bits = TryPeekBits(count, out _);
            SkipBits(count);
            if (isHeader && count == MarkBits && bits == TableMark) CheckTable();
            return bits;
        }

        public override void Reset()
        {
            base.Reset();
            next = 0;
        }

        protected override int ReadNextByte()
        {
            source.Limit.ThrowIfCancellationRequested();
            if (next < bytes.Length) return bytes[next++];
            return isHeader ? throw new InvalidDataException("The file's header is cut off.") : -1;
        }

        /// <summary>A few bytes can ask for gigabytes.</summary>
        private void CheckTable()
        {
            var size = TryPeekBits(40, out _);
            var (width, codes) = ((long)(size & 0xFFFF), (long)(size >> 16));
            numbers += width * codes;
            if (width == 0 || codes > MaxCodes || numbers > MaxNumbers)
                throw new InvalidDataException($"A table of {codes} x {width} numbers.");
        }
    }
}
