using System.Globalization;
using System.Text;

namespace Quorvane.Engine;

/// <summary>The direction in which letters run; Any goes with its neighbours.</summary>
internal enum Run : byte { Left, Right, Number, Any }

/// <summary>One letter of a text, with its style from the tags around it and its measures.</summary>
internal struct Letter
{
    public int Rune;
    /// <summary>Its index in the text as it was given.</summary>
    public int Index;
    public Color32 Color;
    public bool HasColor, IsBold, IsItalic;
    /// <summary>0: the style's.</summary>
    public float Size;
    /// <summary>Number of the link it belongs to, from 1; 0 is none.</summary>
    public int Link;

    /// <summary>The direction in which the letter runs, while its paragraph's order is being worked out.</summary>
    public Run Run;
    /// <summary>Odd ones run from right to left.</summary>
    public byte Level;
    /// <summary>The letter's paragraph begins on the right.</summary>
    public bool RightToLeft;

    /// <summary>The letter begins a word, in writing without spaces.</summary>
    public bool StartsWord;

    public LetterSet Set;
    public LetterShape Shape;
    public float Advance;

    public readonly bool IsSpace => Rune is ' ' or '\t' or 0x3000 or Letters.ZeroWidthSpace;
}

internal static class Letters
{
    public const int ZeroWidthSpace = 0x200B;
    public const int NonJoiner = 0x200C;

    /// <summary>The narrow space within figures, as in the French 60 000; the fonts have none.</summary>
    public const int NarrowSpace = 0x202F;

    /// <summary>Written over or under the letter before it.</summary>
    public static bool IsMark(int rune) => rune >= 0x300
        && Rune.GetUnicodeCategory(new Rune(rune)) is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark;

    /// <summary>Whether a character only controls writing in other programs: nothing is drawn for it.</summary>
    public static bool IsSilent(int rune)
    {
        if (rune < ' ') return rune is not ('\n' or '\t');
        if (rune is 0xAD or >= 0x7F and < 0xA0 or >= 0x180B and <= 0x180F or >= 0xFE00 and <= 0xFE0F
                or >= 0xE0000 and <= 0xE0FFF)
            return true;
        if (rune < 0x600 || rune is ZeroWidthSpace or NonJoiner) return false;
        return Rune.GetUnicodeCategory(new Rune(rune)) == UnicodeCategory.Format;
    }
}
