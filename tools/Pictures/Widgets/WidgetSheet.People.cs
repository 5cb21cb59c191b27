using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

public static partial class WidgetSheet
{
    /// <summary>From candidate to fleet admiral; white, to be tinted in the colour of the rank.</summary>
    private static readonly (string Name, string[] Sign)[] Ranks =
    [
        ("candidate", ["...777...", "..7...7..", ".7.....7.", ".7.....7.", ".7.....7.", "..7...7..", "...777..."]),
        ("ensign", ["....7....", "...777...", "..77.77..", ".77...77.", "77.....77"]),
        ("lieutenant",
            ["....7....", "...777...", "..77.77..", ".77.7.77.", "77.777.77", "..77.77..", ".77...77.", "77.....77"]),
        ("major", [
            "....7....", "..77777..", "777.7.777", "...777...", ".777.777.", "77.....77", ".........", "777777777",
            "777777777"
        ]),
        ("commander", [
            "....7....", "....7....", "...777...", "777777777", ".7777777.", "..77777..", "..77777..", ".777.777.",
            ".7.....7."
        ]),
        ("viceAdmiral", [
            "....7....", "...777...", "777777777", "..77777..", ".777.777.", ".7.....7.", ".........", "777777777",
            "777777777"
        ]),
        ("fleetAdmiral", [
            "....7....", "7..777..7", "77.777.77", "777777777", "777777777", "777777777", ".........", "777777777",
            "777777777"
        ]),
    ];

    private static void People(Sheet sheet)
    {
        foreach (var (name, sign) in Ranks)
            sheet.Add($"rank.{name}", Mark(sign, '7').Recolor(ink => ink == White ? PureWhite : ink));
        // The background of a face, to be tinted: gold for the player, green for chosen, grey for gone.
        sheet.Add("photo",
            new Canvas(12, 12).Fill(Box(0, 0, 12, 12), Silver).Fill(Box(0, 0, 12, 4), Silver.Toward(White, 35)), 4);
        sheet.Add("bubble", Bubble(Card, Hull, Steel), new Border(9, 5, 5, 22))
            .Add("bubble.gift", Bubble(Navy.Toward(Plum, 60), Plum, Violet), new Border(9, 5, 5, 22))
            // An announcement comes from nobody's mouth.
            .Add("bubble.notice", new Canvas(24, 30).Fill(Box(5, 0, 19, 30, 2), Rust).Fill(Box(7, 0, 15, 1), Amber)
                .Fill(Box(6, 1, 17, 28, 1), Navy.Toward(Rust, 30)), new Border(9, 5, 5, 22))
            .Add("bubble.own", new Canvas(24, 30).Stamp(Bubble(Chosen, Deep, Cyan), 0, 0, mirrored: true),
                new Border(5, 5, 9, 22));
    }

    /// <summary>Its tip points left, at the mouth of whoever speaks.</summary>
    private static Canvas Bubble(Ink face, Ink edge, Ink top)
    {
        var (body, tip) = (Box(5, 0, 19, 30, 2), Poly(0, 15, 6, 12, 6, 20));
        return new Canvas(24, 30).Fill(body + tip, edge).Fill(Box(7, 0, 15, 1), top)
            .Fill(Box(6, 1, 17, 28, 1) + Poly(2, 15.4, 7, 13, 7, 18.6), face);
    }
}
