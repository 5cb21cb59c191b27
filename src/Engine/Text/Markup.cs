using System.Globalization;
using System.Text;

namespace Quorvane.Engine;

/// <summary>One letter of a text with what the tags around it say.</summary>
internal struct Letter
{
    public int Rune;
    /// <summary>Where it stands in the text as it was given.</summary>
    public int Index;
    public Color32 Color;
    public bool HasColor, IsBold, IsItalic;
    /// <summary>0: the style's.</summary>
    public float Size;
    /// <summary>Number of the link it belongs to, from 1; 0 is none.</summary>
    public int Link;
}

/// <summary>Tags in texts: color, size, b, i and link, nested, in any letter case. What is no tag stays as it stands.</summary>
public static class Markup
{
    // Stands between "<" and what follows: no tag begins there any more, and nothing is drawn for it.
    private const char Breaker = '\u2060';

    /// <summary>
    /// Makes what a player typed safe inside a marked-up text, also after formatting, upper-casing and cutting.
    /// </summary>
    public static string Plain(string? typed) =>
        string.IsNullOrEmpty(typed) ? "" : typed.Replace("<", "<" + Breaker, StringComparison.Ordinal);

    /// <summary>The text without its tags.</summary>
    public static string Strip(string text)
    {
        var letters = new List<Letter>();
        Read(text, true, letters, null);
        var plain = new StringBuilder(letters.Count);
        foreach (var letter in letters) plain.Append(new Rune(letter.Rune).ToString());
        return plain.ToString();
    }

    internal static void Read(string text, bool tags, List<Letter> letters, List<string>? links)
    {
        var now = default(Letter);
        var open = new Stack<(string Tag, Letter Before)>();
        for (var i = 0; i < text.Length;)
        {
            if (tags && text[i] == '<' && ReadTag(text, i, ref now, open, links) is var end and > 0)
            {
                i = end;
                continue;
            }
            if (Rune.DecodeFromUtf16(text.AsSpan(i), out var rune, out var length) != System.Buffers.OperationStatus.Done) rune = Rune.ReplacementChar;
            if (rune.Value is not ('\r' or Breaker or 0xFEFF or 0xFE0F))
            {
                now.Rune = rune.Value;
                now.Index = i;
                letters.Add(now);
            }
            i += length;
        }
    }

    /// <summary>Where the text goes on after a tag; 0 when there is none.</summary>
    private static int ReadTag(string text, int start, ref Letter now, Stack<(string, Letter)> open, List<string>? links)
    {
        var end = text.IndexOf('>', start);
        if (end < 0 || end - start > 200) return 0;
        var tag = text.AsSpan(start + 1, end - start - 1).Trim();
        if (tag.StartsWith("/"))
        {
            var closed = Name(tag[1..].Trim());
            if (closed.Length == 0) return 0;
            // Closes the innermost one of its kind; what was opened inside and left open ends with it.
            if (!open.Any(o => o.Item1 == closed)) return end + 1;
            while (open.TryPop(out var inner))
            {
                (now.HasColor, now.Color, now.Size, now.IsBold, now.IsItalic, now.Link) =
                    (inner.Item2.HasColor, inner.Item2.Color, inner.Item2.Size, inner.Item2.IsBold, inner.Item2.IsItalic, inner.Item2.Link);
                if (inner.Item1 == closed) break;
            }
            return end + 1;
        }

        var equals = tag.IndexOf('=');
        var name = Name(equals < 0 ? tag : tag[..equals].Trim());
        var value = equals < 0 ? default : tag[(equals + 1)..].Trim().Trim('"');
        var before = now;
        switch (name)
        {
            case "color" when Color.TryParse(value, out var color):
                (now.HasColor, now.Color) = (true, color.To32());
                break;
            case "size" when float.TryParse(value, CultureInfo.InvariantCulture, out var size) && size is > 0 and < 500:
                now.Size = size;
                break;
            case "b":
                now.IsBold = true;
                break;
            case "i":
                now.IsItalic = true;
                break;
            case "link" when equals > 0:
                links?.Add(value.ToString());
                now.Link = links?.Count ?? 0;
                break;
            default:
                return 0;
        }
        open.Push((name, before));
        return end + 1;
    }

    private static string Name(ReadOnlySpan<char> tag)
    {
        foreach (var known in (ReadOnlySpan<string>)["color", "size", "b", "i", "link"])
        {
            if (tag.Equals(known, StringComparison.OrdinalIgnoreCase)) return known;
        }
        return "";
    }
}
