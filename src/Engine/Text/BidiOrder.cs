using System.Text;

namespace Quorvane.Engine;

/// <summary>Puts lines with writing from right to left into the order in which they are drawn.</summary>
internal static class BidiOrder
{
    private const string Open = "([{<«", Close = ")]}>»";

    /// <summary>
    /// Marks which letters run against the others. False when there is nothing to arrange: all run from left to right,
    /// or joined forms show that they are already in drawing order.
    /// </summary>
    public static bool Mark(Span<Letter> letters)
    {
        var found = false;
        var side = Run.Any;
        while (!letters.IsEmpty)
        {
            var end = 0;
            while (end < letters.Length && letters[end].Rune != '\n') end++;
            found |= MarkParagraph(letters[..end], ref side);
            letters = letters[Math.Min(end + 1, letters.Length)..];
        }
        return found;
    }

    /// <summary>
    /// Fills in the places of a line's letters as they are drawn from left to right, and turns its brackets.
    /// </summary>
    public static void Arrange(Span<Letter> line, List<int> order)
    {
        order.Clear();
        for (var i = 0; i < line.Length; i++) order.Add(i);
        for (var level = 2; level > 0; level--)
        {
            for (var i = 0; i < line.Length; i++)
            {
                if (line[i].Level < level) continue;
                var start = i;
                while (i < line.Length && line[i].Level >= level) i++;
                order.Reverse(start, i - start);
            }
        }
        for (var i = 0; i < line.Length; i++)
        {
            ref var letter = ref line[i];
            if (letter.Level != 1 || letter.Rune > 0xFFFF) continue;
            if (Open.IndexOf((char)letter.Rune) is var o and >= 0) letter.Rune = Close[o];
            else if (Close.IndexOf((char)letter.Rune) is var c and >= 0) letter.Rune = Open[c];
        }
        // Marks are drawn after the letter that they belong to.
        for (var i = 0; i < order.Count; i++)
        {
            if (line[order[i]].Level != 1) continue;
            var start = i;
            while (i < order.Count - 1 && line[order[i]].Level == 1 && Letters.IsMark(line[order[i]].Rune)) i++;
            if (i > start) order.Reverse(start, i - start + 1);
        }
    }

    /// <param name="side">The side from which the previous paragraph is read: one of numbers alone follows it.</param>
    private static bool MarkParagraph(Span<Letter> letters, ref Run side)
    {
        var first = Run.Any;
        var turns = false;
        // The first letters alone don't decide: a name in Latin letters may begin an Arabic sentence.
        var moreRightToLeft = 0;
        foreach (ref var letter in letters)
        {
            // Joined forms come from a text that is already in drawing order.
            if (letter.Rune is >= 0xFB50 and <= 0xFDCF or >= 0xFE70 and <= 0xFEFC) return false;
            var run = RunOf(letter.Rune);
            turns |= run == Run.Right;
            if (run == Run.Right) moreRightToLeft++;
            else if (run == Run.Left) moreRightToLeft--;
            if (first == Run.Any && run is Run.Left or Run.Right) first = run;
        }
        if (moreRightToLeft > 0) side = Run.Right;
        else if (first != Run.Any) side = first;
        if (!turns && side != Run.Right) return false;

        var strong = side;
        for (var i = 0; i < letters.Length; i++)
        {
            ref var letter = ref letters[i];
            letter.Run = RunOf(letter.Rune);
            if (i > 0 && Letters.IsMark(letter.Rune)) letter.Run = letters[i - 1].Run;
            else if (letter.Run is Run.Left or Run.Right) strong = letter.Run;
            else if (letter.Run == Run.Number && strong == Run.Left) letter.Run = Run.Left;
            else if (i > 0 && i < letters.Length - 1 && letter.Rune is '.' or ',' or ':' or '/'
                && letters[i - 1].Run == Run.Number && RunOf(letters[i + 1].Rune) == Run.Number)
                letter.Run = Run.Number;
        }

        SetBrackets(letters, side);
        var before = side;
        for (var i = 0; i < letters.Length; i++)
        {
            if (letters[i].Run != Run.Any)
            {
                before = SideOf(letters[i]);
                continue;
            }
            // Spaces and punctuation go with their neighbours if these agree, otherwise with the paragraph.
            var end = i;
            while (end < letters.Length && letters[end].Run == Run.Any) end++;
            var after = end == letters.Length ? side : SideOf(letters[end]);
            var agreed = before == after ? before : side;
            foreach (ref var letter in letters[i..end]) letter.Run = agreed;
            i = end - 1;
        }
        foreach (ref var letter in letters)
        {
            letter.RightToLeft = side == Run.Right;
            letter.Level = letter.Run switch { Run.Left when side == Run.Left => 0, Run.Right => 1, _ => 2 };
        }
        return true;
    }

    /// <summary>
    /// Both brackets go with the paragraph if something between them does, otherwise with what comes before them: "Low
    /// Tide (Tidewatch)" stays whole in any line.
    /// </summary>
    private static void SetBrackets(Span<Letter> letters, Run paragraph)
    {
        var before = paragraph;
        for (var open = 0; open < letters.Length; open++)
        {
            if (letters[open].Run != Run.Any) before = SideOf(letters[open]);
            else if (letters[open].Rune is '(' or '[' or '{' && FindClosing(letters, open) is { } close)
            {
                bool hasOwn = false, hasOther = false;
                foreach (ref readonly var letter in letters[(open + 1)..close])
                {
                    if (letter.Run == Run.Any) continue;
                    if (SideOf(letter) == paragraph) hasOwn = true;
                    else hasOther = true;
                }
                if (!hasOwn && !hasOther) continue;
                if (hasOwn) before = paragraph;
                letters[open].Run = before;
                letters[close].Run = before;
            }
        }
    }

    private static Run SideOf(in Letter letter) => letter.Run == Run.Left ? Run.Left : Run.Right;

    /// <summary>The bracket that ends what this one begins.</summary>
    private static int? FindClosing(Span<Letter> letters, int open)
    {
        var opening = letters[open].Rune;
        var closing = (int)Close[Open.IndexOf((char)letters[open].Rune)];
        var depth = 0;
        for (var i = open; i < letters.Length; i++)
        {
            if (letters[i].Rune == opening) depth++;
            else if (letters[i].Rune == closing)
            {
                depth--;
                if (depth == 0) return i;
            }
        }
        return null;
    }

    private static Run RunOf(int rune)
    {
        if (rune is >= '0' and <= '9') return Run.Number;
        if (rune < 0x590) return rune >= 'A' && Rune.IsLetter(new Rune(rune)) ? Run.Left : Run.Any;
        if (rune is >= 0x660 and <= 0x66C or >= 0x6F0 and <= 0x6F9) return Run.Number;
        if (rune is <= 0x8FF or >= 0xFB1D and <= 0xFB4F or >= 0xFDF0 and <= 0xFDFF)
            return rune is 0x60C ? Run.Any : Run.Right;
        return Rune.IsLetterOrDigit(new Rune(rune)) ? Run.Left : Run.Any;
    }
}
