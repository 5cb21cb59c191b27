using System.Security.Cryptography;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Quorvane.Pictures;

/// <summary>Borders run left, bottom, right, top, as the engine reads them.</summary>
public readonly record struct Border(int Left, int Bottom, int Right, int Top)
{
    public static implicit operator Border(int all) => new(all, all, all, all);

    public override string ToString() => $"{Left},{Bottom},{Right},{Top}";
}

/// <summary>Gathers sprites on one picture and lists them in an XML file beside it.</summary>
public sealed class Sheet(string path, int width = 256)
{
    public const string Fine = "builtin/fine/";
    private const int Gap = 1;
    private readonly List<Entry> entries = [];
    private readonly List<XElement> animations = [];

    private sealed record Entry(string Key, Canvas Picture, Border Border, string Pivot,
        (string Name, string Value)[] Extra);

    public string Path => path;

    public IEnumerable<(string Key, Canvas Picture)> Sprites => entries.Select(entry => (entry.Key, entry.Picture));

    public Sheet Add(string key, Canvas picture, Border border = default, string pivot = "0.5,0.5",
        params (string Name, string Value)[] extra)
    {
        if (entries.Any(entry => entry.Key == key))
            throw new ArgumentException($"{path} already has a sprite called {key}.");
        entries.Add(new(key, picture, border, pivot, extra));
        return this;
    }

    /// <summary>
    /// Adds one sprite a frame, numbered from 0, and the flip-book
    /// that they make. Its duration is in fortieths of a second.
    /// </summary>
    public Sheet Frames(string key, int count, int duration, Func<int, Canvas> draw)
    {
        for (int frame = 0; frame < count; frame++)
            Add($"{key}.{frame}", draw(frame));
        animations.Add(new("Animation", new XAttribute("key", key), new XAttribute("duration", duration),
            new XAttribute("sprites", string.Join(',', Enumerable.Range(0, count).Select(frame => $"{key}.{frame}")))));
        return this;
    }

    /// <summary>
    /// The sprites whose keys match, at three times the resolution: the game draws them where it shows the usual ones
    /// large.
    /// </summary>
    public Sheet Finer(string keys = "")
    {
        var finer = new Sheet(Fine + System.IO.Path.GetFileName(path), 1024);
        foreach (var entry in entries.Where(entry => Regex.IsMatch(entry.Key, keys)))
            finer.Add(entry.Key, entry.Picture.Finer(3));
        return finer;
    }

    public void Save(string folder)
    {
        string file = System.IO.Path.Combine(folder, path);
        Directory.CreateDirectory(System.IO.Path.GetDirectoryName(file)!);
        var places = Arrange(out int height);
        var picture = new Canvas(Math.Max(width, entries.Max(entry => entry.Picture.Width)), height);
        var list = new XElement("Sheet", new XAttribute("picture", System.IO.Path.GetFileName(path) + ".png"));
        foreach (var entry in entries)
        {
            var (x, y) = places[entry];
            for (int py = 0; py < entry.Picture.Height; py++)
                for (int px = 0; px < entry.Picture.Width; px++)
                    picture[x + px, y + py] = entry.Picture[px, py];
            var sprite =
                new XElement("Sprite", new XAttribute("key", entry.Key), new XAttribute("x", x), new XAttribute("y", y),
                    new XAttribute("width", entry.Picture.Width), new XAttribute("height", entry.Picture.Height));
            if (entry.Border != default) sprite.Add(new XAttribute("border", entry.Border));
            // Finer pictures replace the usual ones, and use their pivots.
            if (!path.StartsWith(Fine, StringComparison.Ordinal)) sprite.Add(new XAttribute("pivot", entry.Pivot));
            foreach (var (name, value) in entry.Extra) sprite.Add(new XAttribute(name, value));
            list.Add(sprite);
        }
        list.Add(animations);
        File.WriteAllBytes(file + ".png", Png.Write(picture));
        File.WriteAllText(file + ".xml", list + "\n");
    }

    /// <summary>
    /// Shelves from the tallest sprite to the flattest. Keys that show the same picture share its place.
    /// </summary>
    private Dictionary<Entry, (int X, int Y)> Arrange(out int height)
    {
        var places = new Dictionary<Entry, (int, int)>();
        var drawn = new Dictionary<string, (int, int)>();
        int x = 0, y = 0, shelf = 0;
        foreach (var entry in entries.OrderByDescending(entry => entry.Picture.Height))
        {
            string digest = Convert.ToHexString(SHA256.HashData(Png.Write(entry.Picture)));
            if (drawn.TryGetValue(digest, out var same))
            {
                places[entry] = same;
                continue;
            }
            if (x > 0 && x + entry.Picture.Width > width)
                (x, y, shelf) = (0, y + shelf + Gap, 0);
            places[entry] = drawn[digest] = (x, y);
            x += entry.Picture.Width + Gap;
            shelf = Math.Max(shelf, entry.Picture.Height);
        }
        height = y + shelf;
        return places;
    }
}
