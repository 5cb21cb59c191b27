/*
 * Feeds SoundReader with changed sound files and checks that it still ends, returns the right
 * samples or keeps its allocations within bounds. The tests start from copies of good files, then
 * overwrite numbers or bytes in place, or append a page built by hand. Allocations are counted for
 * the current thread alone, so the reader runs on the thread that counts.
 */
using System.Buffers.Binary;
using System.Numerics;
using Quorvane.Window;

namespace Quorvane.Tests;

/// <summary>Sound files as somebody's server may send them.</summary>
public sealed class SoundFileTests
{
    /// <summary>
    /// Shared by the tests, so whoever changes bytes takes a copy with ToArray first.
    /// </summary>
    private static readonly byte[] Tone = File.ReadAllBytes(WindowFixture.File("tone.ogg"));

    /// <summary>The window library's own decoder overwrote the game's memory.</summary>
    [Fact]
    public void A_sound_with_a_billion_comments_sounds_the_same_as_without_them()
    {
        var file = Tone.ToArray();
        // The mark has 7 bytes, so maker is where the length of a text stands. Skipping those 4
        // bytes and the text leads to the number of comments: after a text of 10 bytes, it's at
        // maker + 14.
        var maker = file.AsSpan().IndexOf("\u0003vorbis"u8) + 7;
        var comments = maker + 4 + BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(maker));
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(comments), 0x20000001);
        Assert.Equal(SoundReader.Open(Tone).ReadAll(), SoundReader.Open(file).ReadAll());
    }

    /// <summary>A decoder that believes the length looks for the end for ever.</summary>
    [Fact]
    public void A_sound_with_a_false_length_ends_with_its_samples()
    {
        var (file, whole) = (ToneOfLength(long.MaxValue), SoundReader.Open(Tone).ReadAll());
        // Twice the room needed: a reader that runs on until the buffer is full returns
        // samples.Length, which the range excludes.
        var samples = new short[whole.Length * 2];
        Assert.InRange(SoundReader.Open(file).Read(samples, CancellationToken.None), whole.Length, samples.Length - 1);
        Assert.Equal(whole, samples[..whole.Length]);
    }

    [Theory]
    [InlineData(1, 1, 262_144)]
    [InlineData(1, 65_535, 8192)]
    [InlineData(64, 61, 8192)]
    public void A_small_file_cant_make_the_reader_allocate_large_tables(int tables, int width, int codes)
    {
        // In each, all codes have the same length, and one number of one bit follows.
        var length = BitOperations.Log2((uint)codes);
        (int, long)[] table =
        [
            (24, 0x564342), (16, width), (24, codes), (1, 1), (5, length - 1), (length + 1, codes), (4, 1), (32, 0),
            (32, 0), (4, 0), (1, 0), (1, 0)
        ];
        // Bits drops zero bytes at its upper end; the zeros that follow stand in for them.
        byte[] head =
            [5, .. "vorbis"u8, (byte)(tables - 1), .. Bits(Enumerable.Repeat(table, tables)), .. new byte[40_000]];
        var firstPage = Tone.AsSpan(0, Tone.AsSpan(1).IndexOf("OggS"u8) + 1);
        // A packet ends at the first segment length below 255, so the 0 is an empty packet before
        // the head. With 64 tables, the head has 41,263 bytes: 161 times 255 and a rest of 208,
        // which makes 163 lengths with the 0.
        byte[] file =
        [
            .. firstPage, .. "OggS"u8, .. new byte[22], (byte)(head.Length / 255 + 2), 0,
            .. Enumerable.Repeat((byte)255, head.Length / 255), (byte)(head.Length % 255), .. head
        ];
        var before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Throws<InvalidDataException>(() => SoundReader.Open(file));
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 10_000_000);
    }

    [Fact]
    public async Task A_sound_comes_to_an_end_whatever_part_of_it_is_damaged()
    {
        var random = new Random(7);
        var files = Array.ConvertAll((string[])["tone.ogg", "tone.mp3", "tone.wav"],
            static name => File.ReadAllBytes(WindowFixture.File(name)));
        // On a task of its own, so that a reader that never ends fails the test after a minute
        // instead of blocking it.
        await Task.Run(() =>
        {
            for (var i = 0; i < 600; i++)
            {
                var file = files[i % files.Length].ToArray();
                for (var damages = random.Next(1, 10); damages > 0; damages--)
                    file[random.Next(file.Length)] = (byte)random.Next(256);
                var before = GC.GetAllocatedBytesForCurrentThread();
                // An exception is a fine end for a damaged file. The buffer's own 200,000 bytes
                // count towards the limit below.
                _ = Record.Exception(() => SoundReader.Open(file).Read(new short[100_000], CancellationToken.None));
                Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 75_000_000);
            }
        }).WaitAsync(TimeSpan.FromMinutes(1));
    }

    /// <summary>A short tone that claims another length, in samples.</summary>
    internal static byte[] ToneOfLength(long length)
    {
        const int positionAt = 6;
        var file = Tone.ToArray();
        var lastPage = file.AsSpan().LastIndexOf("OggS"u8);
        BinaryPrimitives.WriteInt64LittleEndian(file.AsSpan(lastPage + positionAt), length);
        return file;
    }

    /// <summary>Numbers one after the other, each written with its own number of bits, the lowest first.</summary>
    private static byte[] Bits(IEnumerable<(int Count, long Value)[]> numbers)
    {
        // Nothing masks the values, so each must be non-negative and fit its count, or it spills
        // into the next. Example: (3, 5) and (2, 1) give 5 | 1 << 3 = 13.
        var (all, at) = (BigInteger.Zero, 0);
        foreach (var (count, value) in numbers.SelectMany(static some => some))
        {
            all |= (BigInteger)value << at;
            at += count;
        }
        return all.ToByteArray();
    }
}
