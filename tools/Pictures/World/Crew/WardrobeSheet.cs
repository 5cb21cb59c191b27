using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

/// <summary>
/// Gear as crew wears it: hats lie over the head, jackets and trousers take the place of the wearer's own, weapons are
/// held.
/// </summary>
public static partial class WardrobeSheet
{
    private static readonly Tone Leather = new(Bark, Umber, Clay);

    public static Sheet Draw()
    {
        var sheet = new Sheet("world/sprites/wardrobe", 128);
        foreach (var (name, rows, tone, trim) in Hats)
            sheet.Add($"worn.{name}", Paint(CrewMember.Width, CrewMember.HeadHeight, 1, rows, tone, trim));
        foreach (var (name, wearer, isLegs) in Clothes) Dress(sheet, name, wearer, isLegs);
        foreach (var (name, rows, tone, trim) in Weapons)
            sheet.Add($"held.{name}", Paint(rows[0].Length + 2, rows.Length + 2, 1, rows, tone, trim));
        foreach (var (name, width, height, draw) in Companions) sheet.Frames($"worn.{name}", 4, 36, frame =>
        {
            var canvas = new Canvas(width, height);
            draw(canvas, frame);
            return canvas.Outline(Pitch);
        });
        return sheet;
    }

    /// <summary>The gear, each on a figure without a face. Hands wear gloves.</summary>
    private static IEnumerable<(string Name, CrewMember Wearer, bool IsLegs)> Clothes =>
    [
        .. Jackets.Select(static jacket => (jacket.Name, Wearer(jacket.Cloth, Iron, jacket.Trim, jacket.Body), false)),
        ("boots", Wearer(Metal, Leather, Gold, null), true), ("trousers", Wearer(Metal, Iron, Gold, null), true),
    ];

    private static CrewMember Wearer(Tone cloth, Tone legs, Tone trim, string[]? body) =>
        new("", ["SSSSSSSSSSSS"], Leather, Leather, cloth, legs, trim, body);

    /// <summary>
    /// What floats at a shoulder or follows on foot; pets look to the right and are shown at three fifths.
    /// </summary>
    private static IEnumerable<(string Name, int Width, int Height, Action<Canvas, int> Draw)> Companions =>
    [
        ("amulet", 9, 10, (c, f) => c.Fill(Box(2, 1, 1, 3) + Box(6, 1, 1, 3), Amber)
            .Solid(Poly(4.5, 3, 8, 6, 4.5, 9, 1, 6), f == 2 ? new(Violet, Lilac, White) : Magic)),
        ("jetpack", 11, 13,
            (c, f) => c.Solid(Box(1, 1, 4, 7, 1), Bright).Solid(Box(6, 1, 4, 7, 1), Bright).Fill(Box(1, 3, 9, 1), Red)
                .Fill(Box(2, 8, 2, 2 + f % 2) + Box(7, 8, 2, 3 - f % 2), f < 2 ? Amber : Orange,
                    finely: Poly(2, 8, 4, 8, 3, 11 + f % 2) + Poly(7, 8, 9, 8, 8, 12 - f % 2))),
        ("cat", 21, 19, (c, f) => c.Solid(Line(2.6, 7, 16, 3, 14, 3 - new[] { 0, 1, 0, -1 }[f], 8), Fire)
            .Solid(Oval(5, 8, 12, 10), Fire, 2).Solid(Poly(9, 1, 12, 4, 16, 4, 19, 1, 19, 10, 9, 10), Fire, 2)
            .Fill(f == 3 ? Box(11, 7, 2, 1) + Box(15, 7, 2, 1) : Box(11, 6, 2, 2) + Box(15, 6, 2, 2), Pitch,
                finely: f == 3 ? null : Oval(10.7, 5.3, 2.4, 3) + Oval(15, 5.3, 2.4, 3))
            .Fill(Nothing, White, finely: f == 3 ? null : Box(11, 5.7, 1, 1) + Box(15.3, 5.7, 1, 1))
            .Fill(Box(13, 8, 2, 1), Rose, finely: Poly(12.8, 8, 15.2, 8, 14, 9.4))
            .Fill(Box(8, 16, 3, 2) + Box(13, 16, 3, 2), Straw)),
        ("slime", 19, 17,
            (c, f) => c.Solid(Oval(1 + f % 2, 4 - f % 2 * 2, 17 - f % 2 * 2, 20) & Box(0, 0, 19, 16), Life, 3)
                .Fill(Box(6, 8 - f % 2, 2, 3) + Box(11, 8 - f % 2, 2, 3), Pitch,
                    finely: Oval(5.7, 7.6 - f % 2, 2.4, 3.8) + Oval(10.9, 7.6 - f % 2, 2.4, 3.8))
                .Fill(Nothing, White, finely: Box(6, 8.3 - f % 2, 1, 1) + Box(11.2, 8.3 - f % 2, 1, 1))
                .Fill(Box(5, 5 - f % 2, 3, 2), White, finely: Oval(4.4, 4.4 - f % 2, 4, 2.4))),
    ];

    private static IEnumerable<(string Name, string[] Rows, Tone Tone, Tone Trim)> Hats =>
    [
        ("cap", ["............", "...UUUUUU...", "..UUUlUUUU..", "..uUUUUUUUU.", "..uuaaaaaaaa"], Blood, Wood),
        ("helmet", [
            "............", "...UUUUUUl..", "..uUUUUUUUl.", ".uUUUUUUUUUl", ".uUUaaaaaaal", ".uU.........",
            ".uU........."
        ], Metal, Gold),
    ];

    private static IEnumerable<(string Name, Tone Cloth, Tone Trim, string[]? Body)> Jackets =>
    [
        ("jacket", Wood, Snow, ["..uUUAAUUl..", ".suUUAAUUlS.", ".SuUUAAUUlS.", ".SuUUAAUUlS.", "..uUUUUUUl.."]),
        ("vest", Metal, Iron, [".uuUUUUUUll.", "uuuUAAUAAlll", ".SuUAAUAAlS.", ".SuUUUUUUlS.", "..uAAAAAAl.."]),
        ("uniform", Night, Gold, [".AAUUAAUUAA.", ".suURAAUUlS.", ".SuUCAAUUlS.", ".SuUUAAUUlS.", "..uAAAAAAl.."]),
    ];

    private static IEnumerable<(string Name, string[] Rows, Tone Tone, Tone Trim)> Weapons =>
    [
        ("pistol", ["UUUUUU", "uAAUul", "uu....", "uu...."], Bright, Blue),
        ("carbine", ["..UUUUUU..", "uuUAAAUUUl", "uu.uu....."], Bright, Blue),
        ("rifle", ["...UUU......", "aaUUUUUUUlll", "aa.uu......."], Metal, Wood),
        ("blade", ["..a.......", "aaAUUUUUUl", "..auuuuu.."], Snow, Gold),
        ("gauntlet", ["UUUUl", "UuUul", "UUUUl", ".aaa."], Blood, Gold),
    ];

    /// <summary>Cut out of a figure that wears it, so that it joins the other parts without a seam.</summary>
    private static void Dress(Sheet sheet, string name, CrewMember member, bool isLegs)
    {
        foreach (var (pose, action) in CrewMember.Poses)
        {
            var parts = member.Parts(action);
            sheet.Add($"worn.{name}.{pose}", isLegs ? parts.Legs : parts.Body, pivot: "0.5,0");
        }
    }

    private static Canvas Paint(int width, int height, int x, string[] rows, Tone tone, Tone trim) =>
        new Canvas(width, height).Pattern(x, 1, rows, letter => letter switch
        {
            'U' => tone.Base,
            'u' => tone.Dark,
            'l' => tone.Light,
            'A' => trim.Base,
            'a' => trim.Dark,
            _ => Ink.Clear,
        }).Outline(Pitch);
}
