using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

public static partial class WidgetSheet
{
    public static readonly string[]
        Cross = ["77...77", "777.777", ".77777.", "..777..", ".77777.", "777.777", "77...77"],
        BackArrow = ["...77...", "..777...", ".7777777", "77777777", ".7777777", "..777...", "...77..."],
        PlusSign = ["...77...", "...77...", "...77...", "77777777", "77777777", "...77...", "...77...", "...77..."],
        MinusSign = ["77777777", "77777777"],
        Tick = [".........7", "........77", ".......77.", "77....77..", ".77..77...", "..7777....", "...77....."],
        Voice = ["...7..9..", "..77...9.", "7777.9..9", "7777.9..9", "7777.9..9", "..77...9.", "...7..9.."],
        NoVoice = ["...5.....", "..55.....", "5555j...j", "5555.j.j.", "5555..j..", "..55.j.j.", "...5j...j"],
        DownArrow = ["77777777", ".777777.", "..7777..", "...77..."];

    private static string[] Recolor(string[] sign, char letter) => [.. sign.Select(row => row.Replace('7', letter))];

    private static void Marks(Sheet sheet)
    {
        sheet.Add("mark.check", Mark(Tick, 'g')).Add("mark.cross", Mark(Cross, 'j'))
            .Add("mark.voice", Mark(Voice, '7')).Add("mark.voice.off", Mark(NoVoice, '7'))
            .Add("mark.lock", new Canvas(12, 14).Fill(Ring(2, 1, 8, 2), Silver).Solid(Box(1, 6, 10, 7, 1), Gold)
                .Fill(Box(5, 8, 2, 3), Pitch).Outline(Pitch));
        var down = Mark(DownArrow, '7');
        var left = down.Turned();
        var up = left.Turned();
        sheet.Add("arrow.down", down).Add("arrow.left", left).Add("arrow.up", up).Add("arrow.right", up.Turned());

        sheet.Add("badge.grey", new Canvas(14, 14).Solid(Box(1, 1, 12, 12, 4), Stone).Outline(Pitch), 6);
        sheet.Add("star", Glyph.Draw("star", 24).Crop(0, 0, 23, 23)).Add("star.empty",
            Glyph.Draw("starEmpty", 24).Crop(0, 0, 23, 23));
        sheet.Frames("spinner", 8, 32, Spinner);
        sheet.Frames("spinner.small", 8, 32, SmallSpinner);
    }

    private static Canvas Mark(string[] sign, char letter) =>
        new Canvas(sign[0].Length + 2, sign.Length + 2).Pattern(1, 1, Recolor(sign, letter)).Outline(Pitch);

    /// <summary>The same for a panel's head, in greys: the panel gives it its colour.</summary>
    public static Canvas SmallSpinner(int frame)
    {
        (int X, int Y)[] lamps = [(5, 0), (9, 1), (10, 5), (9, 9), (5, 10), (1, 9), (0, 5), (1, 1)];
        Ink[] glow = [White, White, Frost, Silver, Silver, Ash, Ash, Ash];
        var canvas = new Canvas(12, 12);
        for (int lamp = 0; lamp < 8; lamp++)
            canvas.Fill(Box(lamps[lamp].X, lamps[lamp].Y, 2, 2), glow[(frame - lamp + 8) % 8]);
        return canvas;
    }

    /// <summary>Eight lamps in a circle; one turn of light in eight frames.</summary>
    public static Canvas Spinner(int frame)
    {
        (int X, int Y)[] lamps = [(10, 1), (16, 4), (19, 10), (16, 16), (10, 19), (4, 16), (1, 10), (4, 4)];
        Ink[] glow = [White, Ice, Cyan, Deep.Toward(Cyan, 50), Deep, Hull, Hull, Hull];
        var canvas = new Canvas(24, 24);
        for (int lamp = 0; lamp < 8; lamp++)
            canvas.Fill(Box(lamps[lamp].X, lamps[lamp].Y, 4, 4, 1), glow[(frame - lamp + 8) % 8]);
        return canvas.Outline(Pitch);
    }
}
