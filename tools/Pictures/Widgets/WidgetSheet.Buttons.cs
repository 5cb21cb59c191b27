using static Quorvane.Pictures.Frame;
using static Quorvane.Pictures.Palette;

namespace Quorvane.Pictures;

public static partial class WidgetSheet
{
    private static readonly string[] States = ["", ".highlighted", ".pressed", ".selected", ".disabled"];

    private static readonly (string Name, Tone Tone)[] Colors =
    [
        ("green", Lit(Life)), ("blue", Lit(Blue)), ("red", Lit(Blood)), ("amber", Lit(Fire)),
        ("grey", new(Navy, Coal.Toward(Ash, 40), Silver)),
    ];

    private static void Buttons(Sheet sheet)
    {
        foreach (var (name, tone) in Colors)
            foreach (string state in States)
                sheet.Add($"button.{name}{state}", Key(24, 24, tone, state), new Border(7, 8, 7, 7));
        foreach (string state in States)
        {
            sheet.Add($"button.quiet{state}", Quiet(state), new Border(3, 4, 3, 4));
            sheet.Add($"button.tint{state}", Tinted(state), new Border(3, 4, 3, 4));
            sheet.Add($"close{state}", Key(20, 20, Lit(Blood), state, Cross));
            sheet.Add($"back{state}", Key(20, 20, Lit(Blue), state, BackArrow));
            sheet.Add($"plus{state}", Key(20, 20, Lit(Life), state, PlusSign));
            sheet.Add($"minus{state}", Key(20, 20, Lit(Blue), state, MinusSign));
            sheet.Add($"tab.inactive{state}", Tab(Navy, Hull, state), new Border(7, 3, 7, 7));
        }
        sheet.Add("tab.active", Tab(Hull, Cyan, ""), new Border(7, 3, 7, 7));
    }

    /// <summary>
    /// A button for lists and for the place beside the main button: it must not shout louder than the names.
    /// </summary>
    private static Canvas Quiet(string state) => state switch
    {
        ".highlighted" => Plane(16, Hull.Toward(Dusk, 45), Steel, Plate, 1),
        ".pressed" => Plane(16, Navy, Hull, Dusk, 1),
        ".selected" => Plane(16, Chosen, Cyan, Cyan, 1),
        ".disabled" => Plane(16, Navy, Dusk, Dusk, 1),
        _ => Plane(16, Dusk, Hull, Steel, 1),
    };

    /// <summary>Grey, for colours that code sets.</summary>
    private static Canvas Tinted(string state)
    {
        var (face, top) = state switch
        {
            ".highlighted" => (110, 255),
            ".pressed" => (60, 120),
            ".disabled" => (50, 90),
            _ => (76, 255)
        };
        return Plane(16, Gray(face), Gray(face + 40), Gray(top), 1);
        static Ink Gray(int light) => new((byte)light, (byte)light, (byte)light);
    }
}
