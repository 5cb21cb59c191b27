using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

/// <summary>Things to own, 24 × 24, each on the 22 × 22 pixels inside its outline.</summary>
public static partial class ItemSheet
{
    private const int Size = 24;

    public static Sheet Draw()
    {
        var sheet = new Sheet("world/sprites/items");
        foreach (var (name, paint) in Ammunition.Concat(Gear).Concat(Modules).Concat(Goods))
        {
            var canvas = new Canvas(Size, Size);
            paint(canvas);
            sheet.Add($"item.{name}", canvas.Outline(Pitch));
        }
        foreach (var (key, glyph) in new[] { ("gas", "gas"), ("mineral", "mineral"), ("gem", "gem"), ("supply",
            "supply"), ("ticket", "ticket"), ("gift", "gift"), ("letter", "mail"), ("forge", "hammer") })
            sheet.Add($"item.{key}", Glyph.Draw(glyph, Size));
        foreach (var promise in (string[])
        [
            "mineral", "gas", "trend", "chart", "pencil", "target", "drop", "bag", "research", "paint", "forward",
            "crew"
        ])
            sheet.Add($"item.slip.{promise}", Slip(promise));
        AtWork(sheet);
        Flying(sheet);
        Held(sheet);
        return sheet;
    }

    private static void Rocket(Canvas canvas, Tone nose, Tone body, double girth = 4) => canvas
        .Solid(Line(girth * 0.8, 5, 19, 8, 16) + Line(2, 3, 15, 8, 16) + Line(2, 9, 21, 8, 16), nose)
        .Solid(Line(girth, 8, 16, 16, 8), body, 2).Solid(Poly(21.5, 2.5, 19, 10 + girth / 4, 14 - girth / 4, 5), nose);

    private static Dictionary<string, Action<Canvas>> Ammunition => new()
    {
        ["missile1"] = c => Rocket(c, Blood, Snow),
        ["missile2"] = c => { Rocket(c, Gold, Metal, 5); c.Fill(Line(1.4, 10, 11, 13, 14), Amber); },
        ["missile3"] = c => { Rocket(c, Magic, Iron, 6); c.Fill(EffectPainter.Round(12, 12, 2), Lilac); },
        ["empMissile"] = c =>
        {
            Rocket(c, Blue, Snow,
            5); c.Fill(Poly(13, 8, 9, 13, 12, 13, 10, 17, 15, 11.6, 12.4, 11.6), Cyan);
        },
        ["fireMissile"] = c => { Rocket(c, Fire, Stone, 5); c.Fill(EffectPainter.Round(12, 12, 1.8), Amber); },
        ["poisonMissile"] = c => { Rocket(c, Life, Iron, 5); c.Fill(EffectPainter.Round(12, 12, 1.8), Green); },
        ["craft1"] = c => c.Solid(Poly(2, 4, 9, 9, 9, 15, 2, 20), Metal)
            .Solid(Poly(4, 9, 14, 8, 22, 12, 14, 16, 4, 15), Snow, 2).Fill(Box(13, 11, 4, 2), Cyan),
        ["craft2"] = c =>
            c.Solid(Poly(1, 2, 13, 7, 4, 10).Twin(0) + Poly(1, 2, 13, 7, 4, 10) + Poly(1, 22, 13, 17, 4, 14), Blood)
                .Solid(Poly(3, 8, 14, 8, 22, 12, 14, 16, 3, 16), Bright, 2).Fill(Box(12, 11, 5, 2), Amber),
        ["craft3"] = c => c.Solid(Oval(1, 9, 22, 9), Metal, 2).Solid(Oval(6, 4, 12, 10), Life, 2)
            .Fill(Box(4, 13, 2, 2) + Box(11, 14, 2, 2) + Box(18, 13, 2, 2), Amber),
        ["android1"] = c => c.Solid(Box(6, 3, 12, 8, 1), Bright).Fill(Box(9, 6, 2, 2) + Box(13, 6, 2, 2), Cyan)
            .Solid(Box(5, 12, 14, 6, 1), Metal).Solid(Box(6, 19, 4, 3) + Box(14, 19, 4, 3), Stone)
            .Solid(Box(2, 12, 3, 6) + Box(19, 12, 3, 6), Bright),
        ["android2"] = c => c.Solid(Box(5, 2, 14, 8, 2), Blood).Fill(Box(7, 5, 10, 2), Amber)
            .Solid(Box(4, 11, 16, 7, 1), Iron, 2).Solid(Box(5, 19, 5, 3) + Box(14, 19, 5, 3), Stone)
            .Solid(Box(1, 11, 3, 8) + Box(20, 11, 3, 8), Blood),
        ["shell"] = c => c.Solid(Box(4, 9, 6, 13) + Oval(4, 3, 6, 13), Gold)
            .Solid(Box(13, 9, 6, 13) + Oval(13, 3, 6, 13), Gold).Fill(Box(4, 17, 6, 1) + Box(13, 17, 6, 1), Rust),
    };

    private static Dictionary<string, Action<Canvas>> Gear => new()
    {
        ["helmet"] = c => c.Solid(Oval(3, 3, 18, 18) & Box(0, 0, 24, 17), Metal, 2).Solid(Box(10, 9, 12, 7, 2), Blue)
            .Fill(Box(12, 10, 5, 1), White).Solid(Box(3, 16, 17, 4, 1), Iron),
        ["cap"] = c => c.Solid(Oval(3, 5, 15, 15) & Box(0, 0, 24, 14), Blood, 2).Solid(Box(3, 13, 20, 3, 1), Blood)
            .Fill(Box(8, 8, 4, 3), Amber),
        ["vest"] = c => c.Solid(Poly(3, 3, 8, 2, 12, 6, 16, 2, 21, 3, 20, 21, 4, 21), Metal, 2)
            .Fill(Box(11, 7, 2, 14), Pitch).Fill(Box(6, 12, 4, 4) + Box(14, 12, 4, 4), Hull)
            .Fill(Box(6, 12, 4, 1) + Box(14, 12, 4, 1), Plate),
        ["uniform"] = c => c.Solid(Poly(3, 3, 8, 2, 12, 6, 16, 2, 21, 3, 20, 21, 4, 21), Night, 2)
            .Fill(Box(3, 3, 5, 2) + Box(16, 3, 5, 2), Amber).Fill(Box(11, 7, 2, 14), Amber).Fill(Box(5, 10, 4, 2), Red)
            .Fill(Box(5, 12, 4, 2), Cyan),
        ["jacket"] = c => c.Solid(Poly(8, 2, 16, 2, 22, 7, 20, 14, 18, 13, 18, 21, 6, 21, 6, 13, 4, 14, 2, 7), Wood, 2)
            .Fill(Box(11, 4, 2, 17), Peach).Fill(Box(7, 14, 3, 1) + Box(14, 14, 3, 1), Bark),
        ["boots"] = c => c.Solid(Poly(3, 3, 9, 3, 9, 14, 13, 17, 13, 20, 3, 20), Wood, 2)
            .Solid(Poly(12, 5, 18, 5, 18, 14, 22, 17, 22, 21, 12, 21), Wood, 2)
            .Fill(Box(3, 19, 10, 2) + Box(12, 20, 10, 1), Pitch).Fill(Box(12, 7, 6, 1), Amber),
        ["trousers"] = c => c.Solid(Poly(5, 2, 19, 2, 20, 21, 14, 21, 12, 10, 10, 21, 4, 21), Iron, 2)
            .Fill(Box(5, 3, 14, 2), Umber).Fill(Box(11, 3, 2, 2), Amber),
        ["pistol"] = c => c.Solid(Box(3, 6, 17, 6, 1), Bright, 2).Solid(Poly(4, 12, 10, 12, 9, 20, 3, 20), Wood)
            .Fill(Box(7, 8, 8, 2), Cyan).Fill(Box(20, 7, 2, 3), Blood.Base),
        ["rifle"] = c => c.Solid(Poly(1, 13, 6, 9, 6, 15, 2, 18), Wood).Solid(Box(5, 8, 13, 6), Metal, 2)
            .Solid(Box(17, 9, 6, 3), Stone).Solid(Box(9, 4, 7, 3), Iron).Solid(Box(9, 14, 3, 6), Iron)
            .Fill(Box(7, 10, 6, 1), Green),
        ["carbine"] = c => c.Solid(Poly(2, 14, 7, 9, 7, 15, 4, 19), Wood).Solid(Box(6, 8, 13, 6, 1), Bright, 2)
            .Solid(Box(18, 9, 4, 3), Iron).Fill(Box(8, 10, 8, 2), Cyan).Solid(Box(10, 14, 3, 5), Stone),
        ["blade"] = c => c.Solid(Line(3.4, 8, 16, 20, 4), Blue, 2).Fill(Line(1, 8, 16, 20, 4), White)
            .Solid(Line(2.4, 5, 13, 11, 19), Gold).Solid(Line(3, 7, 17, 3, 21), Iron),
        ["gauntlet"] = c => c.Solid(Box(5, 12, 11, 10, 1), Metal, 2).Solid(Box(4, 4, 14, 10, 3), Blood, 2)
            .Fill(Box(8, 4, 1, 5) + Box(12, 4, 1, 5), Wine).Fill(Box(6, 17, 9, 2), Amber),
        ["medkit"] = c => c.Solid(Box(8, 2, 8, 4, 1), Stone).Solid(Box(2, 6, 20, 15, 1), Snow, 2)
            .Fill(Box(10, 8, 4, 11) + Box(6, 11, 12, 4), Red),
        ["amulet"] = c => c.Fill(Line(1.2, 4, 2, 6, 9, 12, 13, 18, 9, 20, 2), Amber)
            .Solid(Poly(12, 11, 17, 15, 12, 22, 7, 15), Magic, 2),
        ["jetpack"] = c => c.Solid(Box(3, 3, 8, 14, 2), Bright, 2).Solid(Box(13, 3, 8, 14, 2), Bright, 2)
            .Fill(Box(3, 8, 8, 1) + Box(13, 8, 8, 1), Red).Solid(Poly(5, 17, 9, 17, 7, 23), Gold)
            .Solid(Poly(15, 17, 19, 17, 17, 23), Gold),
        ["petCat"] = c => c.Solid(Poly(4, 3, 8, 6, 13, 6, 17, 3, 17, 14, 4, 14) + Oval(5, 11, 13, 11)
                + Line(2.4, 17, 19, 21, 16, 20, 11), Fire, 2)
            .Fill(Box(7, 9, 2, 2) + Box(12, 9, 2, 2), Pitch).Fill(Box(10, 11, 1, 1), Rose),
        ["petDrone"] = c => c.Solid(Box(1, 4, 8, 2) + Box(15, 4, 8, 2), Stone)
            .Solid(Box(4, 5, 2, 4) + Box(18, 5, 2, 4), Stone).Solid(Oval(5, 7, 14, 13), Snow, 2)
            .Fill(Oval(9, 10, 7, 7), Deep).Fill(Box(11, 12, 3, 3), Cyan),
        ["petSlime"] = c => c.Solid(Oval(3, 6, 18, 20) & Box(0, 0, 24, 21), Life, 3)
            .Fill(Box(8, 13, 2, 3) + Box(14, 13, 2, 3), Pitch).Fill(Box(7, 9, 3, 2), White),
    };
}
