using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

public static partial class MarkSheet
{
    private const int Pin = 24;

    private static readonly Tone Platinum = new(Deep.Toward(Plate, 50), Ice.Toward(Frost, 40), White);

    /// <summary>Plates that differ in outline, since a pin that isn't won yet shows only its shadow.</summary>
    private static readonly Dictionary<string, Shape> Plates = new()
    {
        ["round"] = Oval(1, 1, 22, 22), ["six"] = Poly(12, 1, 22, 6.5, 22, 17.5, 12, 23, 2, 17.5, 2, 6.5),
        ["shield"] = Poly(1, 2, 23, 2, 23, 13, 12, 23, 1, 13),
        ["diamond"] = Poly(12, 0.5, 23.5, 12, 12, 23.5, 0.5, 12), ["square"] = Box(2, 2, 20, 20, 4),
        ["cog"] = Star(12, 12, 12, 9.6, 10), ["star"] = Star(12, 12.5, 13, 8.6, 6),
        ["house"] = Poly(12, 1, 23, 9, 20, 22, 4, 22, 1, 9), ["gate"] = Box(2, 10, 20, 12) + Oval(2, 1, 20, 20),
    };

    /// <summary>Pins that players wear, "key=plate,sign,metal", and the medals of their four ranks.</summary>
    private static void Awards(Sheet sheet)
    {
        const string pins =
            "crew2=round,crew,0 crew5=star,friends,1 offence1=shield,swords,0 ship2=diamond,ship,1 extractor1=six,mineral,0 extractor2=cog,mineral,1 extractor3=star,mineral,2 " +
            "collector1=round,gas,0 collector2=gate,gas,1 tank1=square,drop,0 vault1=square,bank,0 vault2=house,bank,1 vault3=gate,bank,2 fleet1=house,fleet,1 " +
            "research3=six,research,0 research12=cog,research,2 league100=gate,trophy,1 league1500=star,trophy,2 collection1=diamond,egg,2 defence10=shield,shield,2 command1=six,chip,1 faces20=round,crew,2 stars5=round,planet,1 gifts2000=house,supply,0";
        foreach (string pin in pins.Split(' '))
            if (pin.Split('=', ',') is [var key, var plate, var sign, var metal])
                sheet.Add($"badge.{key}", Award(Plates[plate],
                    Metals[int.Parse(metal, System.Globalization.CultureInfo.InvariantCulture)].Tone, sign));
        foreach (var (rank, tone) in new[] { Tan, Bright, Gold, Platinum }.Index())
            sheet.Add($"MissionArchiveIcon_{rank + 1}", Medal(rank, tone));
    }

    /// <summary>Open around the sign, so that its shadow still shows what it is for.</summary>
    private static Canvas Award(Shape plate, Tone metal, string sign) =>
        new Canvas(Pin, Pin).Solid(plate, metal, 2).Erase(plate.Scale(0.8).Move(2.4, 2.4))
            .Outline(Pitch).Stamp(Glyph.Draw(sign, 13), 6, 6);

    private static Canvas Medal(int rank, Tone tone)
    {
        var medal = new Canvas(28, 38).Solid(Poly(2, 1, 11, 1, 17, 14, 11, 17), Blood)
            .Solid(Poly(26, 1, 17, 1, 11, 14, 17, 17), Blue)
            .Solid(Oval(3, 13, 22, 22), tone, 2).Fill(Ring(6, 16, 16, 1), tone.Dark);
        return (rank < 3
            ? medal.Solid(Star(14, 24.4, 6.4, 2.8, 5), new(tone.Base, tone.Light, White))
            : medal.Solid(Poly(14, 17, 20, 24, 14, 31, 8, 24), Magic, 2)).Outline(Pitch);
    }
}
