using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

public static partial class MarkSheet
{
    /// <summary>The signs of the fleets' badges in five pixels, in their order.</summary>
    private static readonly string[][] SmallSigns =
    [
        ["..0..", "00000", ".000.", ".0.0."], [".000.", "0.0.0", "00000", ".0.0."],
        [".000.", "000.0", "00.00", "0.000", ".000."], ["0...0", ".0.0.", "..0..", ".0.0.", "0...0"],
        ["0.0.0", "00000", "00000"], ["..00.", ".00..", "0000.", "..0..", ".0..."],
        ["00000", "00000", ".000.", "..0.."], ["0...0", ".000.", "0.0.0", "00000", "0...0"],
        ["..0..", ".000.", ".000.", "00000", "0...0"], ["..0..", ".00..", "00.0.", "00000", ".000."],
    ];

    /// <summary>
    /// What is shown with somebody's face: the plate of the league
    /// behind it, a ribbon on it, the fleet's badge beside the name.
    /// </summary>
    private static void People(Sheet sheet)
    {
        for (int league = 0; league < Metals.Length; league++)
            sheet.Add($"league.{league + 1}.plate", LeaguePlate(league, Metals[league].Tone), 11);
        foreach (var (name, tone) in new[] { ("amber", Gold), ("green", Life), ("violet", Magic) })
            sheet.Add($"ribbon.{name}", new Canvas(9, 13).Fill(Box(2, 7, 2, 5) + Box(5, 7, 2, 5), tone.Dark)
                .Solid(Box(1, 1, 7, 7, 1), new(tone.Base, tone.Base, tone.Light)).Fill(Box(3, 3, 3, 3), White)
                .Outline(Pitch));
        foreach (var (number, sign) in SmallSigns.Index())
            sheet.Add($"fleet.badge.{number + 1}.small", SmallBadge(OutsideSheet.ToneOfBadge(number + 1), sign));
    }

    /// <summary>Dark, so that every face stands out; the upper three leagues have fittings at the corners.</summary>
    private static Canvas LeaguePlate(int league, Tone metal)
    {
        var plate = new Canvas(34, 34).Fill(Box(0, 0, 34, 34), metal.Dark.Toward(metal.Base, 45))
            .Fill(Box(1, 1, 32, 32), metal.Dark.Toward(Pitch, 65));
        if (league > 2) plate.Fill((Box(0, 0, 6, 2) + Box(0, 0, 2, 6)).Twin(34), metal.Base);
        for (int stripe = 0; stripe <= league % 3; stripe++)
            plate.Fill(Box(28, 4 + stripe * 2, 3, 1), metal.Base);
        return plate;
    }

    private static Canvas SmallBadge(Tone tone, string[] sign) => new Canvas(11, 12)
        .Fill(Poly(1, 1, 10, 1, 10, 7.5, 5.5, 11.5, 1, 7.5), tone.Base).Fill(Box(1, 1, 9, 1), tone.Light)
        .Fill(Box(2, 2, 7, 6), tone.Dark.Toward(Pitch, 35)).Outline(Pitch)
        .Pattern(3, 5 - sign.Length / 2, sign, static letter => letter == '0' ? White : Ink.Clear);
}
