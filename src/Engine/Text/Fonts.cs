using System.Text;

namespace Quorvane.Engine;

public enum FontFace
{
    /// <summary>Titles, numbers and most texts.</summary>
    Main,
    /// <summary>Small print.</summary>
    Small,
}

/// <summary>
/// Finds a font for each letter: the game's own first, then what the system has, opened only when a letter needs it.
/// Letters are drawn once for each size into shared pages.
/// </summary>
public sealed class Fonts
{
    private const int PageSize = 512;

    private static readonly SessionValue<Fonts> Shared = new(() => new Fonts());

    /// <summary>Fonts that cover much, by a part of their file names, the best first.</summary>
    private static readonly string[] Preferred =
    [
        "unifont.", "unifont_jp", "unifont", "notosanscjk", "notosansarabic", "notosans-regular", "arialuni", "msyh", "malgun", "meiryo",
        "pingfang", "hiragino", "applesdgothic", "wqy", "dejavusans.", "segoeui.", "arial.", "freesans.",
    ];

    private readonly Dictionary<int, IGlyphSource?> fallbacks = [];
    private readonly Dictionary<(IGlyphSource, int, float), Glyph> glyphs = [];
    private readonly List<Texture> pages = [];
    private readonly IGlyphSource?[] faces = new IGlyphSource?[2];
    private readonly HashSet<int> missing = [];
    private List<string>? systemFiles;
    private (int X, int Y, int Height) pen = (0, 0, 0);

    public static Fonts Current => Shared.Value;

    /// <summary>Folders with the game's own fonts.</summary>
    public static List<string> Folders { get; } = [AppFiles.Folder("fonts"), AppFiles.Folder(Path.Combine("out", "fonts"))];

    /// <summary>Letters for a machine without any font.</summary>
    public IGlyphSource? LastResort { get; set; }

    internal readonly record struct Glyph(Texture? Page, Rect Source, int Left, int Top);

    internal IGlyphSource Find(FontFace face, int rune)
    {
        var own = faces[(int)face] ??= (IGlyphSource?)OpenOwn(face) ?? Nothing.Instance;
        if (own.Has(rune)) return own;
        if (fallbacks.TryGetValue(rune, out var known)) return known ?? own;
        IGlyphSource? found = null;
        foreach (var file in systemFiles ??= FindSystemFiles())
        {
            if (FontFile.Open(file) is not { } font || !font.Has(rune)) continue;
            found = font;
            break;
        }
        if (found == null && LastResort?.Has(rune) == true) found = LastResort;
        if (found == null && missing.Add(rune)) Log.Warning($"No font has the letter U+{rune:X4}.");
        fallbacks[rune] = found;
        return found ?? own;
    }

    internal Glyph Get(IGlyphSource font, int rune, float pixelSize)
    {
        var key = (font, rune, pixelSize);
        if (glyphs.TryGetValue(key, out var known)) return known;
        var picture = font.Has(rune) ? font.Draw(rune, pixelSize) : Box(pixelSize);
        return glyphs[key] = picture == null ? default : Store(picture);
    }

    /// <summary>Seen in place of a letter that no font has.</summary>
    private static GlyphPicture Box(float pixelSize)
    {
        int width = Math.Max(3, (int)(pixelSize * 0.45f)), height = Math.Max(4, (int)(pixelSize * 0.7f));
        var cover = new byte[width * height];
        for (var i = 0; i < cover.Length; i++)
        {
            if (i < width || i >= cover.Length - width || i % width == 0 || i % width == width - 1) cover[i] = 255;
        }
        return new GlyphPicture(1, -height, width, height, cover);
    }

    private Glyph Store(GlyphPicture picture)
    {
        if (pages.Count == 0 || pen.X + picture.Width + 1 > PageSize) pen = (0, pen.Y + pen.Height + 1, 0);
        if (pages.Count == 0 || pen.Y + picture.Height + 1 > PageSize)
        {
            pages.Add(Texture.FromPixels($"letters {pages.Count}", new PixelBuffer(PageSize, PageSize)));
            pen = default;
        }
        var page = pages[^1];
        var (x, y) = (pen.X, pen.Y);
        for (var row = 0; row < picture.Height; row++)
        {
            for (var column = 0; column < picture.Width; column++)
                page.Pixels!.Data[(y + row) * PageSize + x + column] = new Color32(255, 255, 255, picture.Cover[row * picture.Width + column]);
        }
        page.Changed();
        pen = (x + picture.Width + 1, y, Math.Max(pen.Height, picture.Height));
        return new Glyph(page, new Rect(x, y, picture.Width, picture.Height), picture.Left, picture.Top);
    }

    private static FontFile? OpenOwn(FontFace face)
    {
        var name = face == FontFace.Main ? "Jersey15" : "Jersey10";
        foreach (var folder in Folders.Where(Directory.Exists))
        {
            foreach (var file in Directory.EnumerateFiles(folder, name + "*.ttf", SearchOption.AllDirectories))
            {
                if (FontFile.Open(file) is { } font) return font;
            }
        }
        return null;
    }

    private static List<string> FindSystemFiles()
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        string[] folders =
        [
            "/usr/share/fonts", "/usr/local/share/fonts", Path.Combine(home, ".fonts"), Path.Combine(home, ".local/share/fonts"),
            "/System/Library/Fonts", "/Library/Fonts", Environment.GetFolderPath(Environment.SpecialFolder.Fonts),
        ];
        var options = new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true };
        return folders.Where(f => f.Length > 0 && Directory.Exists(f)).SelectMany(f => Directory.EnumerateFiles(f, "*", options))
            .Where(f => Path.GetExtension(f).ToLowerInvariant() is ".ttf" or ".otf" or ".ttc")
            .OrderBy(Rank).ThenBy(f => f, StringComparer.Ordinal).ToList();

        static int Rank(string file)
        {
            var name = Path.GetFileName(file).ToLowerInvariant();
            var place = Array.FindIndex(Preferred, name.Contains);
            return place < 0 ? int.MaxValue : place;
        }
    }

    private sealed class Nothing : IGlyphSource
    {
        public static readonly Nothing Instance = new();
        public string Name => "none";
        public bool Has(int rune) => false;
        public (float Up, float Down) Height(float pixelSize) => (MathF.Round(pixelSize), MathF.Round(pixelSize * 0.3f));
        public float Advance(int rune, float pixelSize) => Rune.IsValid(rune) && Rune.IsWhiteSpace(new Rune(rune)) ? pixelSize * 0.3f : MathF.Round(pixelSize * 0.5f) + 2;
        public GlyphPicture? Draw(int rune, float pixelSize) => null;
    }
}
