using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

public static partial class SeasonSheet
{
    private const int CardWidth = 106, StageHeight = 18, Lights = 5;

    /// <summary>What seasons, divisions and offers wear; each names its own.</summary>
    private static Sheet Dress() => new Sheet("world/sprites/events", 512)
        .Add("season.summer.sign",
            Sign(Palette.Fire, static c => c.Fill(Star(12, 12, 9, 5.5, 10), Amber).Fill(Oval(7, 7, 10, 10), Straw)))
        .Add("season.night.sign", Sign(Blue, static c => c.Fill(Ring(8.5, 3, 7, 1), Frost).Fill(Box(7, 7, 10, 2), Frost)
            .Fill(Box(8, 9, 8, 8), Amber).Fill(Box(10, 10, 4, 6), Straw).Fill(Box(7, 17, 10, 2), Frost)))
        .Add("season.encore.sign",
            Sign(Magic, static c => c.Fill(Line(5, 7, 18, 13, 11), Pitch).Fill(Oval(10, 3, 11, 11), Pitch)
                .Fill(Line(3, 7, 18, 13, 11), Silver).Solid(Oval(11, 4, 9, 9), Stone).Fill(Box(13, 6, 3, 2), White)))
        .Add("season.summer.card", Back().Fill(Oval(23, 20, 60, 60), White.Fade(14))
            .Fill(Oval(31, 28, 44, 44), White.Fade(20)).Fill(Box(0, 92, CardWidth, 36), White.Fade(12)))
        .Add("season.night.card", Stars())
        .Add("season.encore.card", Back().Fill(Poly(14, 0, 22, 0, 88, 128, 44, 128), White.Fade(20))
            .Fill(Poly(84, 0, 92, 0, 62, 128, 18, 128), White.Fade(20)))
        .Add("season.summer.stage",
            Ground(new(Clay, Skin, Peach), static (c, x) => c.Fill(Star(x, 5, 4, 2, 5), Orange)))
        .Add("season.night.stage", Ground(Palette.Snow,
            static (c, x) => c.Fill(Oval(x - 7, 1, 14, 12), Frost).Fill(Oval(x - 4, 1, 7, 4), White)))
        .Add("season.encore.stage", Ground(Tan, static (c, x) => c.Solid(Oval(x - 4, 2, 8, 10), Gold)))
        .Add("season.hundred", Hundred()).Add("season.encore.title", Theater()).Add("season.encore.hem", Hem())
        .Add("division.star", Face(Deep)).Add("division.nova", Face(Wine)).Add("division.comet", Face(Plum))
        .Add("division.meteor", Face(Rust, 10))
        .Add("offer.special", Frame.Sheeted(Palette.Card.Toward(Amber, 5), Rust.Toward(Amber, 35), Amber));

    private static Canvas Back() => new(CardWidth, 128);

    private static Canvas Sign(Tone ground, Action<Canvas> draw)
    {
        var sign = new Canvas(24, 24).Fill(Oval(0, 0, 24, 24), Pitch).Fill(Oval(1, 1, 22, 22), ground.Light)
            .Fill(Oval(2, 2, 20, 20), ground.Dark.Toward(ground.Base, 55));
        draw(sign);
        return sign;
    }

    private static Canvas Stars()
    {
        var (canvas, dots) = (Back(), new Noise(12));
        for (int star = 0; star < 34; star++)
        {
            int size = star % 6 == 0 ? 3 : star % 2 + 1;
            canvas.Fill(Box(dots.Dot(star, 1) * 102, dots.Dot(star, 2) * 104, size, size),
                White.Fade(26 + star % 3 * 20));
        }
        return canvas;
    }

    /// <summary>Hides where a portrait ends.</summary>
    private static Canvas Ground(Tone tone, Action<Canvas, int> light)
    {
        var canvas = new Canvas(CardWidth, StageHeight);
        for (int at = 0; at < Lights; at++) light(canvas, 11 + at * 21);
        canvas.Fill(Box(0, 7, CardWidth, 11), tone.Base).Fill(Box(0, 7, CardWidth, 2), tone.Light)
            .Fill(Box(0, 16, CardWidth, 2), tone.Dark);
        for (int x = 13; x < CardWidth; x += 20) canvas.Fill(Box(x, 11, 7, 1), tone.Dark);
        return canvas;
    }

    private static Canvas Hundred()
    {
        string[] rows = ["... .#. ### ###", "#.# ##. #.# #.#", ".#. .#. #.# #.#", "#.# .#. #.# #.#", "... ### ### ###"];
        var small = new Canvas(15, 5);
        for (int y = 0; y < rows.Length; y++)
            for (int x = 0; x < rows[y].Length; x++)
                if (rows[y][x] == '#') small[x, y] = y == 0 || y == 1 && x < 3 ? Straw : Amber;
        return new Canvas(47, 17).Stamp(RecruitSheets.Large(small, 3), 1, 1).Outline(Pitch);
    }

    /// <summary>A sign over a theatre's door: its bulbs stand still.</summary>
    private static Canvas Theater()
    {
        const int Long = 488, Tall = 72;
        var canvas = new Canvas(Long, Tall).Fill(Box(0, 0, Long, Tall, 6), Pitch)
            .Fill(Box(1, 1, Long - 2, Tall - 2, 6), Wine).Fill(Box(6, 1, Long - 12, 1), Red)
            .Fill(Box(7, 7, Long - 14, Tall - 14, 4), Pitch)
            .Fill(Box(8, 8, Long - 16, Tall - 16, 4), Plum.Toward(Pitch, 62));
        for (int at = 0; at < 38; at++)
            foreach (int y in new[] { 3, Tall - 6 }) Bulb(10 + at * 12.6, y, at);
        for (int at = 0; at < 4; at++)
            foreach (int x in new[] { 3, Long - 6 }) Bulb(x, 15 + at * 13, at);
        return canvas;

        void Bulb(double x, int y, int at) =>
            canvas.Fill(Box((int)x, y, 3, 3), (at % 2 == 0 ? Straw : Orange).Toward(Wine, 55))
                .Fill(Box((int)x, y, 3, 3, 1), at % 2 == 0 ? Straw : Orange);
    }

    private static Canvas Hem()
    {
        const int Swags = 12, Wide = 31;
        var canvas = new Canvas(Swags * Wide, 30);
        var hem = Box(0, 0, Swags * Wide, 30);
        for (int at = 0; at < Swags; at++)
        {
            int x = at * Wide;
            canvas.Fill(Oval(x, -28, Wide - 1, 56) & hem, Amber)
                .Fill(Oval(x + 1, -30, Wide - 3, 56) & hem, at % 2 == 0 ? Red.Toward(Wine, 45) : Wine)
                .Fill(Oval(x + 8, -28, 7, 48) & hem, at % 2 == 0 ? Red.Toward(Wine, 15) : Wine.Toward(Red, 25));
        }
        return canvas;
    }

    private static Canvas Face(Ink tint, int share = 20) =>
        Frame.Sheeted(Palette.Card.Toward(tint, share), Palette.Card.Toward(tint, 60), tint);

    /// <summary>The stand for crew that is for sale, with a light of its own.</summary>
    private static Canvas Stand() =>
        RecruitSheets.Large(new Canvas(64, 90).Fill(Poly(26, 0, 38, 0, 60, 82, 4, 82), White.Fade(20))
            .Fill(Oval(5, 74, 54, 16), Hull).Fill(Oval(5, 73, 54, 14), Steel)
            .Fill(Oval(7, 74, 50, 11), Hull.Toward(Steel, 40)), 2);
}
