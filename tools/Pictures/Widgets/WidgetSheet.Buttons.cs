using static Quorvane.Pictures.Frame;
using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

public static partial class WidgetSheet
{
    private static readonly string[] States = ["", ".highlighted", ".pressed", ".selected", ".disabled"];

    private static readonly (string Name, Tone Tone)[] Colours =
    [
        ("green", Lit(Life)), ("blue", Lit(Blue)), ("red", Lit(Blood)), ("amber", Lit(Fire)),
        ("violet", Lit(Magic)), ("grey", new(Navy, Coal.Toward(Ash, 40), Silver)),
    ];

    private static void Buttons(Sheet sheet)
    {
        foreach (var (name, tone) in Colours)
            foreach (string state in States)
                sheet.Add($"button.{name}{state}", Key(24, 24, tone, state), new Border(7, 8, 7, 7));
        foreach (string state in States)
        {
            sheet.Add($"close{state}", Key(20, 20, Lit(Blood), state, Cross));
            sheet.Add($"back{state}", Key(20, 20, Lit(Blue), state, BackArrow));
            sheet.Add($"plus{state}", Key(20, 20, Lit(Life), state, PlusSign));
            sheet.Add($"minus{state}", Key(20, 20, Lit(Blue), state, MinusSign));
            sheet.Add($"tab.inactive{state}", Tab(Navy, Hull, state), new Border(7, 3, 7, 7));
        }
        sheet.Add("tab.active", Tab(Hull, Cyan, ""), new Border(7, 3, 7, 7));
    }
}
