/*
 * Converts attribute text by the type asked for: Read goes down a chain of types and hands the
 * text to the matching reader, and for a list it splits the text with Items and calls itself for
 * each part. Vectors, places, rectangles and edges share Numbers, which checks each part and how
 * many there are. Sprites, materials and templates are looked up by name in sets kept elsewhere,
 * as this class holds no state. Text that doesn't fit ends in a FormatException from Wrong or
 * Unknown that quotes it.
 */
using System.Globalization;
using System.Numerics;

namespace Quorvane.Engine;

/// <summary>Turns the text of an attribute into a value of a member's type.</summary>
internal static class ValueReader
{
    /// <summary>Throws a FormatException that says what is expected.</summary>
    public static object? Read(Type type, string text, Templates templates)
    {
        // Comes before the rule for empty text, so an empty string stays empty and doesn't become
        // null.
        if (type == typeof(string)) return text;
        // An empty text removes what a style or another template has set.
        var canBeNull = !type.IsValueType || Nullable.GetUnderlyingType(type) != null;
        // Lists are left out: their empty text goes on to Items, which returns no parts, so
        // MakeList is called with no items.
        if (text.Length == 0 && canBeNull && Member.ItemTypeOf(type) == null) return null;
        // From here on a bool? is read just like a bool.
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(bool)) return ReadFlag(text);
        if (type == typeof(Color)) return ReadColor(text);
        if (type == typeof(Vector2)) return ReadVector(text);
        if (type == typeof(Vector3)) return ReadPlace(text);
        if (type == typeof(Rect)) return ReadRect(text);
        if (type == typeof(Edges)) return ReadEdges(text);
        if (type == typeof(Gradient)) return ReadGradient(text);
        if (type == typeof(Sprite))
            return Sprites.Current.Find(text)
                ?? throw Unknown("sprite", text, Sprites.Current.BuiltIn.Select(static s => s.Name));
        if (type == typeof(Material))
            return Materials.Current.Find(text) ?? throw Unknown("material", text, Materials.Current.Names);
        // Searches the set passed in, not Templates.Current, so a caller working on a separate set
        // gets that set's templates.
        if (type == typeof(Template)) return templates.Find(text) ?? throw Unknown("template", text, templates.Paths);
        if (type.IsEnum) return ReadEnum(type, text);
        if (type.IsPrimitive || type == typeof(decimal)) return ReadNumber(type, text);
        // Items drops empty parts, so the null rule above can't apply to a part.
        if (Member.ItemTypeOf(type) is { } item)
            return Member.MakeList(type, item, [.. Items(item, text).Select(t => Read(item, t, templates))]);
        throw new FormatException($"A {type.Name} can't be written in a template.");
    }

    /// <summary>Parts of a list are separated by "|", or simply by spaces where no part has any of its own.</summary>
    public static string[] Items(Type item, string text)
    {
        // These types may have spaces inside one part. A list of Vector2 needs "1 2 | 3 4" for two
        // items, and "1 2" alone is a single one.
        var isOneWord = item != typeof(string) && item != typeof(Template) && item != typeof(Vector2)
            && item != typeof(Vector3) && item != typeof(Rect) && item != typeof(Edges);
        return text.Split(text.Contains('|') || !isOneWord ? ['|'] : [' ', ','],
            StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
    }

    public static float Number(string text) => Numbers(text, 1)[0];

    /// <summary>Reads numbers. How many there are must be one of these counts.</summary>
    public static float[] Numbers(string text, params ReadOnlySpan<int> counts)
    {
        // Spaces and commas count alike and runs of them as one, so "1, 2" gives two parts. Empty
        // text gives none and then fails the count below.
        var parts = text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        var numbers = new float[parts.Length];
        for (var i = 0; i < parts.Length; i++)
        {
            // The invariant culture keeps "0.5" the same number on a machine whose own decimal
            // sign is a comma.
            if (!float.TryParse(parts[i], CultureInfo.InvariantCulture, out numbers[i]))
                throw Wrong(text, counts is [1] ? "a number" : "numbers");
        }
        if (counts.Contains(numbers.Length)) return numbers;
        throw Wrong(text, counts is [1] ? "a number" : string.Join(" or ", counts.ToArray()) + " numbers");
    }

    public static bool ReadFlag(string text) =>
        bool.TryParse(text, out var flag) ? flag : throw Wrong(text, "true or false");

    public static Vector2 ReadVector(string text) => new(Numbers(text, 2));

    /// <summary>
    /// One number sets all edges; "4 8" becomes Edges(4, 8, 4, 8); four are passed on in the order
    /// written. Numbers lets no other count through, so the last arm can index up to 3.
    /// </summary>
    public static Edges ReadEdges(string text) => Numbers(text, 1, 2, 4) switch
    {
        [var all] => new Edges(all),
        [var x, var y] => new Edges(x, y, x, y),
        var e => new Edges(e[0], e[1], e[2], e[3]),
    };

    /// <summary>A place in the world; if no depth is given, it is 0.</summary>
    private static Vector3 ReadPlace(string text)
    {
        var numbers = Numbers(text, 2, 3);
        return new Vector3(numbers[0], numbers[1], numbers.Length > 2 ? numbers[2] : 0);
    }

    private static Rect ReadRect(string text)
    {
        var numbers = Numbers(text, 4);
        return new Rect(numbers[0], numbers[1], numbers[2], numbers[3]);
    }

    private static Color ReadColor(string text) =>
        Color.TryParse(text, out var color) ? color : throw Wrong(text, "a colour: a name, #RRGGBB or #RRGGBBAA");

    /// <summary>Colours at equal distances, or each with its place from 0 to 1: "white, orange 0.3, clear 1".</summary>
    private static Gradient ReadGradient(string text)
    {
        var gradient = new Gradient();
        // Empty pieces are kept here, so a doubled or trailing comma is reported below instead of
        // being skipped.
        var stops = text.Split(',', StringSplitOptions.TrimEntries);
        for (var i = 0; i < stops.Length; i++)
        {
            // Splits into two pieces at most: in "orange 0.3 5" the second is "0.3 5", which
            // Number rejects.
            var parts = stops[i].Split(' ', 2, StringSplitOptions.RemoveEmptyEntries);
            if (parts.Length == 0) throw Wrong(text, "colours with a comma between them");
            // Three colours fall at 0, 0.5 and 1. The index counts all stops, whether or not
            // others name their place, and a lone colour gets 0, which avoids dividing by zero.
            var evenly = stops.Length > 1 ? i / (stops.Length - 1f) : 0;
            var at = parts.Length > 1 ? Number(parts[1]) : evenly;
            var color = ReadColor(parts[0]);
            gradient.Colors.Add((at, color));
            gradient.Alphas.Add((at, color.A));
        }
        return gradient;
    }

    private static object ReadEnum(Type type, string text)
    {
        // A bare number would pass as any member, even one that doesn't exist.
        var isName = text.Length > 0 && !char.IsDigit(text[0]) && text[0] is not ('-' or '+');
        // Spaces are taken out and case is ignored, so "upper left" matches a member UpperLeft.
        if (isName && Enum.TryParse(type, text.Replace(" ", "", StringComparison.Ordinal), ignoreCase: true,
            out var member))
            return member;
        throw Wrong(text, "one of " + string.Join(", ", Enum.GetNames(type)));
    }

    private static object ReadNumber(Type type, string text)
    {
        try
        {
            // For an int, "1.5" raises a FormatException; for a byte, "300" raises an
            // OverflowException. Both become the same kind of message. A char needs exactly one
            // character.
            return Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
        }
        catch (Exception e) when (e is FormatException or OverflowException)
        {
            throw Wrong(text, NameOfNumber(type));
        }
    }

    private static string NameOfNumber(Type type)
    {
        if (type == typeof(char)) return "one letter";
        var hasFractions = type == typeof(float) || type == typeof(double) || type == typeof(decimal);
        return hasFractions ? "a number" : "a whole number";
    }

    /// <summary>
    /// Returned, not thrown, so that callers can write "throw Wrong(...)" inside an expression.
    /// </summary>
    private static FormatException Wrong(string text, string right) => new($"\"{text}\" should be {right}.");

    private static FormatException Unknown(string kind, string name, IEnumerable<string> known) =>
        new($"There is no {kind} \"{name}\".{Suggestion.For(name, known)}");
}
