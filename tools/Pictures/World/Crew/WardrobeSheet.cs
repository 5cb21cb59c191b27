using static Quorvane.Pictures.Palette;

namespace Quorvane.Pictures;

/// <summary>Gear as crew wears it: hats lie over the head, jackets and trousers take the place of the own ones, weapons are held.</summary>
public static class WardrobeSheet
{
    private static readonly Tone Leather = new(Bark, Umber, Clay);

    public static Sheet Draw()
    {
        var sheet = new Sheet("world/sprites/wardrobe", 128);
        foreach (var (name, rows, tone, trim) in Hats) sheet.Add($"worn.{name}", Paint(CrewMember.Width, CrewMember.HeadHeight, 1, rows, tone, trim));
        foreach (var (name, cloth, trim, body) in Jackets) Dress(sheet, name, cloth, Iron, trim, body, isLegs: false);
        foreach (var (name, legs) in new[] { ("boots", Leather), ("trousers", Iron) }) Dress(sheet, name, Metal, legs, Gold, null, isLegs: true);
        foreach (var (name, rows, tone, trim) in Weapons) sheet.Add($"held.{name}", Paint(rows[0].Length + 2, rows.Length + 2, 1, rows, tone, trim));
        return sheet;
    }

    private static IEnumerable<(string Name, string[] Rows, Tone Tone, Tone Trim)> Hats =>
    [
        ("cap", ["............", "...UUUUUU...", "..UUUlUUUU..", "..uUUUUUUUU.", "..uuaaaaaaaa"], Blood, Wood),
        ("helmet", ["............", "...UUUUUUl..", "..uUUUUUUUl.", ".uUUUUUUUUUl", ".uUUaaaaaaal", ".uU.........", ".uU........."], Metal, Gold),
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
        ("blade", ["......Ul", ".....Ul.", "a...Ul..", ".aaUl...", "..aa....", ".u..a..."], Snow, Gold),
        ("gauntlet", ["UUUUl", "UuUul", "UUUUl", ".aaa."], Blood, Gold),
    ];

    /// <summary>Cut out of a figure that wears it, so that it joins the other parts without a seam. Hands wear gloves.</summary>
    private static void Dress(Sheet sheet, string name, Tone cloth, Tone legs, Tone trim, string[]? body, bool isLegs)
    {
        var member = new CrewMember(name, ["SSSSSSSSSSSS"], Leather, Leather, cloth, legs, trim, body);
        foreach (var (pose, action) in new[] { ("standard", false), ("action", true) })
        {
            var parts = member.Parts(action);
            sheet.Add($"worn.{name}.{pose}", isLegs ? parts.Legs : parts.Body, pivot: "0.5,0");
        }
    }

    private static Canvas Paint(int width, int height, int x, string[] rows, Tone tone, Tone trim) => new Canvas(width, height).Pattern(x, 1, rows, letter => letter switch
    {
        'U' => tone.Base, 'u' => tone.Dark, 'l' => tone.Light, 'A' => trim.Base, 'a' => trim.Dark, _ => Ink.Clear,
    }).Outline(Pitch);
}
