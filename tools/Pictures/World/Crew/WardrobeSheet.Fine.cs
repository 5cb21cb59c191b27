using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

/// <summary>The same gear at three times the resolution.</summary>
public static partial class WardrobeSheet
{
    private static IEnumerable<(string Name, Action<Canvas> Draw)> FineHats =>
    [
        ("cap", c => c.Solid(Oval(6, 1, 23, 22) & Box(0, 0, 34, 11), Blood, 2)
            .Solid(Poly(6, 10, 29, 10, 34, 13, 7, 13), Blood).Fill(Poly(18.5, 3.5, 21, 6, 18.5, 8.5, 16, 6), Rose)),
        ("helmet", c => c.Solid((Oval(4, 0, 27, 26) & Box(0, 0, 34, 13)) + Box(4, 12, 5, 8), Metal, 2)
            .Fill(Box(9, 10, 22, 2), Amber).Fill(Box(9, 12, 22, 1), Orange)),
    ];

    private static IEnumerable<(string Name, int Width, int Height, Action<Canvas> Draw)> FineWeapons =>
    [
        ("pistol", 24, 18, c => c.Solid(Poly(3, 8, 9, 8, 8, 15, 3, 15), Wood).Solid(Box(3, 3, 16, 6, 1), Bright)
            .Fill(Box(6, 5, 7, 2), Cyan).Fill(Box(19, 4, 2, 3), Steel)),
        ("carbine", 36, 15, c => c.Solid(Poly(3, 6, 9, 5, 9, 9, 5, 12, 3, 12), Wood).Solid(Box(13, 9, 4, 4), Stone)
            .Solid(Box(8, 3, 19, 6, 1), Bright).Fill(Box(12, 5, 10, 2), Cyan).Solid(Box(27, 4, 6, 3), Metal)),
        ("rifle", 42, 15, c => c.Solid(Poly(3, 7, 10, 6, 10, 9, 5, 12, 3, 12), Wood).Solid(Box(14, 9, 4, 4), Iron)
            .Solid(Box(9, 5, 19, 5, 1), Metal).Solid(Box(12, 2, 9, 3, 1), Iron).Fill(Box(20, 3, 1, 1), Cyan)
            .Solid(Box(28, 6, 11, 2), Bright)),
        ("blade", 36, 15, c => c.Solid(Poly(12, 5, 30, 5, 33, 8, 28, 10, 12, 10), Snow).Fill(Box(13, 7, 15, 1), Plate)
            .Solid(Box(3, 6, 8, 3, 1), Wood).Solid(Box(10, 3, 3, 9, 1), Gold)),
        ("gauntlet", 21, 18, c => c.Solid(Box(5, 10, 10, 5), Gold).Solid(Box(3, 3, 15, 9, 2), Blood, 2)
            .Fill(Box(7, 3, 1, 5) + Box(11, 3, 1, 5) + Box(5, 9, 8, 1), Wine)),
    ];

    public static Sheet DrawFinely()
    {
        var sheet = new Sheet(Sheet.Fine + "wardrobe", 256);
        foreach (var (name, draw) in FineHats) sheet.Add($"worn.{name}", Painted(FigurePainter.Hat(), draw));
        foreach (var (name, width, height, draw) in FineWeapons)
            sheet.Add($"held.{name}", Painted(new(width, height), draw));
        foreach (var (name, wearer, isLegs) in Clothes)
            foreach (var (pose, action) in CrewMember.Poses)
            {
                var parts = FigurePainter.Parts(wearer, action);
                sheet.Add($"worn.{name}.{pose}", isLegs ? parts.Legs : parts.Body);
            }
        foreach (var (key, picture) in Draw().Sprites.Where(static sprite =>
            Companions.Any(one => sprite.Key.StartsWith($"worn.{one.Name}.", StringComparison.Ordinal))))
            sheet.Add(key, picture.Finer(3));
        return sheet.Add("crew.boots", Painted(new(42, 15), static c => Boot(Boot(c, 6), 24)))
            .Add("crew.robot.scrap",
                Painted(new(42, 15), static c => c.Solid(Poly(3, 14, 8, 8, 14, 6, 22, 5, 31, 8, 38, 14), Metal, 2)
                    .Solid(Box(12, 3, 11, 7, 1), Bright).Fill(Box(14, 5, 7, 3), Pitch).Fill(Box(18, 6, 2, 1), Cyan)
                    .Solid(Line(2, 26, 11, 32, 5), Stone).Fill(Box(31, 3, 3, 3, 1), Red).Solid(Box(6, 11, 6, 3), Gold)
                    .Solid(Box(27, 10, 5, 4, 1), Iron)));
    }

    private static Canvas Boot(Canvas canvas, int x) => canvas.Solid(Box(x, 3, 6, 9, 1) + Box(x, 8, 11, 5, 1), Wood)
        .Fill(Box(x, 13, 11, 1), Pitch.Toward(Bark, 50)).Fill(Box(x, 5, 6, 1), Bark);

    private static Canvas Painted(Canvas canvas, Action<Canvas> draw)
    {
        draw(canvas);
        return canvas.Outline(Pitch);
    }
}
