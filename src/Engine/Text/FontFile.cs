using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.IO.MemoryMappedFiles;
using System.Text;
using static StbTrueTypeSharp.StbTrueType;

namespace Quorvane.Engine;

/// <summary>
/// A TrueType or OpenType font. Files are opened once for the whole program and mapped,
/// so that looking for a rare letter in all fonts of the system doesn't read them all.
/// </summary>
internal sealed unsafe class FontFile : IGlyphSource
{
    private static readonly ConcurrentDictionary<string, FontFile?> Files = new();

    /// <summary>Keeps the font's bytes where they are.</summary>
    private readonly IDisposable memory;
    private readonly stbtt_fontinfo info;
    /// <summary>The side of the squares that a pixel font is made of; 0 for a smooth one.</summary>
    private readonly int grid;

    private FontFile(IDisposable memory, stbtt_fontinfo info)
    {
        this.memory = memory;
        this.info = info;
        if (Has('H') && Has('g'))
        {
            var (capital, foot) = (Box('H').Top, -Box('g').Bottom);
            LetterHeight = capital + foot;
            // A line has room for accents over capitals and for marks below. Fonts without these letters get about as
            // much.
            Line = (Has('Å') ? Box('Å').Top : capital * 1.3f, Math.Max(foot * 1.5f, Has('ç') ? -Box('ç').Bottom : 0));
        }
        else
        {
            // A font for a single script may lack Latin capitals: its em square stands for their height.
            LetterHeight = 1 / stbtt_ScaleForMappingEmToPixels(info, 1);
            Line = (LetterHeight, LetterHeight * 0.3f);
        }
        grid = FindGrid();
    }

    public float LetterHeight { get; }
    public (float Ascent, float Descent) Line { get; }

    /// <summary>
    /// One of the game's own. They are part of the program, since the reader believes what a font says: in a content
    /// folder that is passed on, a forged one could overwrite the game's memory.
    /// </summary>
    public static FontFile OpenOwn(FontFace face) => Files.GetOrAdd($"{face}.ttf", static name =>
    {
        var memory = (UnmanagedMemoryStream)typeof(FontFile).Assembly.GetManifestResourceStream(name)!;
        return Read(memory, memory.PositionPointer, memory.Length);
    })!;

    /// <summary>Null if the file can't be read or isn't a font.</summary>
    public static FontFile? Open(string path) => Files.GetOrAdd(path, static path =>
    {
        MemoryMappedViewAccessor? memory = null;
        try
        {
            using var file = MemoryMappedFile.CreateFromFile(path, FileMode.Open, mapName: null, capacity: 0,
                MemoryMappedFileAccess.Read);
            memory = file.CreateViewAccessor(offset: 0, size: 0, MemoryMappedFileAccess.Read);
            byte* first = null;
            memory.SafeMemoryMappedViewHandle.AcquirePointer(ref first);
            if (Read(memory, first, new FileInfo(path).Length) is { } font) return font;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException
            or IndexOutOfRangeException or NullReferenceException)
        {
            Log.Warning($"The font {path} can't be read: {e.Message}");
        }
        memory?.SafeMemoryMappedViewHandle.ReleasePointer();
        memory?.Dispose();
        return null;
    });

    public bool Has(int rune)
    {
        lock (info)
        {
            // Coloured emoji have glyphs without shapes. Another font may draw them.
            return stbtt_FindGlyphIndex(info, rune) is var glyph and > 0
                && (stbtt_IsGlyphEmpty(info, glyph) == 0 || Rune.IsWhiteSpace(new Rune(rune)));
        }
    }

    public float ScaleFor(float pixels) =>
        grid == 0 ? pixels / LetterHeight : (float)PixelScale.Fit(LetterHeight / grid, pixels) / grid;
    public float FallbackScaleFor(float pixels) =>
        grid == 0 ? pixels / LetterHeight : PixelScale.FitFallback(LetterHeight / grid, pixels) / grid;

    public float Advance(int rune)
    {
        int advance, bearing;
        lock (info) stbtt_GetCodepointHMetrics(info, rune, &advance, &bearing);
        return advance;
    }

    public GlyphPicture? Draw(int rune, float scale)
    {
        int left, top, right, bottom;
        lock (info)
        {
            stbtt_GetCodepointBitmapBox(info, rune, scale, scale, &left, &top, &right, &bottom);
            int width = right - left, height = bottom - top;
            if (width <= 0 || height <= 0 || width > GlyphPages.MaxSize || height > GlyphPages.MaxSize) return null;
            var cover = new byte[width * height];
            fixed (byte* pixels = cover) stbtt_MakeCodepointBitmap(info, pixels, width, height, width, scale, scale,
                rune);
            var comesInHalfSteps = grid > 0 && grid * scale * 2 % 1 is < 0.001f or > 0.999f;
            if (comesInHalfSteps)
            {
                // No smoothing: at a step and a half each line comes out two pixels wide, each gap one. Whole steps
                // aren't smoothed anyway.
                foreach (ref var pixel in cover.AsSpan()) pixel = pixel > 100 ? (byte)255 : (byte)0;
            }
            return new GlyphPicture(left, top, width, height, cover);
        }
    }

    /// <summary>
    /// Where the first font of a file begins; null if its tables aren't within the file, since the reader trusts them.
    /// </summary>
    private static int? FindStart(byte* file, long length)
    {
        // The 12-byte header gives the number of tables. Each has a 16-byte entry with its place and length.
        if (length is < 12 or > int.MaxValue) return null;
        var data = new ReadOnlySpan<byte>(file, (int)length);
        // A file with several fonts says where each begins.
        var hasSeveral = data.StartsWith("ttcf"u8);
        if (hasSeveral && length < 16) return null;
        long start = hasSeveral ? BinaryPrimitives.ReadUInt32BigEndian(data[12..]) : 0;
        if (start + 12 > length) return null;
        var tables = BinaryPrimitives.ReadUInt16BigEndian(data[((int)start + 4)..]);
        if (start + 12 + tables * 16 > length) return null;
        for (var i = 0; i < tables; i++)
        {
            var entry = data[((int)start + 12 + i * 16)..];
            if ((long)BinaryPrimitives.ReadUInt32BigEndian(entry[8..])
                    + BinaryPrimitives.ReadUInt32BigEndian(entry[12..]) > length)
                return null;
        }
        return (int)start;
    }

    private static FontFile? Read(IDisposable memory, byte* first, long length)
    {
        var info = new stbtt_fontinfo();
        return FindStart(first, length) is { } start && stbtt_InitFont(info, first, start) != 0
            ? new FontFile(memory, info) : null;
    }

    private (int Top, int Bottom) Box(int rune)
    {
        int left, top, right, bottom;
        stbtt_GetCodepointBox(info, rune, &left, &bottom, &right, &top);
        return (top, bottom);
    }

    private int FindGrid()
    {
        var common = 0;
        foreach (var letter in "AEHx0")
        {
            stbtt_vertex* corners;
            var count = stbtt_GetCodepointShape(info, letter, &corners);
            try
            {
                for (var i = 0; i < count; i++)
                {
                    var isCurve = corners[i].type > 2;
                    if (isCurve) return 0;
                    common = Common(common, Math.Abs((int)corners[i].x));
                    common = Common(common, Math.Abs((int)corners[i].y));
                }
            }
            finally
            {
                if (count > 0) stbtt_FreeShape(info, corners);
            }
        }
        // A pixel font's grid is coarser than a thirtieth of a letter.
        return common * 30 >= LetterHeight ? common : 0;

        static int Common(int a, int b) => b == 0 ? a : Common(b, a % b);
    }
}
