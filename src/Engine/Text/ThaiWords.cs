using System.Collections.Frozen;
using System.Runtime.InteropServices;

namespace Quorvane.Engine;

/// <summary>
/// Thai has no spaces between words: this finds the words with the list that <c>tools/thai-words</c> makes.
/// </summary>
internal static class ThaiWords
{
    /// <summary>An unknown piece is worse than many short words.</summary>
    private const int Unknown = 20;
    private const int Unreached = int.MaxValue;

    private static readonly Lazy<FrozenSet<string>> Known = new(static () =>
    {
        var file = Path.Combine(AppFiles.Folder(Path.Combine("content", "builtin")), "thai-words.txt");
        return File.Exists(file) ? File.ReadAllLines(file).ToFrozenSet() : [];
    });

    private static readonly Lazy<int> Longest =
        new(static () => Known.Value.Count == 0 ? 0 : Known.Value.Max(static word => word.Length));

    public static bool IsThai(int rune) => rune is >= 0xE00 and <= 0xE7F;

    /// <summary>Marks the letters before which a line may end.</summary>
    public static void Mark(List<Letter> letters)
    {
        for (var i = 0; i < letters.Count; i++)
        {
            if (!IsThai(letters[i].Rune)) continue;
            var end = i + 1;
            while (end < letters.Count && IsThai(letters[end].Rune)) end++;
            Part(CollectionsMarshal.AsSpan(letters)[i..end]);
            i = end;
        }
    }

    /// <summary>The fewest words that the letters can be read as.</summary>
    private static void Part(Span<Letter> run)
    {
        var text = new char[run.Length];
        for (var i = 0; i < run.Length; i++) text[i] = (char)run[i].Rune;
        var words = Known.Value.GetAlternateLookup<ReadOnlySpan<char>>();
        // The cheapest way to each place in the text: its cost, and where its last word begins.
        var ways = new (int Cost, int From, bool IsWord)[run.Length + 1];
        Array.Fill(ways, (Unreached, From: 0, IsWord: false), startIndex: 1, run.Length);
        for (var at = 0; at < run.Length; at++)
        {
            if (ways[at].Cost == Unreached) continue;
            // The shortest words have two letters.
            for (var end = at + 2; end <= Math.Min(run.Length, at + Longest.Value); end++)
            {
                if (MayEnd(end) && words.Contains(text.AsSpan(at, end - at))) Reach(end, cost: 1, isWord: true);
            }
            var next = at + 1;
            while (!MayEnd(next)) next++;
            Reach(next, Unknown, isWord: false);

            void Reach(int end, int cost, bool isWord)
            {
                if (ways[at].Cost + cost < ways[end].Cost) ways[end] = (ways[at].Cost + cost, at, isWord);
            }
        }
        for (var end = run.Length; end > 0; end = ways[end].From)
        {
            // Two unknown pieces next to each other may be one word, so no line breaks between them.
            var from = ways[end].From;
            run[from].StartsWord = from > 0 && (ways[end].IsWord || ways[from].IsWord);
        }

        bool MayEnd(int place) => place == text.Length || LineBreaks.MaySplitSyllables(text[place - 1], text[place]);
    }
}
