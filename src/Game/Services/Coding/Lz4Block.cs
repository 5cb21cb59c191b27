using System.Buffers.Binary;

namespace Quorvane.Game;

/// <summary>Packs bytes by pointing to earlier ones: runs of new bytes, each followed by a piece to repeat.</summary>
public static class Lz4Block
{
    private const int MinMatch = 4, MaxDistance = 65535, HashBits = 14, Nibble = 15;

    /// <summary>
    /// The format requires it: the last bytes are never part of a match, and none begins within the last twelve.
    /// </summary>
    private const int LastLiterals = 5, WithoutNewMatch = 12;

    /// <summary>In place of a match's length, at the end of the block.</summary>
    private const int NoMatch = -1;

    /// <summary>In place of an index, for a word that hasn't occurred before.</summary>
    private const int Unseen = -1;

    /// <summary>Spreads similar words over the whole table.</summary>
    private const uint HashFactor = 2654435761;

    public static byte[] Compress(ReadOnlySpan<byte> input)
    {
        var output = new MemoryStream(input.Length / 2 + 16);
        var last = new int[1 << HashBits];
        Array.Fill(last, Unseen);
        var (start, at) = (0, 0);
        while (at < input.Length - WithoutNewMatch)
        {
            var word = BinaryPrimitives.ReadUInt32LittleEndian(input[at..]);
            ref var seen = ref last[(int)(word * HashFactor >> (32 - HashBits))];
            var found = seen;
            seen = at;
            if (found == Unseen || at - found > MaxDistance
                || BinaryPrimitives.ReadUInt32LittleEndian(input[found..]) != word)
            {
                at++;
                continue;
            }
            var length = MinMatch;
            while (at + length < input.Length - LastLiterals && input[found + length] == input[at + length]) length++;
            Write(output, input[start..at], length - MinMatch, at - found);
            at += length;
            start = at;
        }
        Write(output, input[start..], NoMatch, back: 0);
        return output.ToArray();
    }

    /// <summary>Unpacks a block. One that doesn't give exactly this many bytes is an error.</summary>
    public static byte[] Decompress(ReadOnlySpan<byte> block, int length)
    {
        var output = new byte[length];
        var (at, to) = (0, 0);
        while (at < block.Length)
        {
            var token = block[at];
            at++;
            var literals = Length(block, ref at, token >> 4);
            if (literals > block.Length - at || literals > length - to) throw Broken();
            block.Slice(at, literals).CopyTo(output.AsSpan(to));
            at += literals;
            to += literals;
            if (at == block.Length) break;
            if (at + 2 > block.Length) throw Broken();
            var back = BinaryPrimitives.ReadUInt16LittleEndian(block[at..]);
            at += 2;
            var match = Length(block, ref at, token & Nibble) + MinMatch;
            if (back == 0 || back > to || match > length - to) throw Broken();
            // A piece may overlap its own copy, so it is copied byte by byte.
            for (var end = to + match; to < end; to++) output[to] = output[to - back];
        }
        return to == length ? output : throw Broken();
    }

    private static int Length(ReadOnlySpan<byte> block, ref int at, int length)
    {
        if (length < Nibble) return length;
        byte more;
        do
        {
            if (at >= block.Length) throw Broken();
            more = block[at];
            at++;
            length = checked(length + more);
        }
        while (more == byte.MaxValue);
        return length;
    }

    private static void Write(MemoryStream output, ReadOnlySpan<byte> literals, int match, int back)
    {
        output.WriteByte((byte)((Math.Min(literals.Length, Nibble) << 4) | Math.Clamp(match, 0, Nibble)));
        Rest(output, literals.Length);
        output.Write(literals);
        if (match == NoMatch) return;
        output.WriteByte((byte)back);
        output.WriteByte((byte)(back >> 8));
        Rest(output, match);
    }

    private static void Rest(MemoryStream output, int length)
    {
        if (length < Nibble) return;
        for (length -= Nibble; length >= byte.MaxValue; length -= byte.MaxValue) output.WriteByte(byte.MaxValue);
        output.WriteByte((byte)length);
    }

    private static InvalidDataException Broken() => new("The packed data is damaged.");
}
