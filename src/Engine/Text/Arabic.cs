using System.Collections.Frozen;
using System.Text;

namespace Quorvane.Engine;

/// <summary>Joins Arabic letters and puts lines with right-to-left writing into the order in which they are drawn.</summary>
internal static class Arabic
{
    private const int Lam = 0x644;

    /// <summary>The letter standing alone, and whether it joins on both sides: then final, first and middle forms follow.</summary>
    private static readonly FrozenDictionary<int, (int Alone, bool Joins)> Forms = Build();

    public static bool IsRightToLeft(int rune) =>
        rune is >= 0x590 and <= 0x8FF or >= 0xFB1D and <= 0xFDFF or >= 0xFE70 and <= 0xFEFE;

    public static void Join(List<Letter> letters)
    {
        for (var i = 0; i < letters.Count; i++)
        {
            if (!Forms.TryGetValue(letters[i].Rune, out var form)) continue;
            var before = Neighbour(letters, i, -1) is { } b && (b == 0x640 || Forms.TryGetValue(b, out var f) && f.Joins);
            var next = Neighbour(letters, i, 1);
            var letter = letters[i];
            if (letter.Rune == Lam && next is (0x622 or 0x623 or 0x625 or 0x627))
            {
                var pair = next switch { 0x622 => 0xFEF5, 0x623 => 0xFEF7, 0x625 => 0xFEF9, _ => 0xFEFB };
                letter.Rune = pair + (before ? 1 : 0);
                letters[i] = letter;
                letters.RemoveAt(letters.FindIndex(i + 1, l => l.Rune == next));
                // The pair doesn't join what follows: mark it as drawn.
                continue;
            }
            var after = form.Joins && next is { } n && (n == 0x640 || Forms.ContainsKey(n) && n != 0x621);
            letter.Rune = form.Alone + (before && after ? 3 : after ? 2 : before && form.Alone != 0xFE80 ? 1 : 0);
            letters[i] = letter;
        }
    }

    /// <summary>The order in which the letters of one line are drawn from left to right.</summary>
    public static void Order(List<Letter> line)
    {
        if (!line.Exists(static l => IsRightToLeft(l.Rune))) return;
        var rightToLeft = IsRightToLeft(line.Find(static l => IsRightToLeft(l.Rune) || Rune.IsLetter(new Rune(l.Rune))).Rune);
        var runs = new List<(int Start, int End, bool Turned)>();
        for (var i = 0; i < line.Count;)
        {
            var turned = Direction(line, i, rightToLeft);
            var end = i + 1;
            while (end < line.Count && Direction(line, end, rightToLeft) == turned) end++;
            runs.Add((i, end, turned));
            i = end;
        }
        if (rightToLeft) runs.Reverse();
        var ordered = new List<Letter>(line.Count);
        foreach (var (start, end, turned) in runs)
        {
            if (!turned) ordered.AddRange(line.GetRange(start, end - start));
            else
            {
                for (var i = end - 1; i >= start; i--) ordered.Add(Mirrored(line[i]));
            }
        }
        line.Clear();
        line.AddRange(ordered);
    }

    /// <summary>Marks and spaces go with their neighbours if these agree, else with the line.</summary>
    private static bool Direction(List<Letter> line, int at, bool ofLine)
    {
        if (Strong(line[at].Rune) is { } own) return own;
        bool? before = null, after = null;
        for (var i = at - 1; i >= 0 && before == null; i--) before = Strong(line[i].Rune);
        for (var i = at + 1; i < line.Count && after == null; i++) after = Strong(line[i].Rune);
        return (before ?? ofLine) == (after ?? ofLine) ? before ?? ofLine : ofLine;
    }

    private static bool? Strong(int rune)
    {
        if (rune is >= 0x660 and <= 0x669) return false;
        if (IsRightToLeft(rune)) return true;
        return Rune.IsLetterOrDigit(new Rune(rune)) ? false : null;
    }

    private static Letter Mirrored(Letter letter)
    {
        const string open = "([{<«", close = ")]}>»";
        if (letter.Rune > 0xFFFF) return letter;
        if (open.IndexOf((char)letter.Rune) is var o and >= 0) letter.Rune = close[o];
        else if (close.IndexOf((char)letter.Rune) is var c and >= 0) letter.Rune = open[c];
        return letter;
    }

    private static int? Neighbour(List<Letter> letters, int at, int step)
    {
        for (var i = at + step; i >= 0 && i < letters.Count; i += step)
        {
            // Vowel signs stand over a letter and don't part it from its neighbours.
            if (letters[i].Rune is not (>= 0x64B and <= 0x652)) return Original(letters[i].Rune);
        }
        return null;
    }

    /// <summary>Letters before the current one already have their joined forms.</summary>
    private static int Original(int rune)
    {
        if (rune < 0xFB50 || rune is >= 0xFEF5 and <= 0xFEFC) return rune;
        foreach (var (letter, (alone, joins)) in Forms)
        {
            if (rune >= alone && rune < alone + (joins ? 4 : 2)) return letter;
        }
        return rune;
    }

    private static FrozenDictionary<int, (int, bool)> Build()
    {
        var forms = new Dictionary<int, (int, bool)> { [0x621] = (0xFE80, false) };
        var next = 0xFE81;
        for (var letter = 0x622; letter <= 0x64A; letter++)
        {
            if (letter is >= 0x63B and <= 0x640) continue;
            var joins = letter is not (0x622 or 0x623 or 0x624 or 0x625 or 0x627 or 0x629 or (>= 0x62F and <= 0x632) or 0x648 or 0x649);
            forms[letter] = (next, joins);
            next += joins ? 4 : 2;
        }
        foreach (var (letter, alone, joins) in new[]
        {
            (0x67E, 0xFB56, true), (0x686, 0xFB7A, true), (0x698, 0xFB8A, false), (0x6A9, 0xFB8E, true), (0x6AF, 0xFB92, true), (0x6CC, 0xFBFC, true),
        }) forms[letter] = (alone, joins);
        return forms.ToFrozenDictionary();
    }
}
