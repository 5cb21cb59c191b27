using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

public static partial class MarkSheet
{
    private static readonly Dictionary<string, Tone> Dyes = new()
    {
        ["red"] = Blood, ["orange"] = Fire, ["amber"] = Gold, ["green"] = Life, ["cyan"] = Blue, ["steel"] = Metal,
        ["violet"] = Magic, ["grey"] = Stone,
    };

    /// <summary>Banners for crew that belongs together, "sign=dyes": similar collections share one.</summary>
    private static void Banners(Sheet sheet)
    {
        const string cloths = "heart=violet,grey,orange,cyan,green,steel sword=violet,grey,red,cyan,green shield=violet,cyan,green wrench=grey,amber,green " +
            "fireShield=grey,amber,cyan,green research=amber,cyan battery=green target=violet,cyan,green ability=violet,grey,amber";
        foreach (string cloth in cloths.Split(' '))
            foreach (string dye in cloth.Split('=')[1].Split(','))
                sheet.Add($"collection.{cloth.Split('=')[0]}.{dye}",
                    Banner(Glyph.Draw(cloth.Split('=')[0], 16), Dyes[dye]));
    }

    private static Canvas Banner(Canvas sign, Tone dye) => new Canvas(32, 40)
        .Solid(Poly(4, 3, 28, 3, 28, 38, 16, 32, 4, 38), new(dye.Dark, dye.Dark.Toward(dye.Base, 70), dye.Base), 2)
        .Fill(Box(5, 5, 22, 2), dye.Dark)
        .Solid(Box(1, 1, 30, 3), Metal).Fill(Box(1, 1, 2, 3) + Box(29, 1, 2, 3), Amber).Outline(Pitch)
        .Stamp(sign, 8, 11);
}
