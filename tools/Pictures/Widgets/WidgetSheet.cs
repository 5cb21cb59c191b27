using static Quorvane.Pictures.Frame;
using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

/// <summary>Frames, buttons and bars of every panel: dark glass, a bright edge on top, a shadow below.</summary>
public static partial class WidgetSheet
{
    public static Sheet Draw()
    {
        var sheet = new Sheet("builtin/widgets");
        Frames(sheet);
        Buttons(sheet);
        Controls(sheet);
        Marks(sheet);
        People(sheet);
        return sheet;
    }

    /// <summary>To be tinted.</summary>
    private static readonly Ink PureWhite = new(255, 255, 255);

    private static void Frames(Sheet sheet)
    {
        sheet.Add("window", Window(40, 40, Steel, Frost), 12)
            .Add("window.band", Window(40, 40, Steel, Frost, Band).Crop(0, 0, 40, 24).Fill(Box(2, 22, 36, 1), Steel)
                .Fill(Box(1, 23, 38, 1), Pitch), new Border(8, 2, 8, 8))
            .Add("alert", Window(40, 40, Red, Rose), 12)
            .Add("glass", Plane(16, Navy, Hull, Steel, 3), 5)
            .Add("scene.plate", Plane(16, Pitch.Toward(Navy, 30).Fade(230), Hull, Steel, 3), 5)
            .Add("panel", Glass(24, 24, 2, Hull, Steel, Dusk), 7)
            .Add("inset", Inset(16, 16, Pitch), 5)
            .Add("stage", Frame.Cell(16, Stage, Abyss), 5)
            .Add("chip", new Canvas(12, 12).Fill(Box(0, 0, 12, 12, 1), Pitch.Fade(224)), 4)
            .Add("rim", new Canvas(12, 12).Fill(Box(0, 0, 12, 12) - Box(1, 1, 10, 10), PureWhite), 4)
            .Add("tooltip", Glass(24, 24, 2, Plate, White, Pitch), 7)
            .Add("notice", Glass(24, 24, 2, Amber, Straw, Navy), 7)
            .Add("cell", Sheeted(Card, Card.Toward(Hull, 35), Hull), 5)
            .Add("cell.highlighted", Sheeted(Dusk, Hull, Steel), 5)
            .Add("cell.pressed", Sheeted(Navy, Dusk, Dusk), 5)
            .Add("cell.selected", Sheeted(Chosen, Cyan, Cyan), 5)
            .Add("cell.disabled", Sheeted(Navy, Dusk, Dusk), 5)
            // made green by its row
            .Add("cell.own", Sheeted(new(60, 62, 230), new(90, 150, 160), new(255, 200, 170)), 5)
            .Add("goal", Sheeted(Card, Card.Toward(Hull, 35), Hull), 5)
            .Add("goal.complete", Sheeted(Navy.Toward(Moss, 60), Moss, Green), 5)
            .Add("goal.fleet", Sheeted(Dusk.Toward(Deep, 35), Deep, Cyan), 5)
            .Add("goal.global", Sheeted(Navy.Toward(Plum, 50), Plum, Violet), 5)
            .Add("goal.tint", Sheeted(new(90, 90, 90), new(120, 120, 120), new(180, 180, 180)), 5)
            .Add("slot", Slot(Steel), 5)
            .Add("slot.empty", Inset(20, 20, Navy), 5)
            .Add("slot.selected", Slot(Cyan), 5)
            .Add("selection", Brackets(20, Cyan), 7)
            .Add("selection.thin", new Canvas(8, 8).Fill(Box(0, 0, 8, 8) - Box(1, 1, 6, 6), Cyan), 3)
            .Add("shadow", Shadow(), 8)
            .Add("divider", new Canvas(8, 2).Fill(Box(0, 0, 8, 1), Pitch).Fill(Box(0, 1, 8, 1), Hull),
                new Border(2, 0, 2, 0))
            .Add("white", new Canvas(4, 4).Fill(Box(0, 0, 4, 4), PureWhite), 1)
            .Add("gradient.down", Gradient(16, false))
            .Add("gradient.right", Gradient(16, true));
    }

    private static Canvas Shadow()
    {
        var canvas = new Canvas(24, 24);
        for (int ring = 0; ring < 4; ring++)
        {
            var area = Box(ring * 2, ring * 2, 24 - ring * 4, 24 - ring * 4, 5 - ring);
            canvas.Erase(area).Fill(area, Pitch.Fade(36 * (ring + 1)));
        }
        return canvas;
    }

    /// <summary>White that fades away in steps, to be tinted.</summary>
    private static Canvas Gradient(int steps, bool across)
    {
        var canvas = across ? new Canvas(steps * 2, 4) : new Canvas(4, steps * 2);
        for (int i = 0; i < steps; i++)
            canvas.Fill(across ? Box(i * 2, 0, 2, 4) : Box(0, i * 2, 4, 2),
                new Ink(255, 255, 255, (byte)(255 - i * 255 / steps)));
        return canvas;
    }
}
