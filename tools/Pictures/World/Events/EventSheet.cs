using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

/// <summary>
/// Posters of the events, and the marks on their roads. Posters show at 1:1 on a page and at half size in a list.
/// </summary>
public static class EventSheet
{
    private const int Width = 300, Height = 112;

    /// <summary>Each event of the world names its own.</summary>
    public static Sheet DrawPosters() => new Sheet("world/sprites/posters", 604)
        .Add("poster.lanes", Lanes()).Add("poster.reminders", Reminders()).Add("poster.sprint", Sprint())
        .Add("poster.scratch", Scratch()).Add("poster.finals", Finals())
        .Add("ChallengeShipUnknown",
            new Canvas(Mini("1").Width + 2, Mini("1").Height + 2).Stamp(Mini("1").Recolor(static ink => Dusk), 1, 1)
                .Outline(Steel).Stamp(Glyph.Draw("question", 16), Mini("1").Width / 2 - 7, Mini("1").Height / 2 - 7));

    public static Sheet Draw() => new Sheet("builtin/events", 128)
        .Add("event.ring", new Canvas(54, 54).Fill(Oval(0, 0, 54, 54), Pitch).Fill(Oval(1, 1, 52, 52), White)
            .Fill(Oval(3, 3, 48, 48), Stage).Fill((Oval(3, 3, 48, 48) - Oval(5, 6, 46, 46)), Palette.Card))
        .Add("event.now", new Canvas(15, 12).Fill(Poly(0, 0, 15, 0, 7.5, 11), Pitch)
            .Fill(Poly(2, 1, 13, 1, 7.5, 9), Amber).Fill(Box(3, 1, 9, 1), Straw));

    private static Canvas Mini(string name) => new ShipPainter(Shipyard.Plans.First(plan => plan.Name == name)).Mini(8);

    private static Canvas Exterior(int at) =>
        StorySheet.Halved(new ShipPainter(Shipyard.Plans.Where(static plan => plan.Name is "1" or "2").ElementAt(at))
            .Exterior()).Outline(Pitch);

    private static Canvas Night(Ink low, Ink high, int seed)
    {
        var (canvas, dots) = (new Canvas(Width, Height), new Noise(seed));
        for (int band = 0; band < 5; band++)
            for (int x = 0; x < Width; x += 2)
                canvas.Fill(Box(x, band == 0 ? 0 : band * 22 + (int)(Math.Sin(x / 40.0 + band * 2) * 6), 2, Height),
                    high.Toward(low, band * 25));
        for (int star = 0; star < 60; star++)
            canvas.Fill(Box(dots.Dot(star, 1) * Width, dots.Dot(star, 2) * Height, 1, 1), star % 3 == 0 ? Ice : Plate);
        return canvas;
    }

    /// <summary>A road between the stars, with everybody's least favourite lamp.</summary>
    private static Canvas Lanes()
    {
        var canvas = Night(Deep.Toward(Navy, 40), Navy, 3);
        canvas.Fill(Poly(138, 34, 162, 34, 330, Height, -30, Height), Dusk)
            .Fill(Line(2, 138, 34, -30, Height) + Line(2, 162, 34, 330, Height), Cyan);
        for (int dash = 0; dash < 5; dash++)
        {
            double near = Math.Pow((dash + 0.5) / 5, 1.8), far = Math.Pow((dash + 0.9) / 5, 1.8);
            canvas.Fill(Poly(150 - near * 3, 34 + near * 78, 150 + near * 3, 34 + near * 78, 150 + far * 4,
                34 + far * 78, 150 - far * 4, 34 + far * 78), Amber);
        }
        for (int gate = 0; gate < 3; gate++)
            canvas.Fill(Ring(138 - gate * 16, 20 - gate * 12, 24 + gate * 32, 2), Cyan.Fade(230 - gate * 70));
        canvas.Stamp(Exterior(0), -44, 26).Stamp(Exterior(2), 196, 20, mirrored: true);
        canvas.Solid(Box(142, 4, 16, 40, 3), new(Pitch, Coal, Ash)).Fill(Oval(145, 7, 10, 10), Wine)
            .Fill(Oval(145, 19, 10, 10), Umber).Fill(Oval(145, 31, 10, 10), Green).Fill(Oval(147, 33, 3, 3), Mint);
        return canvas;
    }

    /// <summary>Four ships that should not be forgotten again, so somebody pinned them up.</summary>
    private static Canvas Reminders()
    {
        var canvas = new Canvas(Width, Height).Fill(Box(0, 0, Width, Height), Umber)
            .Fill(Box(0, 0, Width, 3) + Box(0, Height - 3, Width, 3), Clay);
        var dots = new Noise(8);
        for (int crumb = 0; crumb < 260; crumb++)
            canvas.Fill(Box(dots.Dot(crumb, 1) * Width, 4 + dots.Dot(crumb, 2) * (Height - 9), 2, 1),
                crumb % 2 == 0 ? Bark : Clay);
        string[] ships = ["1", "2", "3", "4"];
        Ink[] notes = [Straw, Rose, Mint, Ice];
        for (int at = 0; at < 4; at++)
        {
            int x = 12 + at * 71, y = at % 2 == 0 ? 16 : 26;
            canvas.Fill(Poly(x + 3, y + 4, x + 65, y + 4, x + 63, y + 71, x + 1, y + 71), Bark)
                .Fill(Poly(x, y, x + 62, y + at % 2 * 2, x + 60, y + 68, x - 1, y + 66), notes[at])
                .Fill(Poly(x + 50, y + 68, x + 60, y + 58, x + 60, y + 68), notes[at].Toward(Pitch, 30));
            var sketch = Mini(ships[at]).Recolor(ink => notes[at].Toward(Pitch, ink == Pitch ? 75 : 55));
            canvas.Stamp(sketch, x + 31 - sketch.Width / 2, y + 18)
                .Fill(Box(x + 10, y + 52, 40, 2) + Box(x + 10, y + 57, 26, 2), notes[at].Toward(Pitch, 45))
                .Solid(Oval(x + 27, y - 3, 9, 9), Blood);
            if (at < 3) canvas.Fill(Line(1, x + 32, y + 2, x + 103, (at % 2 == 0 ? 26 : 16) + 2), Red);
        }
        return canvas;
    }

    private static Canvas Sprint()
    {
        var (canvas, dots) = (Night(Wine.Toward(Pitch, 20), Plum.Toward(Pitch, 40), 5), new Noise(2));
        for (int streak = 0; streak < 46; streak++)
            canvas.Fill(Box(dots.Dot(streak, 1) * Width - 30, dots.Dot(streak, 2) * Height,
                30 + dots.Dot(streak, 3) * 80,
                streak % 5 == 0 ? 2 : 1), streak % 3 == 0 ? Amber : Orange.Toward(Wine, 40));
        for (int y = 0; y < Height; y += 8)
            canvas.Fill(Box(250 + y / 8 % 2 * 8, y, 8, 8), White).Fill(Box(258 - y / 8 % 2 * 8, y, 8, 8), Pitch);
        return canvas.Stamp(Exterior(0), 84, 28).Fill(Poly(92, 56, 20, 62, 92, 68), Amber)
            .Fill(Poly(92, 59, 48, 62, 92, 65), White).Stamp(RecruitSheets.Large(Glyph.Draw("clock", 24), 2), 194, 2);
    }

    private static Canvas Scratch()
    {
        var canvas = Night(Deep, Dusk, 13);
        canvas.Fill(Oval(30, 84, 240, 26), Hull).Fill(Oval(40, 86, 220, 18), Steel).Stamp(Exterior(1), 60, 16);
        foreach (var (x, y, size) in new[] { (92, 34, 11), (214, 28, 8), (180, 62, 6), (58, 70, 6), (246, 66, 9) })
            canvas.Fill(Star(x, y, size, size / 5.0, 4), White);
        // The polisher stands back to admire the work.
        return canvas.Stamp(RecruitSheets.Large(
                CrewList.All.First(static member => member.Name == "mirrorPolisher").Figure(true), 2), 26, 56)
            .Stamp(RecruitSheets.Large(CrewList.All.First(static member => member.Name == "robot").Figure(false), 2),
                250, 56, mirrored: true);
    }

    private static Canvas Finals()
    {
        var canvas = Night(Plum.Toward(Pitch, 15), Navy, 17);
        for (int lamp = 0; lamp < 4; lamp++)
            canvas.Fill(Poly(20 + lamp * 86, 0, 26 + lamp * 86, 0, 190 - lamp * 8, Height, 110 + lamp * 8, Height),
                Straw.Fade(36));
        canvas.Solid(Box(120, 78, 60, 40), Gold).Solid(Box(62, 90, 58, 30), Snow).Solid(Box(180, 96, 58, 30), Tan)
            .Stamp(RecruitSheets.Large(Glyph.Draw("trophy", 24), 2), 126, 30);
        canvas.Stamp(RecruitSheets.Large(CrewList.All.First(static member => member.Name == "captainMara").Figure(true),
                2), 78, 50)
            .Stamp(RecruitSheets.Large(CrewList.All.First(static member => member.Name == "captainKenji").Figure(false),
                2), 196, 56, mirrored: true);
        var dots = new Noise(6);
        Ink[] inks = [Red, Cyan, Amber, Green, Violet, White];
        for (int scrap = 0; scrap < 90; scrap++)
            canvas.Fill(Box(dots.Dot(scrap, 1) * Width, dots.Dot(scrap, 2) * 96, 2, scrap % 2 + 1), inks[scrap % 6]);
        return canvas;
    }
}
