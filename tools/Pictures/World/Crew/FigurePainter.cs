using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

/// <summary>
/// Figures at three times the resolution: clothes from the same rows of letters, and the head of the portrait.
/// </summary>
public static class FigurePainter
{
    private const int Dot = 3, Width = CrewMember.Width * Dot, Neck = CrewMember.HeadHeight * Dot,
        Hip = Neck + CrewMember.BodyHeight * Dot, Height = Hip + CrewMember.LegHeight * Dot;

    /// <summary>Cut at the rows where the usual figure is cut.</summary>
    public static (Canvas Head, Canvas Body, Canvas Legs) Parts(CrewMember member, bool action)
    {
        var figure = Figure(member, action);
        return (figure.Crop(0, 0, Width, Neck), figure.Crop(0, Neck, Width, Hip - Neck),
            figure.Crop(0, Hip, Width, Height - Hip));
    }

    public static Canvas Figure(CrewMember member, bool action)
    {
        var figure = new Canvas(Width, Height);
        Legs(figure, member.Legs, action);
        Clothes(figure, member, action);
        // Gear is cut out of a figure without a face.
        if (member.Name != "") figure.Stamp(Head(member, action), 0, 0);
        return figure.Outline(Pitch);
    }

    /// <summary>For what sits on a neck, in the places that it has on a portrait.</summary>
    public static Canvas Hat() => new(Width, Neck) { Origin = (4, 5) };

    private static Canvas Head(CrewMember member, bool action)
    {
        var head = PortraitPainter.Head(Hat(), member);
        // The drummer's stick comes from below the portrait.
        if (member.Name == "drummer") head.Erase(Box(28, 22, 6, 6));
        // The steward's bow lies below the neck, where figures have their coat.
        if (member.Name == "teaSteward") head.Erase(Box(12, 27, 1, 1)).Fill(Box(21, 27, 1, 1), member.Skin.Dark);
        return action ? PortraitPainter.Blink(head, member) : head;
    }

    private static void Legs(Canvas figure, Tone tone, bool walks)
    {
        var (left, right) = walks ? (8, 25) : (12, 23);
        figure.Solid(Box(12, Hip, 18, 4) + Poly(12, Hip + 2, 19, Hip + 2, left + 7, Hip + 11, left, Hip + 11)
            + Poly(23, Hip + 2, 30, Hip + 2, right + 7, Hip + 11, right, Hip + 11), tone);
        foreach (int x in new[] { left, right })
            figure.Fill(Box(x, Hip + 9, 10, 5, 1), Coal).Fill(Box(x + 7, Hip + 11, 3, 2), Ash)
                .Fill(Box(x, Hip + 13, 9, 1), Coal.Toward(Pitch, 45));
    }

    private static void Clothes(Canvas figure, CrewMember member, bool action)
    {
        // Long hair lies on the shoulders, but only of the head that it belongs to: clothes are shared.
        string[] rows = [.. (member.Body ?? CrewMember.Rest)
            .Select((row, at) => Sewn(member.Look == member.Name ? row : row.Replace('h', '.'), at, action))];
        for (int y = 0; y < rows.Length * Dot; y++)
            for (int x = 0; x < rows[0].Length * Dot; x++)
                if (At(x, y) is var cloth and not '.')
                {
                    int light = Edge(x, y - 1) + Edge(x - 1, y) - Edge(x, y + 1) - Edge(x + 1, y);
                    var tone = member.ToneOf(cloth);
                    figure[x + Dot, y + Neck] = light > 0 ? tone.Light : light < 0 ? tone.Dark : tone.Base;

                    // Belts, buttons and signs lie flat on the cloth.
                    int Edge(int nextX, int nextY) =>
                        "SHU".Contains(cloth) && At(nextX, nextY) is var next && next != cloth && ".SHU".Contains(next)
                            ? 1
                            : 0;
                }
        if (action) figure.Solid(Box(32, Neck + 3, 4, 5), member.Cloth).Solid(Box(36, Neck + 4, 4, 4, 1), member.Skin);

        char Cell(int x, int y) => y < 0 || y >= rows.Length || x < 0 || x >= rows[y].Length ? '.' : rows[y][x];

        // Where the rows have a step, its corner is cut off or filled up.
        char At(int x, int y)
        {
            int column = (x + Dot) / Dot - 1, row = (y + Dot) / Dot - 1, right = x - column * Dot - 1,
                down = y - row * Dot - 1;
            char own = Cell(column, row), beside = Cell(column + right, row), beyond = Cell(column, row + down);
            if (right == 0 || down == 0) return own;
            return own != '.' ? beside == '.' && beyond == '.' ? '.' : own : beyond == '.' ? '.' : beside;
        }
    }

    /// <summary>
    /// Letters for light and shade become those of their cloth, arms get sleeves, and a belt runs all round.
    /// </summary>
    private static string Sewn(string row, int at, bool action)
    {
        char[] cells = [.. row.Select(static letter =>
            letter switch { 's' or 'L' => 'S', 'h' or 'G' => 'H', 'u' or 'l' => 'U', 'i' => 'A', _ => letter })];
        if (at == 1 && cells[2] == 'U') cells[1] = cells[10] = 'U';
        if (at == 4) cells[2] = cells[9] = cells[5];
        // The arm is stretched out.
        if (action) cells[10] = cells[11] = '.';
        return new(cells);
    }
}
