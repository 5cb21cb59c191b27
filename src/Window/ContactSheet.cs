using Raylib_cs;

namespace Quorvane.Window;

/// <summary>Lays pictures side by side, all brought to one size.</summary>
public static class ContactSheet
{
    public static void Save(IReadOnlyList<string> pictures, string path)
    {
        const int width = 640, height = 360, columns = 4, gap = 2;
        var rows = (pictures.Count + columns - 1) / columns;
        var sheet = Raylib.GenImageColor(width * Math.Min(columns, pictures.Count), height * rows, Color.DarkGray);
        Parallel.For(0, pictures.Count, i =>
        {
            var picture = Raylib.LoadImage(pictures[i]);
            var (left, top) = (i % columns * width, i / columns * height);
            var place = new Rectangle(left + gap, top + gap, width - 2 * gap, height - 2 * gap);
            // Each thread has its own copy of the handle. The pixels are shared, and each picture has its own place.
            var shared = sheet;
            Raylib.ImageDraw(ref shared, picture, new Rectangle(0, 0, picture.Width, picture.Height), place,
                Color.White);
            Raylib.UnloadImage(picture);
        });
        Raylib.ExportImage(sheet, path);
        Raylib.UnloadImage(sheet);
    }
}
