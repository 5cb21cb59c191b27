using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

/// <summary>Where a season takes place, and the cards of its pass.</summary>
public static partial class SeasonSheet
{
    private const int Width = 960, Height = 600, Horizon = 318;

    public static IEnumerable<Sheet> Draw()
    {
        yield return new Sheet("world/sprites/seasons", Width).Add("season.summer", Summer())
            .Add("season.night", LongNight()).Add("season.encore", Encore());
        yield return Dress();
        yield return new Sheet("builtin/pass", 256)
            .Add("pass.card", Card(Blue, Palette.Card, Deep.Toward(Navy, 45)), 10)
            .Add("pass.card.premium", Card(Gold, Plum.Toward(Pitch, 62), Rust.Toward(Pitch, 35)), 10)
            .Add("pass.card.ready", Card(Life, Moss.Toward(Pitch, 55), Moss), 10).Add("pass.glow", Glow(), 14)
            .Add("pass.point", Point(Blue, Deep)).Add("pass.point.premium", Point(Gold, Rust))
            .Add("pass.point.done", Done())
            .Add("pass.done", Stamp())
            .Add("pass.knot", new Canvas(9, 9).Fill(Oval(0, 0, 9, 9), Pitch).Fill(Oval(1, 1, 7, 7), White))
            .Add("pass.head", new Canvas(15, 15).Fill(Oval(0, 0, 15, 15), Orange.Fade(110))
                    .Fill(Oval(2, 2, 11, 11), Amber).Fill(Oval(4, 4, 7, 7), White))
            .Add("pass.spark", new Canvas(5, 5).Fill(Box(2, 0, 1, 5) + Box(0, 2, 5, 1), White))
            .Add("store.stand", Stand());
    }

    /// <summary>A beach on a far moon, late on the longest day: everybody is out there.</summary>
    private static Canvas Summer()
    {
        var canvas = new Canvas(Width, Height);
        Ink[] sky = [Plum.Toward(Pitch, 45), Plum.Toward(Pitch, 22), Plum.Toward(Wine, 30), Wine.Toward(Plum,
            25), Wine.Toward(Red, 30), Red.Toward(Orange, 25), Orange, Orange.Toward(Amber, 55), Amber];
        int[] steps = [0, 96, 150, 192, 226, 254, 276, 294, 307];
        for (int band = 0; band < sky.Length; band++)
            for (int x = 0; x < Width; x += 2)
            {
                int top = band == 0
                    ? 0
                    : steps[band]
                        + (int)(Math.Sin(x / 71.0 + band * 1.7) * 5 + Math.Sin(x / 23.0 + band) * 2) * (9 - band) / 6;
                canvas.Fill(Box(x, top, 2, Horizon - top), sky[band]);
            }
        var dots = new Noise(21);
        for (int star = 0; star < 130; star++)
        {
            int x = (int)(dots.Dot(star, 1) * Width), y = (int)(dots.Dot(star, 2) * dots.Dot(star, 3) * 210);
            canvas.Fill(Box(x, y, star % 9 == 0 ? 2 : 1, star % 9 == 0 ? 2 : 1),
                star % 4 == 0 ? Straw : Lilac.Fade(200));
        }
        // Two moons, and the sun that won't set for another week.
        canvas.Fill(Oval(196, 196, 44, 44), Rose.Toward(Wine, 35))
            .Fill(Oval(190, 192, 44, 44) & Oval(196, 196, 44, 44), Peach.Toward(Rose, 40))
            .Fill(Oval(252, 226, 16, 16), Rose);
        canvas.Fill(Oval(360, 212, 240, 240) & Box(0, 0, Width, Horizon), Amber.Toward(Orange, 35).Fade(120))
            .Fill(Oval(384, 236, 192, 192) & Box(0, 0, Width, Horizon), Amber)
            .Fill(Oval(398, 250, 164, 164) & Box(0, 0, Width, Horizon), Straw);
        foreach (var (x, y, wide) in new[]
        {
            (350, 262, 120), (486, 284, 150), (250, 238, 84), (664, 248, 110), (120, 276, 130), (790, 282, 140)
        })
            canvas.Fill(Box(x, y, wide, 4, 1) + Box(x + wide / 5, y - 4, wide / 2, 4, 1), Rose.Toward(Wine, 20));
        Sea(canvas, dots);
        Beach(canvas, dots);
        return canvas;
    }

    private static void Sea(Canvas canvas, Noise dots)
    {
        canvas.Fill(Box(0, Horizon, Width, 90), Plum.Toward(Wine, 40)).Fill(Box(0, Horizon, Width, 2), Rose);
        for (int y = Horizon + 4, row = 0; y < Horizon + 90; y += 4, row++)
            for (int dash = 0; dash < 26; dash++)
            {
                int x = (int)(dots.Dot(dash, row) * Width), wide = 8 + row + (int)(dots.Dot(row, dash) * 20);
                bool glows = Math.Abs(x + wide / 2 - 480) < 96 - row;
                canvas.Fill(Box(x, y, wide, 2), glows ? Straw.Toward(Amber, row * 4)
                    : dash % 3 == 0 ? Violet.Toward(Plum, 40)
                    : Wine.Toward(Plum, 55));
            }
        // An island with a lighthouse for ships that come from above.
        canvas.Fill(Oval(716, Horizon - 14, 120, 28) & Box(0, 0, Width, Horizon + 1), Plum.Toward(Pitch, 35)).Solid(
            Poly(768, Horizon - 52, 780, Horizon - 52, 783, Horizon - 10, 765, Horizon - 10), new(Wine, Red, Rose))
            .Fill(Box(766, Horizon - 40, 16, 7) + Box(766, Horizon - 24, 17, 7), Peach)
            .Solid(Box(766, Horizon - 60, 16, 8), Gold)
            .Fill(Poly(764, Horizon - 60, 774, Horizon - 68, 784, Horizon - 60), Wine);
    }

    private static void Beach(Canvas canvas, Noise dots)
    {
        Tone sand = new(Clay, Peach, Straw);
        for (int x = 0; x < Width; x += 2)
        {
            int shore = Horizon + 76 + (int)(Math.Sin(x / 120.0) * 10 + Math.Sin(x / 37.0) * 3);
            canvas.Fill(Box(x, shore - 6, 2, 4), Peach.Toward(Violet, 25)).Fill(Box(x, shore - 2, 2, 3), White)
                .Fill(Box(x, shore + 1, 2, 9), Clay).Fill(Box(x, shore + 10, 2, Height - shore), Skin.Toward(Clay, 30))
                .Fill(Box(x, shore + 64 + (x / 40 % 3), 2, Height), Clay.Toward(Umber, 20));
        }
        for (int grain = 0; grain < 240; grain++)
            canvas.Fill(Box(dots.Dot(grain, 50) * Width, Horizon + 96 + dots.Dot(grain, 51) * 180, 2 + grain % 3, 1),
                grain % 2 == 0 ? Peach.Toward(Skin, 40) : Umber.Toward(Clay, 50));

        Ship(canvas, 186, 300);
        Parasol(canvas, 590, 330);
        Towel(canvas, 610, 424);
        Person(canvas, "captain", 630, 374);
        Person(canvas, "robot", 366, 350, swims: true);
        Person(canvas, "envoy", 470, 370);
        Person(canvas, "cook", 708, 374);
        Castle(canvas, 540, 392, sand);
        canvas.Stamp(
            RecruitSheets.Large(ItemSheet.Draw().Sprites.First(static item => item.Key == "item.petCat").Picture, 2),
            500, 392);
        Grill(canvas, 748, 406);
    }

    /// <summary>A helmet for a dome.</summary>
    private static void Castle(Canvas canvas, int x, int y, Tone sand) =>
        canvas.Solid(Box(x + 4, y + 28, 44, 16), sand, 2).Solid(Box(x, y + 16, 12, 28), sand)
            .Solid(Box(x + 40, y + 16, 12, 28), sand).Solid(Box(x + 16, y + 12, 20, 32), sand)
        .Fill(Box(x + 23, y + 32, 6, 12), Umber).Solid(Oval(x + 16, y, 20, 20) & Box(0, 0, Width, y + 12), Blue)
        .Fill(Box(x + 45, y + 4, 1, 12), Umber).Fill(Poly(x + 46, y + 4, x + 56, y + 7, x + 46, y + 11), Red);

    private static void Grill(Canvas canvas, int x, int y)
    {
        canvas.Fill(Line(2, x + 10, y + 10, x + 4, y + 30) + Line(2, x + 30, y + 10, x + 36, y + 30)
                + Line(2, x + 20, y + 10, x + 20, y + 28), Coal)
            .Solid(Box(x, y, 40, 11, 3), new(Pitch, Coal, Ash)).Fill(Box(x + 4, y - 2, 32, 2), Red)
            .Fill(Box(x + 8, y - 5, 7, 3) + Box(x + 22, y - 5, 8, 3), Umber);
        for (int puff = 0; puff < 4; puff++)
            canvas.Fill(EffectPainter.Round(x + 20 + puff % 2 * 6, y - 14 - puff * 12, 3 + puff),
                Peach.Fade(130 - puff * 26));
    }

    /// <summary>Parked with a wheel in the sea and towels on its wing.</summary>
    private static void Ship(Canvas canvas, int x, int y)
    {
        canvas.Fill(Oval(x - 6, y + 112, 190, 16), Umber.Fade(120));
        canvas.Stamp(StorySheet.Halved(new ShipPainter(Shipyard.Plans.First(static plan => plan.Name == "1"))
            .Exterior()).Outline(Pitch), x, y + 12);
        canvas.Solid(Box(x + 58, y + 108, 5, 14), Iron).Solid(Box(x + 112, y + 108, 5, 14), Iron)
            .Fill(Line(1, x - 22, y + 58, x + 26, y + 44), Peach);
        Ink[] towels = [Red, White, Cyan, Amber];
        for (int towel = 0; towel < 4; towel++)
            canvas.Fill(Box(x - 18 + towel * 11, y + 57 - towel * 3, 8, 15), towels[towel])
                .Fill(Box(x - 18 + towel * 11, y + 64 - towel * 3, 8, 2), Pitch.Fade(60));
        canvas.Fill(Box(x - 24, y + 56, 2, 66), Umber);
    }

    private static void Parasol(Canvas canvas, int x, int y)
    {
        canvas.Fill(Box(x + 48, y + 8, 3, 98), Snow.Base).Fill(Box(x + 51, y + 8, 1, 98), Plate);
        var shade = Oval(x, y, 100, 66) & Box(0, 0, Width, y + 32);
        canvas.Fill(shade, Red);
        for (int stripe = 0; stripe < 3; stripe++)
            canvas.Fill(shade & Poly(x + 50, y - 2, x + 16 + stripe * 29, y + 33,
                x + 30 + stripe * 29 - (stripe == 1 ? 4 : 0), y + 33), White);
        canvas.Fill(shade & Box(0, y + 28, Width, 4), Wine.Fade(110)).Fill(Box(x + 48, y - 5, 4, 6), Amber);
    }

    /// <summary>Reserved since breakfast.</summary>
    private static void Towel(Canvas canvas, int x, int y)
    {
        for (int stripe = 0; stripe < 7; stripe++)
            canvas.Fill(Poly(x + stripe * 11, y, x + 11 + stripe * 11, y, x + 3 + stripe * 11, y + 20,
                x - 8 + stripe * 11, y + 20), stripe % 2 == 0 ? Cyan : White);
        canvas.Fill(Box(x - 8, y + 20, 77, 2), Umber);
    }

    private static void Person(Canvas canvas, string name, int x, int y, bool swims = false)
    {
        var figure = RecruitSheets.Large(CrewList.All.First(member => member.Name == name).Figure(swims), 3);
        if (!swims) canvas.Fill(Oval(x + 2, y + 56, 40, 9), Umber.Fade(110));
        canvas.Stamp(swims ? figure.Crop(0, 0, figure.Width, 44) : figure, x, y);
        // Robots float only with help.
        if (swims)
            canvas.Solid(Oval(x - 10, y + 32, 62, 20), new(Orange, Amber, Straw), 2)
                .Fill(Box(x - 2, y + 36, 7, 12) + Box(x + 18, y + 42, 8, 9) + Box(x + 38, y + 36, 7, 12), White)
                .Fill(Box(x - 20, y + 50, 82, 2) + Box(x - 12, y + 54, 64, 2), Straw);
    }

    /// <summary>A card with its own light on top and a place for the picture.</summary>
    private static Canvas Card(Tone edge, Ink face, Ink low) => new Canvas(28, 28).Fill(Box(0, 0, 28, 28, 4), Pitch)
        .Fill(Box(1, 1, 26, 26, 4), edge.Dark).Fill(Box(1, 1, 26, 8, 4), edge.Base).Fill(Box(5, 1, 18, 1), edge.Light)
        .Fill(Box(3, 3, 22, 22, 3), Pitch).Fill(Box(4, 4, 20, 20, 3), face).Fill(Box(4, 19, 20, 5), low);

    /// <summary>White: the card gives the colour.</summary>
    private static Canvas Glow()
    {
        var canvas = new Canvas(36, 36);
        for (int ring = 0; ring < 4; ring++)
            canvas.Fill(Box(ring * 2, ring * 2, 36 - ring * 4, 36 - ring * 4, 8 - ring) - Box(ring * 2 + 2,
                ring * 2 + 2, 32 - ring * 4, 32 - ring * 4, 7 - ring), White.Fade(40 + ring * 50));
        return canvas;
    }

    private static Canvas Point(Tone tone, Ink back) =>
        new Canvas(38, 24).Fill(Box(0, 0, 38, 24, 7), Pitch).Fill(Box(1, 1, 36, 22, 6), tone.Base)
            .Fill(Box(2, 2, 34, 20, 6), back.Toward(Pitch, 45)).Fill(Box(8, 2, 22, 1), tone.Light);

    private static Canvas Done() => new Canvas(38, 24).Fill(Box(0, 0, 38, 24, 7), Pitch)
        .Fill(Box(1, 1, 36, 22, 6), Green).Fill(Box(2, 2, 34, 20, 6), Moss).Stamp(Glyph.Draw("check", 16), 11, 4);

    private static Canvas Stamp() =>
        new Canvas(48, 48).Fill(Ring(1, 1, 46, 3) + Ring(7, 7, 34, 1.5), Green).Fill(Oval(9, 9, 30, 30), Moss.Fade(200))
            .Fill(Line(5, 16, 25, 22, 31, 33, 18), Pitch).Fill(Line(3, 16, 25, 22, 31, 33, 18), Mint);
}
