using System.Text;

namespace Quorvane.Engine;

/// <summary>Where a line may end: after words, and between the letters of scripts without spaces.</summary>
internal static class LineBreaks
{
    private const string NeverFirst = "、。，．！？；：）」』】〉》〕％ー々ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮ・…,.!?;:)]}%";
    private const string NeverLast = "（「『【〈《〔([{$";
    private const string PhraseEnds = "、。，．！？；：） \u3000", ParticleEnds = "はがをにでとのもへやかてただなるうくすずむらばよんぐぶ";

    public static bool MayBreakBetween(in Letter before, in Letter here) =>
        ThaiWords.IsThai(before.Rune) && ThaiWords.IsThai(here.Rune)
            ? here.StartsWord
            : MayBreakBetween(before.Rune, here.Rune);

    /// <summary>
    /// Japanese has no spaces, and is read in phrases: most end with a small word such as を or は, before a character of
    /// another kind. Beginnings of verbs, as in 受け取る, look the same, so only some of these letters count.
    /// </summary>
    public static bool EndsPhrase(int before, int here)
    {
        if (before > 0xFFFF || !MayBreakBetween(before, here)) return false;
        return PhraseEnds.Contains((char)before) || ParticleEnds.Contains((char)before) && !IsHiragana(here);
    }

    public static bool IsHiragana(int rune) => rune is >= 0x3041 and <= 0x309F;

    private static bool MayBreakBetween(int before, int here)
    {
        if (before is ' ' or '\t' or 0x3000 or Letters.ZeroWidthSpace) return here != ' ';
        if (before == '-') return Rune.IsLetter(new Rune(here));
        if (before < 0xE00 && here < 0xE00 || Letters.IsMark(here)) return false;
        if (IsLao(before) && IsLao(here)) return MaySplitSyllables(before, here);
        if (!IsIdeograph(before) && !IsIdeograph(here)) return false;
        if (here <= 0xFFFF && NeverFirst.Contains((char)here)) return false;
        return before > 0xFFFF || !NeverLast.Contains((char)before);
    }

    /// <summary>
    /// Whether syllables of Thai and Lao may be separated here: some vowels are written before their consonant, some
    /// after it. Lao is 128 places further on.
    /// </summary>
    public static bool MaySplitSyllables(int before, int here) =>
        !Letters.IsMark(here) && (before & 0x7F) is not (>= 0x40 and <= 0x44)
        && (here & 0x7F) is not (0x2F or 0x30 or 0x32 or 0x33 or 0x45 or 0x46);

    private static bool IsLao(int rune) => rune is >= 0xE80 and <= 0xEFF;

    private static bool IsIdeograph(int rune) =>
        rune is >= 0x2E80 and <= 0x9FFF or >= 0xF900 and <= 0xFAFF or >= 0xFF00 and <= 0xFFEF or >= 0x1F000;
}
