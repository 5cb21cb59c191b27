using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;
using System.Text.RegularExpressions;

namespace Quorvane.Engine;

/// <summary>
/// Tags in texts: color, size, b, i and link, nested, in any letter case. Anything that isn't a tag stays as it is.
/// </summary>
public static partial class Markup
{
    private const string Special = "<>{}";
    /// <summary>
    /// The first of the private-use characters that stand for the special ones: one each, so that no cut splits them.
    /// </summary>
    private const char StandIn = '\uF5A0';

    private const int MaxTagLength = 200;
    private static readonly string[] Tags = ["color", "size", "b", "i", "link"];

    /// <summary>
    /// The red of every word, including "red" in a tag: pure red is hard to read on dark panels, and nearly black for
    /// players who see no red.
    /// </summary>
    public static Color Red => Color.Of(255, 122, 112);

    /// <summary>
    /// Makes what a player typed safe inside a marked-up text or a format, even after formatting, upper-casing and
    /// cutting.
    /// </summary>
    public static string Plain(string? typed)
    {
        if (string.IsNullOrEmpty(typed)) return "";
        if (typed.AsSpan().IndexOfAny(Special) < 0) return typed;
        return string.Create(typed.Length, typed, static (plain, from) =>
        {
            for (var i = 0; i < plain.Length; i++)
            {
                var special = Special.IndexOf(from[i]);
                plain[i] = special < 0 ? from[i] : (char)(StandIn + special);
            }
        });
    }

    /// <summary>
    /// Makes the words of a player who may write in colours safe inside a marked-up text: only colours count as tags,
    /// and no colour reaches beyond the player's words.
    /// </summary>
    public static string PlainButColored(string typed)
    {
        if (!typed.Contains('<', StringComparison.Ordinal)) return Plain(typed);
        var text = new StringBuilder();
        var open = 0;
        foreach (var (at, part) in ColorTag().Split(typed).Index())
        {
            // Texts and tags take turns, and a text comes first.
            var isText = at % 2 == 0;
            if (isText) text.Append(Plain(part));
            else if (part.StartsWith("</", StringComparison.Ordinal))
            {
                if (open == 0) continue;
                text.Append(part);
                open--;
            }
            else if (Color.TryParse(part.AsSpan("<color=".Length..^1).Trim().Trim('"'), out _))
            {
                text.Append(part);
                open++;
            }
            else text.Append(Plain(part));
        }
        return text.Insert(text.Length, "</color>", count: open).ToString();
    }

    /// <summary>Colours a text's letters from one colour to another.</summary>
    public static string Shaded(string text, Color from, Color to)
    {
        var letters = new List<string>();
        var rest = StringInfo.GetTextElementEnumerator(text);
        while (rest.MoveNext()) letters.Add(rest.GetTextElement());
        return string.Concat(letters.Select((letter, at) =>
            $"<color=#{Color.Lerp(from, to, at / Math.Max(1f, letters.Count - 1)).ToHex()}>{letter}</color>"));
    }

    /// <summary>A typed text without its colours.</summary>
    public static string Uncolored(string typed)
    {
        while (ColorTag().IsMatch(typed)) typed = ColorTag().Replace(typed, "");
        return typed;
    }

    [GeneratedRegex("(<color=[^<>]*>|</color>)", RegexOptions.IgnoreCase)] private static partial Regex ColorTag();

    /// <summary>The text without its tags, as it is read.</summary>
    public static string Strip(string text)
    {
        var letters = new List<Letter>();
        Read(text, tags: true, letters, links: []);
        var plain = new StringBuilder(letters.Count);
        foreach (var letter in letters) plain.Append(new Rune(letter.Rune).ToString());
        return plain.ToString();
    }

    internal static void Read(string text, bool tags, List<Letter> letters, List<string> links)
    {
        var now = default(Letter);
        List<(string Tag, Letter Before)>? open = null;
        var i = 0;
        while (i < text.Length)
        {
            if (tags && text[i] == '<')
            {
                open ??= [];
                if (ReadTag(text, i, ref now, open, links) is { } end)
                {
                    i = end;
                    continue;
                }
            }
            now.Index = i;
            now.Rune = text[i];
            if (char.IsSurrogate(text[i]))
            {
                var isPair = i + 1 < text.Length && char.IsSurrogatePair(text[i], text[i + 1]);
                now.Rune = isPair ? char.ConvertToUtf32(text[i], text[i + 1]) : Rune.ReplacementChar.Value;
                if (isPair) i++;
            }
            else if (now.Rune >= StandIn && now.Rune < StandIn + Special.Length)
                now.Rune = Special[now.Rune - StandIn];
            i++;
            if (Letters.IsSilent(now.Rune)) continue;
            if (letters.Count > 0 && Letters.IsMark(now.Rune) && Composed(letters[^1].Rune, now.Rune) is { } whole)
                CollectionsMarshal.AsSpan(letters)[^1].Rune = whole;
            else letters.Add(now);
        }
    }

    /// <summary>Fonts draw a letter with its accent better than one over the other.</summary>
    private static int? Composed(int letter, int mark)
    {
        if (letter is < 'A' or >= 0xD800) return null;
        var whole = (new Rune(letter).ToString() + new Rune(mark)).Normalize();
        return whole.Length == 1 ? whole[0] : null;
    }

    /// <summary>Reads a tag, and says where the text goes on after it; null if there is no tag here.</summary>
    private static int? ReadTag(string text, int start, ref Letter now, List<(string Tag, Letter Before)> open,
        List<string> links)
    {
        var end = text.IndexOf('>', start);
        if (end < 0 || end - start > MaxTagLength) return null;
        var tag = text.AsSpan(start + 1, end - start - 1).Trim();
        if (tag.StartsWith("/"))
        {
            if (Name(tag[1..].Trim()) is not { } closed) return null;
            // Closes the innermost one of its kind; what was opened inside and left open ends with it. Where none is
            // open, the tag is simply left out.
            var from = open.Count - 1;
            while (from >= 0 && open[from].Tag != closed) from--;
            if (from < 0) return end + 1;
            now = open[from].Before;
            open.RemoveRange(from, open.Count - from);
            return end + 1;
        }

        var equals = tag.IndexOf('=');
        var name = Name(equals < 0 ? tag : tag[..equals].Trim());
        var value = equals < 0 ? default : tag[(equals + 1)..].Trim().Trim('"');
        var before = now;
        switch (name)
        {
            case "color" when Color.TryParse(value, out var color):
                now.HasColor = true;
                now.Color = (value.Equals("red", StringComparison.OrdinalIgnoreCase) ? Red : color).To32();
                break;
            case "size" when float.TryParse(value, CultureInfo.InvariantCulture, out var size) && size is > 0 and < 500:
                now.Size = size;
                break;
            case "b" when equals < 0:
                now.IsBold = true;
                break;
            case "i" when equals < 0:
                now.IsItalic = true;
                break;
            case "link" when equals > 0:
                links.Add(value.ToString());
                now.Link = links.Count;
                break;
            default:
                return null;
        }
        open.Add((name, before));
        return end + 1;
    }

    private static string? Name(ReadOnlySpan<char> tag)
    {
        foreach (var known in Tags)
        {
            if (tag.Equals(known, StringComparison.OrdinalIgnoreCase)) return known;
        }
        return null;
    }
}
