using static Quorvane.Pictures.EffectPainter;
using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

/// <summary>
/// What flies between ships, nose to the right. Each has an outline of its own, for it is seen small and for a moment.
/// </summary>
public static partial class ItemSheet
{
    private static void Flying(Sheet sheet)
    {
        foreach (var (kind, things) in new[] { ("missile", Missiles), ("craft", Crafts) })
            foreach (var (name, width, height, paint) in things)
                sheet.Add($"{kind}.{name}", Painted(width, height, paint)).Add($"item.{kind}.{name}",
                    InStore(width, height, paint));
        foreach (var (name, tone) in new[]
        {
            ("blue", Blue), ("red", Blood), ("green", Life), ("amber", Gold), ("violet", Magic)
        })
            sheet.Add($"bolt.{name}", new Canvas(18, 5).Fill(Box(0, 0, 18, 5, 2), tone.Base)
                .Fill(Box(4, 1, 13, 3, 1), tone.Light).Fill(Box(9, 2, 7, 1), White));
        sheet.Add("bolt.sting", Sting(Orange, Amber)).Add("bolt.sting.summer", Sting(Deep, Cyan))
            .Add("bolt.spark",
                new Canvas(11, 11).Fill(Star(5.5, 5.5, 5.5, 1.6, 4), Green).Fill(Star(5.5, 5.5, 3.4, 1.2, 4), White))
            .Add("bolt.flak", new Canvas(9, 9).Fill(Round(4.5, 4.5, 4.5), Orange).Fill(Round(4.5, 4.5, 3), Coal)
                .Fill(Box(3, 3, 1, 1), Silver))
            .Add("RedLaser", new Canvas(24, 3).Fill(Box(0, 0, 24, 3), Red).Fill(Box(0, 1, 24, 1), White));
    }

    private static Canvas Sting(Ink tail, Ink body) =>
        new Canvas(13, 3).Fill(Box(0, 1, 9, 1), tail).Fill(Box(5, 0, 5, 3), body).Fill(Box(7, 1, 6, 1), White);

    /// <summary>A missile or craft for other drawings.</summary>
    internal static Canvas Thing(string name)
    {
        var (_, width, height, paint) = Missiles.Concat(Crafts).First(thing => thing.Name == name);
        return Painted(width, height, paint);
    }

    private static Canvas Painted(int width, int height, Action<Canvas> paint, double zoom = 1)
    {
        var canvas = new Canvas((int)Math.Ceiling(width * zoom), (int)Math.Ceiling(height * zoom)) { Zoom = zoom };
        paint(canvas);
        return canvas.Outline(Pitch);
    }

    /// <summary>The same thing as it lies in store: what is too long is drawn smaller, never squeezed.</summary>
    private static Canvas InStore(int width, int height, Action<Canvas> paint)
    {
        var thing = Painted(width, height, paint, Math.Min(1, Size / (double)Math.Max(width, height)));
        return new Canvas(Size, Size).Stamp(thing, (Size - thing.Width) / 2, (Size - thing.Height) / 2);
    }

    private static Canvas Fins(Canvas canvas, int height, Tone tone) =>
        canvas.Solid(Poly(1, 1, 7, 3, 7, height - 3, 1, height - 1), tone);

    private static IEnumerable<(string Name, int Width, int Height, Action<Canvas> Paint)> Missiles =>
    [
        ("1", 22, 11, c => Fins(c, 11, Blood).Solid(Box(3, 3, 12, 5), Snow, 2).Solid(Poly(15, 3, 21, 5.5, 15, 8), Blood)
            .Fill(Box(10, 3, 1, 5), Red)),
        ("2", 25, 11, c => Fins(c, 11, Gold).Solid(Poly(12, 1, 16, 3, 16, 8, 12, 10), Gold)
            .Solid(Box(3, 3, 15, 5), Metal, 2).Solid(Poly(18, 3, 24, 5.5, 18, 8), Gold).Fill(Box(8, 3, 1, 5), Amber)),
        ("3", 27, 13, c => Fins(c, 13, Magic).Solid(Poly(9, 1, 18, 4, 18, 9, 9, 12), Magic)
            .Solid(Box(3, 4, 17, 5), Iron, 2).Solid(Poly(20, 3.5, 26, 6.5, 20, 9.5), Magic)
            .Fill(Box(13, 6, 4, 1), Lilac)),
        ("emp", 24, 13, c => Fins(c, 13, Blue).Solid(Box(3, 4, 12, 5), Snow, 2).Solid(Round(17, 6.5, 5), Blue, 2)
            .Fill(Poly(18.5, 3, 14.5, 7, 17, 7, 16, 10.5, 20, 6, 17.6, 6), White)),
        ("fire", 24, 13, c => Fins(c, 13, Stone).Solid(Box(3, 4, 10, 5), Stone, 2)
            .Solid(Poly(11, 2, 17, 4, 23, 6.5, 17, 9, 11, 11, 13, 6.5), Fire, 2)
            .Fill(Poly(14, 5, 19, 6.5, 14, 8), Straw)),
        ("poison", 22, 13, c => c.Solid(Box(1, 5, 3, 3), Stone).Solid(Box(3, 2, 17, 9, 3), Life, 2)
            .Fill(Box(6, 2, 2, 9) + Box(15, 2, 2, 9), Moss).Fill(Box(9, 4, 5, 4) + Box(10, 8, 3, 1), Pitch)
            .Fill(Box(10, 5, 1, 2) + Box(12, 5, 1, 2), Mint)),
        ("repair", 22, 11, c => Fins(c, 11, Life).Solid(Box(3, 2, 14, 7, 1), Snow, 2)
            .Solid(Poly(17, 3, 21, 5.5, 17, 8), Life).Fill(Box(9, 3, 2, 5) + Box(7, 4, 6, 3) - Box(7, 4, 2, 1), Green)),
        ("nuke", 32, 17, c => Fins(c, 17, Blood).Solid(Box(4, 5, 14, 7), Gold, 2).Solid(Oval(14, 1, 17, 15), Gold, 3)
            .Fill(Star(22, 8.5, 5.4, 3, 3), Pitch).Fill(Round(22, 8.5, 1.4), Straw)
            .Fill(Box(7, 5, 2, 7) + Box(11, 5, 2, 7), Pitch)),
        ("hail", 17, 9, c => c.Solid(Poly(1, 2, 8, 1, 16, 4.5, 8, 8, 1, 7, 4, 4.5), new(Cyan, Ice, White), 2)),
        ("roll", 19, 10, c => c.Solid(Box(1, 1, 4, 8), Blue).Solid(Box(5, 2, 4, 6), Snow).Solid(Box(9, 2, 4, 6), Blood)
            .Solid(Poly(13, 2, 18, 5, 13, 8), Snow)),
        ("bottle", 23, 11, c => c.Solid(Box(1, 1, 12, 9, 2), new(Moss, Green.Toward(Moss, 45), Green), 2)
            .Solid(Poly(13, 2, 17, 4, 17, 7, 13, 9) + Box(16, 4, 4, 3), new(Moss, Green.Toward(Moss, 45), Green))
            .Solid(Box(19, 4, 3, 3), Tan).Fill(Box(4, 3, 6, 5), Peach).Fill(Box(5, 5, 4, 1), Red)),
        ("flare", 21, 21, c => c.Fill(Star(10.5, 10.5, 10, 6.6, 10), Orange).Solid(Round(10.5, 10.5, 6.6), Gold, 2)
            .Fill(Round(10.5, 10.5, 3), White)),
        ("drill", 25, 13, c => c.Solid(Box(1, 2, 4, 9), Fire).Solid(Box(4, 3, 9, 7, 1), Iron, 2)
            .Solid(Poly(13, 1, 24, 6.5, 13, 12), Bright, 2)
            .Fill(Line(1, 15, 2, 16, 11) + Line(1, 18, 3.4, 19, 9.4) + Line(1, 21, 5, 21.4, 8), Hull)),
        ("jar", 19, 13, c => c.Solid(Box(1, 3, 4, 7), Snow).Solid(Box(4, 1, 14, 11, 3), Wood, 2)
            .Fill(Box(7, 3, 7, 5), Straw).Fill(Box(8, 5, 5, 1), Bark).Fill(Box(15, 9, 1, 3), Clay)),
        ("squib", 26, 12, c => c.Fill(Box(1, 5, 8, 1), Clay).Solid(Box(8, 2, 11, 7), Blue)
            .Fill(Line(1.6, 9, 9, 13, 2) + Line(1.6, 14, 9, 18, 2), White).Solid(Poly(19, 1, 25, 5.5, 19, 10), Blood)
            .Fill(Box(10, 10, 1, 2) + Box(15, 10, 1, 1), Ice)),
        ("letter", 22, 13, c => c.Solid(Poly(1, 1, 6, 3, 6, 10, 1, 12), Magic).Solid(Box(5, 1, 16, 11), Snow)
            .Fill(Line(1, 6, 2, 13, 7, 20, 2), Steel).Fill(Round(13, 7, 2), Red)),
        ("oyster", 20, 15, c => c.Solid(Poly(1, 7, 6, 2, 13, 1, 19, 5, 17, 7), Stone, 2)
            .Solid(Poly(1, 8, 17, 9, 18, 11, 12, 14, 5, 13), Metal, 2).Fill(Round(13, 7.5, 2), White)
            .Fill(Box(5, 4, 6, 1) + Box(6, 11, 6, 1), Coal).Fill(Box(17, 6, 2, 3), Green)),
        ("plane", 24, 13, c => c.Solid(Poly(1, 1, 23, 7, 7, 7), Snow).Solid(Poly(7, 7, 23, 7, 5, 12), Bright)
            .Fill(Line(1, 7, 7, 23, 7), Steel)),
        ("lance", 38, 7, c => c.Solid(Poly(1, 1, 8, 2.5, 8, 4.5, 1, 6), Magic).Solid(Box(5, 2, 24, 3), Blue)
            .Solid(Poly(28, 1, 37, 3.5, 28, 6), new(Cyan, Ice, White)).Fill(Box(10, 3, 17, 1), White)),
        ("ruler", 34, 9, c => c.Solid(Box(1, 1, 32, 7), Gold).Fill(Enumerable.Range(0, 10)
            .Select(static at => Box(3 + at * 3, 2, 1, at % 5 == 0 ? 5 : 3))
            .Aggregate(static (all, mark) => all + mark), Rust)),
        ("slug", 17, 9, c => c.Solid(Box(1, 2, 4, 5), Gold).Solid(Box(4, 1, 7, 7) + Oval(6, 1, 10, 7), Stone, 2)
            .Fill(Box(4, 1, 1, 7), Rust)),
    ];

    /// <summary>Small animals of metal: their names say which.</summary>
    private static IEnumerable<(string Name, int Width, int Height, Action<Canvas> Paint)> Crafts
    {
        get
        {
            Tone wings = new(Steel, Frost, White);
            yield return ("fighter", 27, 17, c => c.Solid(Poly(9, 1, 17, 2, 15, 8, 11, 8), wings)
                .Solid(Poly(9, 16, 17, 15, 15, 9, 11, 9), wings)
                .Solid(Poly(1, 8.5, 6, 5, 13, 5, 13, 12, 6, 12), Gold, 2).Fill(Box(5, 5, 2, 7) + Box(9, 5, 2, 7), Pitch)
                .Solid(Oval(13, 4, 6, 9), Stone).Solid(Oval(18, 5, 8, 7), Gold).Fill(Box(22, 6, 2, 2), Red));
            yield return ("bomber", 28, 20, c => c.Solid(Oval(7, 1, 10, 8), wings).Solid(Oval(1, 4, 20, 15), Gold, 3)
                .Fill((Box(5, 4, 3, 15) + Box(11, 4, 3, 15)) & Oval(1, 4, 20, 15), Pitch)
                .Solid(Oval(18, 7, 9, 9), Stone, 2).Fill(Box(23, 9, 2, 2), Amber));
            yield return ("repair", 26, 18, c => c.Fill(
                Line(1.4, 6, 9, 2, 3) + Line(1.4, 10, 8, 9, 1) + Line(1.4, 6, 9, 2, 15) + Line(1.4, 10, 10, 9, 17),
                Silver)
                .Solid(Oval(1, 4, 14, 10), Snow, 2).Fill(Box(7, 6, 2, 6) + Box(5, 8, 6, 2), Green)
                .Solid(Oval(13, 5, 8, 8), Life, 2).Fill(Box(18, 7, 2, 1) + Box(18, 10, 2, 1), Pitch)
                .Solid(Box(21, 8, 4, 2), Gold));
            yield return ("spawner", 28, 24,
                c => c.Solid(Oval(7, 1, 14, 9) + Oval(4, 5, 20, 9) + Oval(2, 10, 24, 10) + Oval(6, 16, 16, 7), Gold, 2)
                    .Fill(Box(7, 8, 14, 1) + Box(4, 13, 20, 1) + Box(6, 18, 16, 1), Orange)
                    .Fill(Oval(16, 9, 7, 7), Pitch).Fill(Box(18, 11, 3, 2), Amber));
            yield return ("gnat", 17, 12, c => c.Solid(Poly(4, 1, 10, 1, 8, 5, 6, 5), wings)
                .Solid(Oval(1, 4, 9, 5), Iron).Solid(Oval(9, 3, 6, 6), Blood)
                .Fill(Box(6, 9, 1, 2) + Box(9, 9, 1, 2), Silver).Fill(Box(14, 6, 2, 1), Silver));
            yield return ("firefly", 24, 16, c => c.Solid(Poly(8, 1, 16, 1, 13, 6, 10, 6), wings)
                .Solid(Oval(1, 4, 12, 9), new(Amber, Straw, White), 2).Solid(Box(10, 5, 7, 7, 1), Blood, 2)
                .Solid(Oval(16, 5, 7, 7), Stone).Fill(Box(20, 7, 2, 2), White));
            yield return ("recall", 28, 18, c => c.Solid(Poly(1, 6, 8, 8, 8, 12, 2, 12), Metal)
                .Solid(Oval(5, 5, 15, 10), Bright, 2).Solid(Poly(6, 9, 11, 1, 17, 8), Metal, 2)
                .Solid(Oval(17, 2, 8, 8), Bright).Fill(Box(21, 4, 2, 2), Red).Solid(Poly(24, 5, 27, 6.5, 24, 8), Gold)
                .Fill(Box(17, 9, 3, 2), Violet).Fill(Box(11, 15, 1, 2) + Box(14, 15, 1, 2), Orange));
            yield return ("beacon", 28, 15, c => c.Solid(Oval(1, 5, 8, 8), new(Green, Mint, White), 2)
                .Solid(Oval(7, 3, 8, 9), Life).Solid(Oval(13, 5, 8, 8), Life).Solid(Oval(19, 3, 8, 9), Life, 2)
                .Fill(Box(23, 5, 2, 2), Pitch).Fill(Box(22, 1, 1, 3) + Box(25, 1, 1, 3), Silver));
            yield return ("shield", 29, 19, c => c.Solid(Box(4, 13, 4, 5) + Box(14, 13, 4, 5), Life)
                .Solid(Oval(1, 1, 21, 22) & Box(0, 0, 29, 14), Blue, 3)
                .Fill(Line(1, 6, 4, 8, 13) + Line(1, 11, 2, 11, 13) + Line(1, 17, 4, 15, 13) + Line(1, 3, 8, 20, 8),
                    Deep)
                .Solid(Oval(20, 7, 8, 7), Life, 2).Fill(Box(24, 9, 2, 2), Pitch));
            yield return ("blocker", 27, 17, c =>
                c.Solid(Poly(1, 13, 2, 7, 1, 5, 5, 5, 5, 1, 8, 4, 11, 1, 13, 4, 17, 2, 17, 6, 20, 7, 19, 14, 3, 15),
                        Stone, 2)
                    .Solid(Poly(16, 7, 22, 8, 26, 12, 20, 15, 15, 15), Tan, 2)
                    .Fill(Box(20, 10, 2, 2) + Box(25, 11, 1, 2), Pitch));
            yield return ("buffer", 27, 17, c => c.Solid(Line(2, 9, 10, 3, 2, 1, 14), Life)
                .Solid(Oval(5, 6, 14, 7), Life, 2).Solid(Oval(17, 4, 7, 8), Life).Fill(Box(21, 6, 2, 2), Pitch)
                .Fill(Line(1, 21, 4, 24, 1, 26, 2) + Line(1, 12, 13, 10, 16) + Line(1, 16, 13, 17, 16), Moss)
                .Fill(Box(8, 8, 8, 1), Mint));
            yield return ("hacker", 30, 17, c => c.Solid(Poly(1, 8, 3, 5, 11, 8, 11, 12, 4, 11), Iron, 2)
                .Fill(Box(2, 7, 1, 2) + Box(5, 8, 1, 2), White).Solid(Oval(7, 5, 15, 10), Snow, 2)
                .Fill((Box(10, 10, 1, 5) + Box(13, 10, 1, 5) + Box(16, 10, 1, 5)) & Oval(7, 5, 15, 10), Coal)
                .Solid(Poly(6, 9, 9, 2, 13, 1, 18, 7, 13, 9), Iron, 2).Solid(Oval(18, 2, 8, 8), Iron)
                .Fill(Box(22, 4, 2, 2), Amber).Solid(Poly(25, 5, 29, 6.5, 25, 8), Gold));
        }
    }
}
