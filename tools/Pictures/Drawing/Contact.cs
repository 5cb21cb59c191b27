namespace Quorvane.Pictures;

/// <summary>
/// Lays a sheet's sprites out for the eye, each at 1:1 and enlarged beside it, on pages that fit a screen.
/// </summary>
public static class Contact
{
    private const int Zoom = 4, Width = 1200, Height = 960, Gap = 6;

    public static void Save(Sheet sheet, string folder)
    {
        Directory.CreateDirectory(folder);
        var page = Blank();
        int x = Gap, y = Gap, row = 0, number = 0;
        foreach (var (_, picture) in sheet.Sprites)
        {
            int zoom = Zoom;
            while (zoom > 1
                    && (picture.Width * (zoom + 1) + 3 * Gap > Width || picture.Height * zoom > Height - 2 * Gap))
                zoom /= 2;
            int wide = picture.Width * (zoom == 1 ? 1 : zoom + 1) + 2 * Gap, high = picture.Height * zoom;
            if (x > Gap && x + wide > Width) (x, y, row) = (Gap, y + row + Gap, 0);
            if (y > Gap && y + high > Height) { Keep(); (page, x, y, row) = (Blank(), Gap, Gap, 0); }
            page.Stamp(picture, x, y);
            if (zoom > 1) page.Stamp(Enlarged(picture, zoom), x + picture.Width + Gap / 2, y);
            x += wide;
            row = Math.Max(row, high);
        }
        Keep();

        void Keep() =>
            File.WriteAllBytes(Path.Combine(folder, $"{sheet.Path.Replace('/', '-')}.{number++}.png"), Png.Write(page));
    }

    private static Canvas Blank() => new Canvas(Width, Height).Fill(Shape.Box(0, 0, Width, Height), Palette.Dusk);

    private static Canvas Enlarged(Canvas picture, int zoom)
    {
        var large = new Canvas(picture.Width * zoom, picture.Height * zoom);
        for (int y = 0; y < large.Height; y++)
            for (int x = 0; x < large.Width; x++)
                large[x, y] = picture[x / zoom, y / zoom];
        return large;
    }
}
