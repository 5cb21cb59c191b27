using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

public static partial class SeasonSheet
{
    /// <summary>The same beach without a sun: a fire, a lamp and a snowman in a helmet.</summary>
    private static Canvas LongNight()
    {
        var (canvas, dots) = (new Canvas(Width, Height), new Noise(33));
        Ink[] sky = [Pitch, Pitch.Toward(Navy, 60), Navy, Navy.Toward(Dusk, 50), Dusk, Dusk.Toward(Hull, 45), Hull];
        for (int band = 0; band < sky.Length; band++)
            canvas.Fill(Box(0, band * 46, Width, Horizon - band * 46), sky[band]);
        for (int star = 0; star < 260; star++)
        {
            int size = star % 11 == 0 ? 2 : 1;
            canvas.Fill(Box(dots.Dot(star, 1) * Width, dots.Dot(star, 2) * 270, size, size),
                star % 5 == 0 ? Ice : Frost.Fade(170));
        }
        for (int x = 0; x < Width; x += 3)
            for (int veil = 0; veil < 3; veil++)
            {
                double top = 70 + veil * 38 + Math.Sin(x / 90.0 + veil * 2) * 26 + Math.Sin(x / 31.0 + veil) * 8;
                int high = 52 + (int)(dots.Dot(x / 9, veil) * 46);
                for (int part = 0; part < 4; part++)
                    canvas.Fill(Box(x, top + part * high / 4, 3, high / 4),
                        (veil == 1 ? Cyan : veil == 0 ? Green : Violet).Fade(70 - part * 17));
            }
        canvas.Fill(Oval(196, 60, 44, 44), Plate).Fill(Oval(204, 56, 44, 44) & Oval(196, 60, 44, 44), Frost);

        // The sea has frozen in the middle of a wave.
        canvas.Fill(Box(0, Horizon, Width, 90), Deep.Toward(Navy, 55)).Fill(Box(0, Horizon, Width, 2), Plate);
        for (int floe = 0; floe < 60; floe++)
        {
            int row = floe % 12, wide = 26 + row * 5 + (int)(dots.Dot(floe, 7) * 30);
            canvas.Fill(Box(dots.Dot(floe, 8) * Width, Horizon + 6 + row * 6, wide, 3, 1),
                floe % 3 == 0 ? Frost.Fade(190) : Plate.Fade(130));
        }
        for (int x = 0; x < Width; x += 2)
        {
            int shore = Horizon + 74 + (int)(Math.Sin(x / 110.0) * 11 + Math.Sin(x / 37.0) * 4);
            canvas.Fill(Box(x, shore, 2, Height - shore), Frost.Toward(Plate, 35)).Fill(Box(x, shore, 2, 5), White)
                .Fill(Box(x, shore + 70 + x / 60 % 4, 2, Height), Plate.Toward(Steel, 20));
        }
        for (int ring = 0; ring < 5; ring++)
            canvas.Fill(Oval(402 - ring * 24, 408 - ring * 9, 120 + ring * 48, 44 + ring * 18), Amber.Fade(38));

        Ship(canvas, 186, 300);
        for (int drift = 0; drift < 9; drift++)
            canvas.Fill(Oval(196 + drift * 19, 400 + drift % 3 * 3, 34, 18), drift % 2 == 0 ? White : Frost);
        Parasol(canvas, 590, 330);
        canvas.Fill(Oval(594, 322, 92, 24) & Box(0, 0, Width, 338), White).Fill(Box(640, 364, 1, 14), Umber)
            .Solid(Box(634, 376, 13, 15, 3), Gold).Fill(Oval(612, 356, 58, 56), Amber.Fade(45));
        Person(canvas, "captain", 366, 374);
        Person(canvas, "cook", 520, 376);
        Person(canvas, "envoy", 668, 374);
        Fire(canvas, 448, 396);
        Snowman(canvas, 748, 360);
        for (int flake = 0; flake < 320; flake++)
        {
            int size = flake % 7 == 0 ? 3 : 2;
            canvas.Fill(Box(dots.Dot(flake, 20) * Width, dots.Dot(flake, 21) * Height, size, size),
                White.Fade(flake % 7 == 0 ? 230 : 150));
        }
        return canvas;
    }

    private static void Fire(Canvas canvas, int x, int y) =>
        canvas.Fill(Line(5, x, y + 34, x + 40, y + 26) + Line(5, x + 2, y + 26, x + 38, y + 35), Umber)
            .Fill(Poly(x + 4, y + 28, x + 12, y + 2, x + 18, y + 12, x + 22, y - 8, x + 30, y + 10, x + 34, y + 4,
                x + 37, y + 28), Red)
            .Fill(Poly(x + 9, y + 28, x + 14, y + 12, x + 20, y + 18, x + 23, y + 2, x + 31, y + 28), Orange)
            .Fill(Poly(x + 14, y + 28, x + 20, y + 15, x + 26, y + 28), Straw);

    private static void Snowman(Canvas canvas, int x, int y) =>
        canvas.Fill(Oval(x - 4, y + 66, 66, 12), Steel.Fade(120)).Solid(Oval(x, y + 28, 56, 48), Palette.Snow, 3)
            .Solid(Oval(x + 10, y, 36, 34), Palette.Snow, 2)
        .Fill(Oval(x + 8, y - 6, 40, 42) - Oval(x + 11, y - 3, 34, 36), Cyan).Fill(Box(x + 20, y + 12, 4, 4)
            + Box(x + 32, y + 12, 4, 4) + Box(x + 26, y + 40, 4, 4) + Box(x + 26, y + 52, 4, 4), Pitch)
        .Fill(Poly(x + 26, y + 18, x + 42, y + 21, x + 26, y + 23), Orange)
        .Fill(Line(3, x + 4, y + 44, x - 18, y + 28) + Line(3, x + 52, y + 44, x + 74, y + 32), Bark)
        .Solid(Box(x + 12, y + 28, 32, 7, 2), Blood);

    /// <summary>The band was going to stop at ten.</summary>
    private static Canvas Encore()
    {
        var (canvas, dots) = (new Canvas(Width, Height).Fill(Box(0, 0, Width, Height), Pitch), new Noise(57));
        const int Floor = 430;
        canvas.Fill(Box(110, 40, 740, Floor - 40), Plum.Toward(Pitch, 45));
        for (int star = 0; star < 90; star++)
            canvas.Fill(Box(120 + dots.Dot(star, 1) * 720, 60 + dots.Dot(star, 2) * 250, 2, 2),
                star % 3 == 0 ? Straw : Lilac.Fade(150));
        canvas.Fill(Oval(380, 110, 200, 200), Plum).Fill(Oval(392, 122, 176, 176), Violet.Toward(Plum, 40))
            .Fill(Ring(350, 80, 260, 4), Violet.Fade(120));
        Ink[] beams = [Cyan, Amber, Rose, Violet, Amber, Cyan];
        for (int lamp = 0; lamp < beams.Length; lamp++)
        {
            int from = 170 + lamp * 124, to = lamp % 2 == 0 ? from + 110 : from - 110;
            canvas.Fill(Poly(from - 6, 74, from + 6, 74, to + 62, Floor + 20, to - 62, Floor + 20),
                    beams[lamp].Fade(48))
                .Fill(Poly(from - 3, 74, from + 3, 74, to + 32, Floor + 20, to - 32, Floor + 20), beams[lamp].Fade(42));
        }
        canvas.Solid(Box(110, 52, 740, 9), Iron);
        for (int lamp = 0; lamp < beams.Length; lamp++)
            canvas.Solid(Box(160 + lamp * 124, 58, 20, 16, 3), Stone).Fill(Box(163 + lamp * 124, 71, 14, 4),
                beams[lamp].Toward(White, 45));

        for (int x = 0; x < Width; x += 24)
            canvas.Fill(Box(x, Floor, 24, 62), x / 24 % 2 == 0 ? Umber : Umber.Toward(Bark, 35))
                .Fill(Box(x, Floor, 1, 62), Bark);
        canvas.Fill(Box(0, Floor, Width, 3), Clay).Fill(Box(0, Floor + 62, Width, 7), Amber.Toward(Rust, 30))
            .Fill(Box(0, Floor + 69, Width, Height), Navy);
        for (int light = 0; light < 32; light++) canvas.Fill(Box(10 + light * 30, Floor + 64, 8, 4, 1), Straw);
        Curtain(canvas, 0, 150);
        Curtain(canvas, Width - 150, 150);
        for (int fold = 0; fold < 16; fold++)
            canvas.Solid(Oval(fold * 60, -30, 62, 82), fold % 2 == 0
                ? Blood
                : new Tone(Wine.Toward(Pitch, 25), Wine, Red)).Fill(Oval(fold * 60 + 4, 42, 54, 9), Amber);

        foreach (int x in new[] { 176, 718 })
            for (int box = 0; box < 2; box++)
                canvas.Solid(Box(x, Floor - 128 + box * 66, 66, 64, 4), new(Pitch, Coal, Ash), 2)
                    .Fill(Oval(x + 13, Floor - 118 + box * 66, 40, 40), Pitch)
                    .Fill(Ring(x + 15, Floor - 116 + box * 66, 36, 3), Ash)
                    .Fill(Oval(x + 27, Floor - 104 + box * 66, 12, 12), Silver);
        Person(canvas, "captain", 300, Floor - 46);
        Guitar(canvas, 296, Floor - 16, Blood);
        Person(canvas, "cook", 640, Floor - 46);
        Guitar(canvas, 636, Floor - 16, Blue);
        Person(canvas, "robot", 520, Floor - 68);
        Drums(canvas, 488, Floor - 38);
        Person(canvas, "envoy", 412, Floor - 36);
        canvas.Fill(Box(404, Floor - 10, 2, 34), Silver).Solid(Box(401, Floor - 16, 9, 9, 3), Stone)
            .Fill(Box(396, Floor + 24, 18, 3), Silver);

        // The audience: nobody has gone home.
        for (int row = 0; row < 2; row++)
            for (int head = 0; head < 26; head++)
            {
                int x = head * 39 + row * 18 - 12, y = 522 + row * 34 + (int)(dots.Dot(head, row + 60) * 14);
                var dark = row == 0 ? Dusk : Pitch;
                canvas.Fill(Oval(x, y, 28, 30) + Box(x - 6, y + 25, 40, 80, 9), dark);
                if (head % 3 == row)
                    canvas.Fill(Line(7, x + 32, y + 34, x + 37, y - 14), dark).Fill(Oval(x + 31, y - 24, 12, 12), dark);
                if (head % 5 == 2)
                    canvas.Fill(Box(x + 35, y - 34, 3, 12), Frost).Fill(Oval(x + 32, y - 44, 9, 12), Amber);
            }
        return canvas;
    }

    private static void Curtain(Canvas canvas, int x, int wide)
    {
        for (int fold = 0; fold < wide; fold += 15)
            canvas.Fill(Box(x + fold, 0, 15, 452), Wine).Fill(Box(x + fold + 4, 0, 7, 452), Red.Toward(Wine, 35))
                .Fill(Box(x + fold + 6, 0, 2, 452), Red).Fill(Box(x + fold, 446, 13, 9, 2), Amber);
    }

    private static void Guitar(Canvas canvas, int x, int y, Tone body) =>
        canvas.Fill(Line(4, x + 20, y + 12, x + 66, y - 12), Bark).Solid(Oval(x, y, 28, 24), body, 2)
            .Solid(Oval(x + 14, y - 2, 18, 18), body).Fill(Oval(x + 13, y + 6, 9, 9), Pitch)
            .Fill(Line(1, x + 10, y + 14, x + 66, y - 12), Straw);

    private static void Drums(Canvas canvas, int x, int y) => canvas.Solid(Oval(x + 24, y + 14, 62, 56), Blood, 2)
        .Fill(Oval(x + 31, y + 21, 48, 42), Peach).Fill(Poly(x + 55, y + 29, x + 61, y + 45, x + 49, y + 45), Amber)
        .Solid(Box(x, y + 12, 30, 20, 4), Blood).Fill(Box(x, y + 10, 30, 5, 2), Frost)
        .Solid(Box(x + 80, y + 12, 30, 20, 4), Blood).Fill(Box(x + 80, y + 10, 30, 5, 2), Frost)
        .Fill(Box(x - 14, y - 8, 1, 76) + Box(x + 122, y - 8, 1, 76), Silver)
        .Fill(Oval(x - 34, y - 12, 42, 7) + Oval(x + 102, y - 12, 42, 7), Amber);
}
