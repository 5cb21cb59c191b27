using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

/// <summary>
/// Pictures that the program must have before it has met a server: the name of the game and its loading screen.
/// </summary>
public static class PropSheet
{
    private const double Letter = 18, Gap = 5, Height = 24;

    private static readonly Shape Bowl = Box(0, 0, Letter, Height, 4), Hollow = Box(5.5, 5.5, 7, 13, 1);

    private static readonly Shape[] Name =
    [
        Bowl - Hollow + Poly(9, 14, 13, 14, 20, 24, 14.6, 24),
        (Box(0, -8, Letter, Height + 8, 4) & Box(0, 0, Letter, Height)) - Box(5.5, -1, 7, 19.5, 1),
        Bowl - Hollow,
        (Box(0, 0, Letter, 15, 4) + Box(0, 0, 6, Height) + Poly(7, 12, 12.4, 12, Letter, 24, 12, 24)) - Box(5.5, 5, 7,
            5.4, 1),
        Poly(0, 0, 6, 0, 9, 14, 12, 0, Letter, 0, 12, 24, 6, 24),
        Poly(6, 0, 12, 0, Letter, 24, 12.4, 24, 11.6, 19.6, 6.4, 19.6, 5.6, 24, 0, 24) - Poly(9, 6.4, 10.7, 15, 7.3,
            15),
        Box(0, 0, 5.5, Height) + Box(12.5, 0, 5.5, Height) + Poly(0, 0, 6, 0, Letter, 24, 12, 24),
        Box(0, 0, 6, Height) + Box(0, 0, 16, 5.5) + Box(0, 9.4, 14, 5.2) + Box(0, 18.5, 16, 5.5),
    ];

    /// <summary>Sparks that are thrown up when a player reaches a new level. They are coloured as they fly.</summary>
    private static readonly string[][] Sparks =
    [
        ["..X..", ".XXX.", "XXXXX", ".XXX.", "..X.."], ["..X..", "..X..", "XXXXX", "..X..", "..X.."],
        ["..X..", ".XXX.", "X.X.X", "..X..", "..X.."],
        ["..X..", ".X.X.", "X...X", ".X.X.", "..X.."], [".....", "..X..", ".XXX.", "..X..", "....."],
    ];

    public static Sheet Draw()
    {
        var title = Title(2);
        var sheet = new Sheet("builtin/props", 512).Add("logo", title).Add("logo.small", Title(1));
        foreach (string language in new[] { "", "-chn", "-cht", "-jpn", "-kor" })
            sheet.Add("Props/QVS-main-title" + language, title);
        var crew = CrewList.All.ToDictionary(member => member.Name);
        sheet.Add("loading.subtitle", Subtitle()).Add("loading.crew.left", PortraitPainter.Draw(crew["captain"], 3))
            .Add("loading.crew.right", PortraitPainter.Draw(crew["envoy"], 3))
            .Add("loading.ship", new ShipPainter(Shipyard.Plans.First()).Exterior())
            .Add("loading.flare", new ShipPainter(Shipyard.Plans.First()).Flames(0))
            .Add("Props/LoadingAlien", PortraitPainter.Draw(crew["envoy"], 2))
            .Add("Props/whiteDot", new Canvas(4, 4).Fill(Box(0, 0, 4, 4), new(255, 255, 255)))
            .Add("icon_0", Glyph.Draw("ship", 24)).Add("icon_1", new ShipPainter(Shipyard.Plans.First()).Mini(5));
        for (int spark = 0; spark < Sparks.Length; spark++)
            sheet.Add($"Props/charactersUpgradeEffect{spark + 1}", new Canvas(5, 5).Pattern(0, 0, Sparks[spark],
                static letter => letter == 'X' ? new(255, 255, 255) : Ink.Clear));
        return sheet;
    }

    /// <summary>Steel letters lit from above, with a planet's ring drawn through the first.</summary>
    private static Canvas Title(double scale)
    {
        double wide = Name.Length * (Letter + Gap) + 8;
        var canvas = new Canvas((int)(wide * scale) + 2, (int)((Height + 14) * scale)) { Zoom = scale };
        for (int i = 0; i < Name.Length; i++)
        {
            var letter = Name[i].Move(5 + i * (Letter + Gap), 6);
            canvas.Solid(letter.Move(0, 2), new(Pitch, Hull, Hull)).Solid(letter, Snow)
                .Fill(letter & Box(0, 19, 999, 12), Cyan).Fill(letter & Box(0, 18, 999, 1), Ice);
        }
        var orbit = (Oval(0, 15, 34, 9) - Oval(1.6, 15.8, 31, 6.4)) & (Box(0, 19.4, 40, 9) + Box(0, 10, 5.5, 20)
            + Box(27, 10, 9, 20));
        canvas.Fill(orbit, Amber);
        return canvas.Outline(Pitch);
    }

    private static Canvas Subtitle() =>
        new Canvas(160, 18).Fill(Poly(0, 9, 60, 8, 60, 10).Twin(160), Cyan).Fill(Box(64, 8, 2, 2).Twin(160), Ice)
            .Stamp(Glyph.Draw("star", 16), 72, 1);
}
