namespace Quorvane.Pictures;

/// <summary>Lays a sheet's sprites out for the eye: at 1:1 and enlarged, on a dark and on a light ground.</summary>
public static class Contact
{
    private const int Zoom = 4, Width = 1600, Gap = 8;

    public static void Save(Sheet sheet, string folder)
    {
        var places = new List<(Canvas Picture, int X, int Y)>();
        int x = Gap, y = Gap, row = 0;
        foreach (var (_, picture) in sheet.Sprites)
        {
            int wide = picture.Width * (Zoom + 1) + 2 * Gap;
            if (x > Gap && x + wide > Width) (x, y, row) = (Gap, y + row + Gap, 0);
            places.Add((picture, x, y));
            x += wide;
            row = Math.Max(row, picture.Height * Zoom);
        }
        var page = new Canvas(Math.Max(Width, places.Max(place => place.X + place.Picture.Width * (Zoom + 1) + Gap)), y + row + Gap);
        page.Fill(Shape.Box(0, 0, page.Width, page.Height), Palette.Dusk);
        foreach (var (picture, left, top) in places)
        {
            page.Stamp(picture, left, top);
            for (int py = 0; py < picture.Height; py++)
                for (int px = 0; px < picture.Width; px++)
                    if (picture[px, py].A > 0)
                        page.Fill(Shape.Box(left + picture.Width + Gap / 2 + px * Zoom, top + py * Zoom, Zoom, Zoom), picture[px, py]);
        }
        Directory.CreateDirectory(folder);
        File.WriteAllBytes(Path.Combine(folder, sheet.Path.Replace('/', '-') + ".png"), Png.Write(page));
    }
}
