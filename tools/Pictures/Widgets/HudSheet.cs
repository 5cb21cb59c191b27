using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

/// <summary>
/// One surface for everything over the home scene: opaque, flat, cut corners, light on the upper edge.
/// </summary>
public static class HudSheet
{
    private static readonly string[] States = ["", ".highlighted", ".pressed", ".disabled"];
    private static readonly Ink Teal = Deep.Toward(Pitch, 25);

    public static Sheet Draw()
    {
        var sheet = new Sheet("builtin/hud", 256)
            .Add("hud.glass", Pane(18, 18, Navy, Hull, Steel), 6)
            .Add("hud.glass.chosen", Pane(18, 18, Dusk, Deep, Cyan), 6)
            .Add("hud.badge", new Canvas(13, 13).Fill(Box(0, 0, 13, 13, 3), Pitch).Fill(Box(1, 1, 11, 11, 2), Red), 6)
            .Add("hud.dot", new Canvas(9, 9).Fill(Box(0, 0, 9, 9, 2), Pitch).Fill(Box(1, 1, 7, 7, 2), Green))
            .Add("hud.arrow.up",
                new Canvas(9, 5).Pattern(0, 0, "....7....", "...777...", "..77777..", ".7777777.", "777777777"))
            .Add("hud.pointer", new Canvas(5, 9).Fill(Poly(0, 4.5, 5, 0, 5, 9), White))
            .Add("hud.guide", Guide()).Add("hud.guide.up", GuideUp())
            .Add("hud.hand", Hand(), pivot: "0.31,1").Add("hud.ripple",
                new Canvas(33, 33).Fill(Ring(0, 0, 33, 2), White).Fill(Ring(6, 6, 21, 1), White.Fade(150)))
            .Add("bank.purse", BankSheet.Purse())
            .Add("hud.tail",
                new Canvas(15, 9).Fill(Poly(0, 9, 7.5, 0, 15, 9), Pitch).Fill(Poly(2, 9, 7.5, 2, 13, 9), Frost))
            .Add("hud.selection", Selection(Cyan), 10).Add("hud.selection.good", Selection(Green), 10)
            .Add("hud.selection.bad", Selection(Red), 10)
            .Add("hud.cell.good", Cell(Green, 115, 3)).Add("hud.cell.bad", Cell(Red, 36, 0))
            .Add("hud.ready", Bubble()).Add("hud.time", Pane(18, 15, Pitch, Amber.Toward(Rust, 35), Amber), 6);
        foreach (string state in States)
        {
            sheet.Add("hud.steel" + state, Key(state, Dusk, Hull, Steel), 6);
            sheet.Add("hud.blue" + state, Key(state, Teal, Deep.Toward(Cyan, 45), Cyan), 6);
            sheet.Add("hud.green" + state, Key(state, Moss, Green.Toward(Moss, 35), Green), 6);
            sheet.Add("hud.amber" + state, Key(state, Rust, Amber.Toward(Rust, 35), Amber), 6);
            sheet.Add("hud.red" + state, Key(state, Wine, Red.Toward(Wine, 35), Red), 6);
        }
        // Their other pictures come with the world.
        sheet.Add("hud.tab.middle", Tab("middle", 46, ""));
        foreach (var (side, width) in new[] { ("left", 52), ("middle", 46), ("right", 52) })
            sheet.Add($"hud.tab.{side}.highlighted", Tab(side, width, ".highlighted"));
        return sheet;
    }

    /// <summary>A tab on the upper edge of the inventory; its outer ends lean.</summary>
    public static Canvas Tab(string side, int width, string state)
    {
        double left = side == "left" ? 9 : 0, right = side == "right" ? 9 : 0;
        Shape Body(double edge) => Poly(left + edge, edge, width - right - edge, edge,
            width - edge * (right > 0 ? 1.4 : 1), 28, edge * (left > 0 ? 1.4 : 1), 28);
        var (face, line) = Shade(state, Dusk, Steel);
        return new Canvas(width, 28).Fill(Body(0), Hull).Fill(Body(1), face).Fill(Body(1) & Box(0, 1, width, 1), line);
    }

    /// <summary>Shows that a room has something to collect, and points at it.</summary>
    private static Canvas Bubble()
    {
        var (body, tip) = (Box(0, 0, 30, 28, 2), Poly(10, 27, 20, 27, 15, 33));
        return new Canvas(30, 33).Fill(body, Green).Fill(tip, Green).Fill(Box(1, 1, 28, 26, 1), Moss)
            .Fill(Poly(11.5, 26, 18.5, 26, 15, 31), Moss).Fill(Box(3, 0, 24, 1), Green.Toward(White, 40));
    }

    /// <summary>A glove that shows what to tap; its finger's tip is the pivot.</summary>
    private static Canvas Hand() => new Canvas(24, 32)
        .Solid(Poly(1, 14, 4, 12, 7, 16, 7, 22, 4, 20), Snow).Solid(Box(5, 13, 16, 10, 2), Snow)
        .Solid(Box(17, 12, 4, 8, 1), Snow).Solid(Box(13, 10, 4, 9, 1), Snow).Solid(Box(9, 9, 4, 9, 1), Snow)
        .Solid(Box(5, 1, 5, 17, 1), Snow).Fill(Box(6, 16, 14, 5), Frost).Fill(Box(6, 14, 3, 5), Frost)
        .Solid(Box(6, 23, 14, 7, 1), Blue).Fill(Box(6, 23, 14, 1), Deep).Outline(Pitch);

    /// <summary>Leads the player to the next thing to press.</summary>
    private static Canvas Guide()
    {
        Shape Arrow(double edge) => Poly(6 + edge, edge, 14 - edge, edge, 14 - edge, 10 + edge, 20 - 2.4 * edge,
            10 + edge, 10, 21 - 1.6 * edge, 2.4 * edge, 10 + edge, 6 + edge, 10 + edge);
        return new Canvas(20, 21).Fill(Arrow(0), Pitch).Fill(Arrow(1), Amber)
            .Fill(Arrow(1) & Box(0, 0, 9, 21), Amber.Toward(White, 45));
    }

    /// <summary>The guide's arrow that points up. It is smaller, since it stands between two rows of buttons.</summary>
    private static Canvas GuideUp()
    {
        var (arrow, inner) = (Poly(7, 0, 14, 7, 10, 7, 10, 12, 4, 12, 4, 7, 0, 7),
            Poly(7, 1.6, 11.6, 6, 9, 6, 9, 11, 5, 11, 5, 6, 2.4, 6));
        return new Canvas(14, 12).Fill(arrow, Pitch).Fill(inner, Amber)
            .Fill(inner & Box(0, 0, 7, 12), Amber.Toward(White, 45));
    }

    public static Canvas Key(string state, Ink face, Ink edge, Ink shine)
    {
        var (shown, lit) = Shade(state, face, shine);
        return Pane(18, 18, shown, state == ".disabled" ? Coal : edge, lit);
    }

    private static (Ink Face, Ink Line) Shade(string state, Ink face, Ink line) => state switch
    {
        ".highlighted" => (face.Toward(line, 22), line.Toward(White, 40)),
        ".pressed" => (face.Toward(Pitch, 45), face),
        ".disabled" => (Navy.Toward(Coal, 40), Coal),
        _ => (face, line),
    };

    public static Canvas Pane(int width, int height, Ink glass, Ink edge, Ink shine) => new Canvas(width, height)
        .Fill(Box(0, 0, width, height, 2), edge).Fill(Box(3, 0, width - 6, 1), shine)
        .Fill(Box(1, 1, width - 2, height - 2, 1), glass);

    /// <summary>Lies over a cell while a room is placed; where it can't go, the cell is hatched.</summary>
    private static Canvas Cell(Ink ink, byte strength, int shine)
    {
        var cell = new Canvas(23, 23).Fill(Box(0, 0, 23, 23), ink with { A = strength });
        for (int i = -20; shine == 0 && i < 23; i += 6)
            cell.Fill(Line(1.6, i, 23, i + 23, 0) & Box(1, 1, 21, 21), ink with { A = 70 });
        return cell.Fill(Box(0, 0, 23, 23) - Box(1, 1, 21, 21),
            ink.Toward(White, shine * 15) with { A = (byte)(shine == 0 ? 110 : 230) });
    }

    private static Canvas Selection(Ink ink)
    {
        var frame = new Canvas(24, 24).Fill(Box(0, 0, 24, 24) - Box(2, 2, 20, 20), ink);
        return frame.Fill((Box(0, 0, 7, 2) + Box(0, 0, 2, 7)).Twin(24).TwinDown(24), White);
    }
}
