using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using StbTrueTypeSharp;
using static StbTrueTypeSharp.StbTrueType;

namespace Quorvane.Engine;

/// <summary>A TrueType or OpenType font. Files are read once for the whole program.</summary>
internal sealed unsafe class FontFile : IGlyphSource
{
    private static readonly ConcurrentDictionary<string, FontFile?> Files = new();

    private readonly stbtt_fontinfo info;
    private readonly int up, down;
    /// <summary>From the top of a capital to the foot of a "g": what a text's size means in every font.</summary>
    private readonly int tall;
    /// <summary>The side of the squares that a pixel font is made of, in its own units; 0 for a smooth one.</summary>
    private readonly int grid;

    private FontFile(string name, stbtt_fontinfo info)
    {
        Name = name;
        this.info = info;
        int ascent, descent, gap;
        stbtt_GetFontVMetrics(info, &ascent, &descent, &gap);
        (up, down) = (ascent, -descent);
        int left, top, right, bottom;
        tall = stbtt_GetCodepointBox(info, 'H', &left, &bottom, &right, &top) != 0 ? top : up;
        tall += stbtt_GetCodepointBox(info, 'g', &left, &bottom, &right, &top) != 0 ? -bottom : down;
        grid = FindGrid();
    }

    public string Name { get; }

    /// <summary>None when the file can't be read or is no font.</summary>
    public static FontFile? Open(string path) => Files.GetOrAdd(path, static path =>
    {
        try
        {
            var data = File.ReadAllBytes(path);
            // The font is read from this memory for as long as the program runs.
            var first = (byte*)GCHandle.Alloc(data, GCHandleType.Pinned).AddrOfPinnedObject();
            var info = new stbtt_fontinfo();
            var start = stbtt_GetFontOffsetForIndex(first, 0);
            return start >= 0 && stbtt_InitFont(info, first, start) != 0 ? new FontFile(Path.GetFileNameWithoutExtension(path), info) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or IndexOutOfRangeException or NullReferenceException)
        {
            Log.Warning($"The font {path} can't be read: {e.Message}");
            return null;
        }
    });

    public bool Has(int rune)
    {
        lock (info) return stbtt_FindGlyphIndex(info, rune) != 0;
    }

    public (float Up, float Down) Height(float pixelSize)
    {
        var scale = Scale(pixelSize);
        return (MathF.Ceiling(up * scale), MathF.Ceiling(down * scale));
    }

    public float Advance(int rune, float pixelSize)
    {
        int advance, bearing;
        lock (info) stbtt_GetCodepointHMetrics(info, rune, &advance, &bearing);
        return MathF.Round(advance * Scale(pixelSize));
    }

    public GlyphPicture? Draw(int rune, float pixelSize)
    {
        var scale = Scale(pixelSize);
        int left, top, right, bottom;
        lock (info)
        {
            stbtt_GetCodepointBitmapBox(info, rune, scale, scale, &left, &top, &right, &bottom);
            int width = right - left, height = bottom - top;
            if (width <= 0 || height <= 0 || width > 512 || height > 512) return null;
            var cover = new byte[width * height];
            fixed (byte* pixels = cover) stbtt_MakeCodepointBitmap(info, pixels, width, height, width, scale, scale, rune);
            return new GlyphPicture(left, top, width, height, cover);
        }
    }

    /// <summary>Squares of a pixel font fall on whole pixels wherever the wanted size is near enough.</summary>
    private float Scale(float pixelSize)
    {
        var scale = pixelSize / Math.Max(1, tall);
        if (grid == 0) return scale;
        var square = grid * scale;
        var whole = MathF.Max(1, MathF.Round(square));
        return MathF.Abs(square - whole) < (square < 1.5f ? 0.5f : 0.3f) || square < 1 ? whole / grid : scale;
    }

    private int FindGrid()
    {
        var common = 0;
        foreach (var letter in "AEHx0")
        {
            stbtt_vertex* corners;
            var count = stbtt_GetCodepointShape(info, letter, &corners);
            for (var i = 0; i < count; i++)
            {
                if (corners[i].type > 2) return 0;
                common = Common(common, Math.Abs((int)corners[i].x));
                common = Common(common, Math.Abs((int)corners[i].y));
            }
            if (count > 0) stbtt_FreeShape(info, corners);
        }
        // Finer than a thirtieth of a line is no pixel font.
        return common * 30 >= up + down ? common : 0;

        static int Common(int a, int b) => b == 0 ? a : Common(b, a % b);
    }
}
