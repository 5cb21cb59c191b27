/*
 * Turns pixel glyphs into the bytes of a font file. Write gathers outlines, their places and the
 * widths in the order of the sorted letters, with a blank glyph put before them as number 0.
 * Numbers maps characters to those same positions, and AddOutline turns ink into boxes of four
 * points, so the order of the letters must be the same everywhere. Both Add methods put the high
 * byte first, as TrueType demands.
 */
namespace Quorvane.Pictures;

/// <summary>Writes pixel letters as a TrueType font with the tables that every reader needs.</summary>
internal static class TrueType
{
    /// <summary>Few enough that most steps of an outline fit in a byte.</summary>
    private const int UnitsPerPixel = 10;

    public static byte[] Write(SortedDictionary<char, Typeface.Glyph> letters)
    {
        Typeface.Glyph[] glyphs = [new([], 0), .. letters.Values];
        // Looks up 'Å' and 'ç' for the height of a line, so both must be drawn or this throws.
        // With a top of 12 and a bottom of -3 pixels, up is 120, down is -30 and the em is 150
        // units.
        var (up, down) = (letters['Å'].Top * UnitsPerPixel, letters['ç'].Bottom * UnitsPerPixel);

        List<byte> outlines = [], places = [], widths = [];
        foreach (var glyph in glyphs)
        {
            // Noted before the outline is added: a glyph without ink gets the same place as the
            // next one, which marks it as empty.
            Add(places, (uint)outlines.Count);
            if (glyph.Ink.Count > 0) AddOutline(outlines, glyph);
            // Left takes a minimum over the ink and would throw for a blank glyph, hence the 0.
            Add(widths, (ushort)(glyph.Advance * UnitsPerPixel),
                (ushort)(glyph.Ink.Count > 0 ? glyph.Left * UnitsPerPixel : 0));
        }
        Add(places, (uint)outlines.Count);

        List<byte> head = [], lines = [], limits = [];
        Add(head, 1, 0, 1, 0, 0, 0, 0x5F0F, 0x3CF5, 0, (ushort)(up - down), 0, 0, 0, 0, 0, 0, 0, 0, 0, (ushort)down,
            (ushort)(up - down), (ushort)up, 0, 8, 2, 1, 0);
        Add(lines, 1, 0, (ushort)up, (ushort)down, 0, (ushort)(up - down), 0, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0,
            (ushort)glyphs.Length);
        Add(limits, 1, 0, (ushort)glyphs.Length, 400, 100, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0, 0);

        (string Name, List<byte> Data)[] tables =
            [("cmap", Numbers([.. letters.Keys])), ("glyf",
                outlines), ("head", head), ("hhea", lines), ("hmtx", widths), ("loca", places), ("maxp", limits)];
        List<byte> file = [], body = [];
        // The 64 and the 2 are search hints that hold for four to seven tables. An eighth would
        // change them, and the tables must stay sorted by name.
        Add(file, 1, 0, (ushort)tables.Length, 64, 2, (ushort)(tables.Length * 16 - 64));
        foreach (var (name, data) in tables)
        {
            file.AddRange(name.Select(static letter => (byte)letter));
            Add(file, 0u);
            // Counted from the start of the file: with 7 tables the first lies at 12 + 7 * 16 =
            // 124. The padding below keeps later ones on multiples of 4.
            Add(file, (uint)(12 + tables.Length * 16 + body.Count));
            Add(file, (uint)data.Count);
            body.AddRange(data);
            while (body.Count % 4 != 0) body.Add(0);
        }
        return [.. file, .. body];
    }

    /// <summary>Which letter each number stands for: runs of letters that follow one another.</summary>
    private static List<byte> Numbers(char[] letters)
    {
        var runs = new List<(ushort First, ushort Last, ushort Glyph)>();
        for (int i = 0; i < letters.Length; i++)
        {
            // Works only on ascending letters. A, B, D give the runs A to B from glyph 1 and D
            // from glyph 3, as glyph 0 is the blank one.
            if (i > 0 && letters[i] == letters[i - 1] + 1) runs[^1] = runs[^1] with { Last = letters[i] };
            else runs.Add((letters[i], letters[i], (ushort)(i + 1)));
        }
        // The format demands a last run that ends at 0xFFFF.
        runs.Add((0xFFFF, 0xFFFF, 0));
        var table = new List<byte>();
        int power = 1 << (int)Math.Log2(runs.Count);
        Add(table, 0, 1, 3, 1, 0, 12, 4, (ushort)(16 + runs.Count * 8), 0, (ushort)(runs.Count * 2),
            (ushort)(power * 2), (ushort)Math.Log2(power), (ushort)((runs.Count - power) * 2));
        Add(table, [.. runs.Select(static run => run.Last), 0, .. runs.Select(static run => run.First)]);
        // A reader adds this difference modulo 65536: for a run from A (65) at glyph 1 it is
        // 65472, and B (66) comes to 2.
        Add(table, [.. runs.Select(static run => (ushort)(run.Glyph - run.First)), .. new ushort[runs.Count]]);
        return table;
    }

    /// <summary>Upright boxes: the squares of a row that touch, with the same ones below them.</summary>
    private static void AddOutline(List<byte> data, Typeface.Glyph glyph)
    {
        var boxes = new List<(int Left, int Right, int Bottom, int Top)>();
        foreach (var row in glyph.Ink.GroupBy(static square => square.Y).OrderByDescending(static row => row.Key))
        {
            foreach (int x in row.Select(static square => square.X).Order())
            {
                if (boxes.Count > 0 && boxes[^1].Top == row.Key + 1 && boxes[^1].Bottom == row.Key
                        && boxes[^1].Right == x)
                    boxes[^1] = boxes[^1] with { Right = x + 1 };
                else boxes.Add((x, x + 1, row.Key, row.Key + 1));
            }
        }
        for (int i = 0; i < boxes.Count; i++)
        {
            // Rows were read from the top, so a box below comes later in the list. Repeating the
            // search makes a stem five rows high into one box.
            while (boxes.FindIndex(i + 1, box => box.Left == boxes[i].Left && box.Right == boxes[i].Right
                && box.Top == boxes[i].Bottom) is var below and > 0)
            {
                boxes[i] = boxes[i] with { Bottom = boxes[below].Bottom };
                boxes.RemoveAt(below);
            }
        }

        List<byte> flags = [], across = [], upwards = [];
        int lastX = 0, lastY = 0;
        foreach (var box in boxes)
        {
            // Clockwise, which is the direction TrueType fills. Steps count from the point before,
            // even across boxes.
            foreach (var (x, y) in new[]
            {
                (box.Left, box.Bottom), (box.Left, box.Top), (box.Right, box.Top), (box.Right, box.Bottom)
            })
            {
                flags.Add(
                    (byte)(1 | Step(across, (x - lastX) * UnitsPerPixel, 2, 16)
                        | Step(upwards, (y - lastY) * UnitsPerPixel, 4, 32)));
                (lastX, lastY) = (x, y);
            }
        }
        Add(data, (ushort)boxes.Count, (ushort)(glyph.Left * UnitsPerPixel), (ushort)(glyph.Bottom * UnitsPerPixel),
            (ushort)(glyph.Right * UnitsPerPixel), (ushort)(glyph.Top * UnitsPerPixel));
        Add(data, [.. Enumerable.Range(1, boxes.Count).Select(static box => (ushort)(box * 4 - 1)), 0]);
        data.AddRange([.. flags, .. across, .. upwards]);
        while (data.Count % 4 != 0) data.Add(0);
    }

    /// <summary>Nothing for no step, a byte and its sign for a short one.</summary>
    private static int Step(List<byte> data, int step, int isShort, int isSameOrUp)
    {
        // With 2 and 16, a step of 30 stores the byte 30 and returns 18, one of -30 stores 30 and
        // returns 2, and 0 stores nothing and returns 16.
        if (step == 0) return isSameOrUp;
        if (Math.Abs(step) > 255)
        {
            Add(data, (ushort)step);
            return 0;
        }
        data.Add((byte)Math.Abs(step));
        return isShort | (step > 0 ? isSameOrUp : 0);
    }

    private static void Add(List<byte> data, params ReadOnlySpan<ushort> numbers)
    {
        foreach (ushort number in numbers) data.AddRange([(byte)(number >> 8), (byte)number]);
    }

    private static void Add(List<byte> data, uint number) => Add(data, (ushort)(number >> 16), (ushort)number);
}
