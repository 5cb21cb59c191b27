using static Quorvane.Pictures.Frame;
using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

public static partial class WidgetSheet
{
    private static void Controls(Sheet sheet)
    {
        Border bar = new(4, 4, 4, 4);
        sheet.Add("bar", Groove(16, 10), bar);
        foreach (var (name, tone) in new[] { ("green", Life), ("blue", Blue), ("red", Blood), ("amber", Gold) })
            sheet.Add($"bar.{name}", Liquid(tone), new Border(2, 2, 2, 2));

        sheet.Add("slider", Groove(16, 8), new Border(4, 3, 4, 3)).Add("scroll", Groove(10, 16), bar)
            .Add("scroll.grip", new Canvas(4, 5).Fill(Box(0, 0, 4, 1) + Box(0, 2, 4, 1) + Box(0, 4, 4, 1), Dusk));
        foreach (string state in States)
        {
            sheet.Add($"slider.handle{state}", Knob(16, 18, state))
                .Add($"scroll.thumb{state}", Thumb(state), new Border(3, 6, 3, 6))
                .Add($"checkbox.off{state}", Field(16, 16, state))
                .Add($"checkbox.on{state}",
                    Field(16, 16, state).Pattern(3, 3, Recolor(Tick, state == ".disabled" ? 'u' : 'g')))
                .Add($"dropdown{state}", DropDown(state), new Border(6, 6, 20, 6));
        }
        sheet.Add("dropdown.list", Glass(24, 24, 1, Steel, Plate, Pitch), 7)
            .Add("input", Field(20, 20, ""), 6)
            .Add("input.highlighted", Field(20, 20, ".highlighted"), 6)
            .Add("input.focused", Field(20, 20, ".selected"), 6)
            .Add("input.disabled", Field(20, 20, ".disabled"), 6)
            .Add("input.wrong", Field(20, 20, ".wrong"), 6);
    }

    private static Canvas Knob(int width, int height, string state) =>
        Key(width, height, new(Hull, Plate, White), state)
            .Fill(Box(width / 2 - 2, 6, 1, height - 12) + Box(width / 2 + 1, 6, 1, height - 12), Hull);

    private static Canvas Thumb(string state)
    {
        var (dark, face, light) = state switch
        {
            ".highlighted" => (Hull, Plate, White),
            ".pressed" => (Pitch, Hull, Steel),
            ".selected" => (Deep, Cyan, Ice),
            ".disabled" => (Pitch, Coal, Coal),
            _ => (Dusk, Steel, Frost),
        };
        return new Canvas(10, 18).Fill(Box(1, 1, 8, 16, 2), dark).Fill(Box(1, 1, 7, 15, 2), face)
            .Fill(Box(3, 1, 4, 1) + Box(1, 3, 1, 11), light);
    }

    private static Canvas DropDown(string state)
    {
        var canvas = Field(36, 22, state).Fill(Box(17, 2, 1, 18), state == ".disabled" ? Coal : Steel);
        return canvas.Fill(Box(18, 2, 16, 18), Dusk).Fill(Box(18, 2, 16, 1), Hull)
            .Pattern(22, state == ".pressed" ? 10 : 9, Recolor(DownArrow, state == ".disabled" ? 'u' : '7'));
    }
}
