/*
 * Serves letters from a table of five column bytes each, which Ink slices and trims for both
 * Advance and Draw, so spacing and picture agree on a letter's width. Has accepts only the
 * characters from the space to "~", but Ink answers other runes with a box. Sizes are in units of
 * one dot of the table until Draw multiplies them by the scale.
 */
namespace Quorvane.Engine;

/// <summary>Plain English letters for a machine without fonts, and a box in place of a letter that no font has.</summary>
internal sealed class BuiltInFont : IGlyphSource
{
    public static readonly BuiltInFont Instance = new();

    /// <summary>
    /// Rows above the base line; the eighth row hangs below it, for the tails of letters such as
    /// "p".
    /// </summary>
    private const int Up = 7;
    private const int Rows = 8;

    /// <summary>Five columns for each letter from the space to "~"; the lowest bit is the top.</summary>
    private static readonly byte[] Columns = Convert.FromHexString(string.Concat("""
        0000000000 00005F0000 0007000700 147F147F14 242A7F2A12 2313086462 3649552250 0000070000
        001C224100 0041221C00 14083E0814 08083E0808 0080600000 0808080808 0060600000 2010080402
        3E5149453E 00427F4000 4261514946 2141454B31 1814127F10 2745454539 3C4A494930 0171090503
        3649494936 064949291E 0036360000 00B6360000 0814224100 1414141414 0041221408 0201510906
        324979413E 7E1111117E 7F49494936 3E41414122 7F4141221C 7F49494941 7F09090901 3E4149497A
        7F0808087F 00417F4100 2040413F01 7F08142241 7F40404040 7F020C027F 7F0408107F 3E4141413E
        7F09090906 3E4151215E 7F09192946 4649494931 01017F0101 3F4040403F 1F2040201F 3F4038403F
        6314081463 0708700807 6151494543 007F414100 0204081020 0041417F00 0402010204 4040404040
        0001020400 2054545478 7F48444438 3844444420 384444487F 3854545418 087E090102 18A4A4A47C
        7F08040478 00447D4000 4080847D00 7F10284400 00417F4000 7C04180478 7C08040478 3844444438
        FC24242418 18242424FC 7C08040408 4854545420 043F444020 3C4040207C 1C2040201C 3C4030403C
        4428102844 1CA0A0A07C 4464544C44 0008364100 00007F0000 0041360800 0804081008
        """.Where(char.IsAsciiHexDigit)));

    public float Tall => Rows;
    public (float Up, float Down) Line => (Up + 2, 2);

    public bool Has(int rune) => rune is >= ' ' and <= '~';
    public float ScaleFor(float pixels) => PixelScale.Fit(Rows, pixels);
    /// <summary>
    /// A space has no ink to measure, so its width is fixed. Others take their inked columns and
    /// one of air: 4 for "I", 6 for "A".
    /// </summary>
    public float Advance(int rune) => rune is ' ' or 0xA0 ? 3 : Ink(rune).Length + 1;

    public GlyphPicture? Draw(int rune, float scale)
    {
        var ink = Ink(rune);
        if (ink.IsEmpty) return null;
        int width = Math.Max(1, (int)(ink.Length * scale)), height = Math.Max(1, (int)(Rows * scale));
        var cover = new byte[width * height];
        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++)
            {
                // Finds the dot under each pixel; Math.Min guards against rounding past the last
                // one. For "I" at scale 2, x = 2 falls in column 1, 0x7F, which covers y from 0 to
                // 13 and leaves 14 and 15 blank.
                if ((ink[Math.Min((int)(x / scale), ink.Length - 1)] >> Math.Min((int)(y / scale), Rows - 1) & 1) != 0) cover[y * width + x] = 255;
            }
        }
        return new GlyphPicture(0, -(int)(Up * scale), width, height, cover);
    }

    /// <summary>
    /// Full columns at the sides, and 0x41 between them sets only rows 0 and 6.
    /// </summary>
    private static ReadOnlySpan<byte> Box => [0x7F, 0x41, 0x41, 0x41, 0x7F];

    /// <summary>
    /// "A" starts at (65 - 32) * 5 = 165. Only blank columns at the ends are trimmed; those inside
    /// a letter stay.
    /// </summary>
    private ReadOnlySpan<byte> Ink(int rune) => Has(rune) ? Columns.AsSpan((rune - ' ') * 5, 5).Trim((byte)0) : Box;
}
