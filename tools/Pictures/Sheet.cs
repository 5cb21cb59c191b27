using System.Xml.Linq;

namespace Quorvane.Pictures;

/// <summary>Collects sprites into one picture and lists their places beside it.</summary>
public sealed class Sheet(string path, int width = 512)
{
    private readonly List<(PixelCanvas Picture, XElement Entry)> sprites = [];

    public PixelCanvas Add(string key, PixelCanvas picture, string? border = null, string? pivot = null, params ReadOnlySpan<XAttribute> more)
    {
        if (sprites.Exists(s => (string)s.Entry.Attribute("key")! == key)) throw new ArgumentException($"{key} is drawn twice.");
        var entry = new XElement("Sprite", new XAttribute("key", key));
        if (border != null) entry.Add(new XAttribute("border", border));
        if (pivot != null) entry.Add(new XAttribute("pivot", pivot));
        foreach (var attribute in more) entry.Add(attribute);
        sprites.Add((picture, entry));
        return picture;
    }

    /// <summary>Packs in shelves, high ones first, with a clear pixel between.</summary>
    public void Save()
    {
        int x = 1, y = 1, shelf = 0;
        var places = new List<(PixelCanvas, int X, int Y)>();
        foreach (var (picture, entry) in sprites.OrderByDescending(s => s.Picture.Height).ThenBy(s => (string)s.Entry.Attribute("key")!, StringComparer.Ordinal))
        {
            if (x + picture.Width + 1 > width) (x, y, shelf) = (1, y + shelf + 1, 0);
            places.Add((picture, x, y));
            entry.Add(new XAttribute("x", x), new XAttribute("y", y), new XAttribute("width", picture.Width), new XAttribute("height", picture.Height));
            x += picture.Width + 1;
            shelf = Math.Max(shelf, picture.Height);
        }
        var all = new PixelCanvas(width, y + shelf + 1);
        foreach (var (picture, left, top) in places) all.Draw(picture, left, top);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, all.ToPng());
        var list = new XElement("Sheet", new XAttribute("picture", Path.GetFileName(path)), sprites.Select(s => s.Entry));
        File.WriteAllText(Path.ChangeExtension(path, ".xml"), list + "\n");
    }
}
