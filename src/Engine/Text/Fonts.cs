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
/// </summary>
public sealed class Fonts(IReadOnlyList<string> systemFolders)
{
    private static readonly SessionValue<Fonts> Shared = new(static () => new Fonts(SystemFolders()));

    /// <summary>Fonts that cover many scripts, by a part of their file names, the best first.</summary>
    private static readonly string[] Preferred =
    [
        "unifont.", "unifont_jp", "unifont", "notosanscjk", "notosansarabic", "notosans-regular", "arialuni", "msyh",
        "malgun", "meiryo",
        "pingfang", "hiragino", "applesdgothic", "wqy", "dejavusans.", "segoeui.", "arial.", "freesans.",
    ];

    /// <summary>
    /// Some scripts have finer strokes than pixel letters of their
    /// size can show: joined writing, and the loops of Thai.
    /// </summary>
    private static readonly string[] ForArabic = ["dejavusans."],
        ForThai = ["loma.", "waree.", "leelawui.", "leelawad", "thonburi", "notosansthai", "notolooped", "tahoma."];

    /// <summary>
    /// Japanese shares characters with Chinese, but writes many of them with different strokes. A Mac's fonts are named
    /// in Japanese.
    /// </summary>
    private static readonly string[] ForJapanese =
    [
        "unifont_jp", "notosansjp", "notosanscjk", "meiryo", "yugoth", "msgothic", "hiragino", "ヒラ"
    ];

    private readonly Dictionary<(FontFace, int Pixels), LetterSet> sets = [];
    private readonly Dictionary<int, IGlyphSource> others = [];
    private readonly FontFile main = FontFile.OpenOwn(FontFace.Main), small = FontFile.OpenOwn(FontFace.Small);
    private List<string>? systemFiles;

    public static Fonts Current
    {
        get => Shared.Value;
        set => Shared.Value = value;
    }

    /// <summary>Language of the texts, by its two letters.</summary>
    public string Language
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            sets.Clear();
            others.Clear();
        }
    } = "en";

    internal GlyphPages Pages { get; } = new();

    internal LetterSet Set(FontFace face, float pixels)
    {
        var height = Math.Clamp((int)MathF.Round(pixels), 1, 400);
        if (!sets.TryGetValue((face, height), out var set))
        {
            set = new LetterSet(this, face, height);
            sets[(face, height)] = set;
        }
        return set;
    }

    /// <summary>
    /// The game's font that is sharp at a size: pixel letters come in whole multiples only, so the small face fills the
    /// steps that the main one leaves out.
    /// </summary>
    internal IGlyphSource Own(FontFace face, int pixels)
    {
        float mainHeight = main.LetterHeight * main.ScaleFor(pixels),
            smallHeight = small.LetterHeight * small.ScaleFor(pixels);
        if (face == FontFace.Main) return mainHeight <= pixels * 1.1f && mainHeight >= smallHeight ? main : small;
        // Where the next larger text would have the same letters as its small print, the main face is the step between
        // them.
        var textAbove = pixels * 5 / 4;
        var isBetween = mainHeight <= pixels && mainHeight < smallHeight && Own(FontFace.Main, textAbove) == small;
        return isBetween ? main : small;
    }

    /// <summary>A font for a letter that the game's own lack.</summary>
    internal IGlyphSource Find(int rune)
    {
        if (others.TryGetValue(rune, out var known)) return known;
        systemFiles ??= FindSystemFiles();
        var best = BestFor(rune).SelectMany(name => systemFiles.Where(file =>
            Path.GetFileName(file).StartsWith(name, StringComparison.OrdinalIgnoreCase)));
        foreach (var file in best.Concat(systemFiles))
        {
            if (FontFile.Open(file) is not { } font || !font.Has(rune)) continue;
            others[rune] = font;
            return font;
        }
        Log.Warning($"No font has the letter U+{rune:X4}.");
        others[rune] = EmptyBox.Instance;
        return EmptyBox.Instance;
    }

    private string[] BestFor(int rune)
    {
        if (IsArabic(rune)) return ForArabic;
        if (ThaiWords.IsThai(rune)) return ForThai;
        return Language == "ja" ? ForJapanese : [];
    }

    private static bool IsArabic(int rune) =>
        rune is >= 0x600 and < 0x780 or >= 0xFB50 and < 0xFE00 or >= 0xFE70 and < 0xFEFF;

    private List<string> FindSystemFiles()
    {
        var options = new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true };
        return systemFolders.Where(Directory.Exists)
            .SelectMany(folder => Directory.EnumerateFiles(folder, "*", options))
            .Where(file => Path.GetExtension(file).ToLowerInvariant() is ".ttf" or ".otf" or ".ttc")
            .OrderBy(Rank).ThenBy(file => file, StringComparer.Ordinal).ToList();

        static int Rank(string file)
        {
            var name = Path.GetFileName(file).ToLowerInvariant();
            var place = Array.FindIndex(Preferred, name.Contains);
            return place < 0 ? int.MaxValue : place;
        }
    }

    private static string[] SystemFolders()
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        return
        [
            "/usr/share/fonts", "/usr/local/share/fonts", Path.Combine(home, ".fonts"),
            Path.Combine(home, ".local/share/fonts"),
            "/System/Library/Fonts", "/Library/Fonts", Path.Combine(home, "Library/Fonts"),
            Environment.GetFolderPath(Environment.SpecialFolder.Fonts),
            Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData),
                "Microsoft/Windows/Fonts"),
        ];
    }
}
