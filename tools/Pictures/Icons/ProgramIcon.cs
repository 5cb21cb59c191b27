namespace Quorvane.Pictures;

/// <summary>
/// What Windows shows of the program before it runs: the ship of the
/// game's window, in the sizes that folders and the task bar ask for.
/// </summary>
public static class ProgramIcon
{
    public const string Path = "src/Quorvane/Quorvane.ico";

    private const int HeaderBytes = 6, EntryBytes = 16;
    private static readonly (int Glyph, int Zoom)[] Sizes = [(16, 1), (16, 2), (24, 2), (16, 16)];

    public static byte[] Write()
    {
        // Windows reads only full colour there.
        var pictures = Sizes.Select(size => Png.Write(Enlarged(Glyph.Draw("ship", size.Glyph), size.Zoom),
            hasTable: false)).ToList();
        var data = new MemoryStream();
        using var to = new BinaryWriter(data);
        foreach (int number in new[] { 0, 1, pictures.Count })
            to.Write((short)number);
        int place = HeaderBytes + EntryBytes * pictures.Count;
        foreach (var (size, picture) in Sizes.Zip(pictures))
        {
            // 256 is written as 0.
            byte side = (byte)(size.Glyph * size.Zoom);
            to.Write([side, side, 0, 0, 1, 0, 32, 0]);
            to.Write(picture.Length);
            to.Write(place);
            place += picture.Length;
        }
        foreach (var picture in pictures)
            to.Write(picture);
        return data.ToArray();
    }

    private static Canvas Enlarged(Canvas picture, int zoom)
    {
        var large = new Canvas(picture.Width * zoom, picture.Height * zoom);
        for (int y = 0; y < large.Height; y++)
            for (int x = 0; x < large.Width; x++)
                large[x, y] = picture[x / zoom, y / zoom];
        return large;
    }
}
