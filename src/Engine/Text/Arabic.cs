using System.Collections.Frozen;
using System.Runtime.InteropServices;

namespace Quorvane.Engine;

/// <summary>Gives Arabic letters the forms in which they join their neighbours.</summary>
internal static class Arabic
{
    private const int Hamza = 0x621, Lam = 0x644, Stretch = 0x640, Doubled = 0x651;

    /// <summary>
    /// The letter standing alone, after which its final, first and
    /// middle forms follow; and whether it joins what follows.
    /// </summary>
    private static readonly FrozenDictionary<int, (int Alone, bool Joins)> Forms = Build();

    public static void Join(List<Letter> letters)
    {
        var isReached = false;
        for (var i = 0; i < letters.Count; i++)
        {
            ref var letter = ref CollectionsMarshal.AsSpan(letters)[i];
            // Vowel marks are written over a letter and don't separate it from its neighbours.
            if (Letters.IsMark(letter.Rune))
            {
                // Texts may name the vowel of a doubled letter first, but it is written over the doubling mark.
                if (letter.Rune == Doubled && i > 0 && Letters.IsMark(letters[i - 1].Rune))
                {
                    ref var vowel = ref CollectionsMarshal.AsSpan(letters)[i - 1];
                    (letter.Rune, vowel.Rune) = (vowel.Rune, Doubled);
                }
                continue;
            }
            if (!Forms.TryGetValue(letter.Rune, out var form))
            {
                isReached = letter.Rune == Stretch;
                continue;
            }
            var after = i + 1;
            while (after < letters.Count && Letters.IsMark(letters[after].Rune)) after++;
            var next = after < letters.Count ? letters[after].Rune : 0;
            if (letter.Rune == Lam && next is 0x622 or 0x623 or 0x625 or 0x627)
            {
                // Lam and Alef are written as one letter, which joins nothing that follows.
                letter.Rune = next switch { 0x622 => 0xFEF5, 0x623 => 0xFEF7, 0x625 => 0xFEF9, _ => 0xFEFB }
                    + (isReached ? 1 : 0);
                letters.RemoveAt(after);
                isReached = false;
                continue;
            }
            var reaches = form.Joins && (next == Stretch || next != Hamza && Forms.ContainsKey(next));
            letter.Rune = form.Alone + (isReached && letter.Rune != Hamza ? 1 : 0) + (reaches ? 2 : 0);
            isReached = reaches;
        }
    }

    private static FrozenDictionary<int, (int, bool)> Build()
    {
        var forms = new Dictionary<int, (int, bool)> { [Hamza] = (0xFE80, false) };
        var alone = 0xFE81;
        for (var letter = 0x622; letter <= 0x64A; letter++)
        {
            // The range of Arabic letters includes some of other languages, and the stretch.
            if (letter is >= 0x63B and <= 0x640) continue;
            var joins = letter is not (0x622 or 0x623 or 0x624 or 0x625 or 0x627 or 0x629 or (>= 0x62F and <= 0x632)
                or 0x648 or 0x649);
            forms[letter] = (alone, joins);
            alone += joins ? 4 : 2;
        }
        // Letters of Persian and Urdu.
        (int Letter, int Alone, bool Joins)[] more =
        [
            (0x679, 0xFB66, true), (0x67E, 0xFB56, true), (0x686, 0xFB7A, true), (0x688, 0xFB88, false),
            (0x691, 0xFB8C, false), (0x698, 0xFB8A, false),
            (0x6A9, 0xFB8E, true), (0x6AF, 0xFB92, true), (0x6BA, 0xFB9E, false), (0x6BE, 0xFBAA, true),
            (0x6C1, 0xFBA6, true), (0x6CC, 0xFBFC, true), (0x6D2, 0xFBAE, false),
        ];
        foreach (var (letter, first, joins) in more) forms[letter] = (first, joins);
        return forms.ToFrozenDictionary();
    }
}
