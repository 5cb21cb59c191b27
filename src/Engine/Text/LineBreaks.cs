using System.Text;

namespace Quorvane.Engine;

/// <summary>Where a line may end: after words, and between the letters of scripts without spaces.</summary>
internal static class LineBreaks
{
    private const string NeverFirst = "、。，．！？；：）」』】〉》〕％ー々ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮ・…,.!?;:)]}%";
    private const string NeverLast = "（「『【〈《〔([{$";

    public static bool MayBreakBetween(int before, int here)
    {
        if (before is ' ' or '\t' or 0x3000 or Letters.NoWidthSpace) return here != ' ';
        if (before == '-') return Rune.IsLetter(new Rune(here));
        if (before < 0xE00 && here < 0xE00 || Letters.IsMark(here)) return false;
        if (IsThai(before) && IsThai(here)) return MayBreakThai(before & 0x7F, here & 0x7F);
        if (!IsIdeograph(before) && !IsIdeograph(here)) return false;
        return !(here <= 0xFFFF && NeverFirst.Contains((char)here)) && !(before <= 0xFFFF && NeverLast.Contains((char)before));
    }

    /// <summary>Syllables stay whole: some vowels are written before their consonant, some after it. Lao lies 128 places further on.</summary>
    private static bool MayBreakThai(int before, int here) =>
        before is not (>= 0x40 and <= 0x44) && here is not (0x2F or 0x30 or 0x32 or 0x33 or 0x45 or 0x46);

    private static bool IsThai(int rune) => rune is >= 0xE00 and <= 0xEFF;

    private static bool IsIdeograph(int rune) => rune is >= 0x2E80 and <= 0x9FFF or >= 0xF900 and <= 0xFAFF or >= 0xFF00 and <= 0xFFEF or >= 0x1F000;
}
