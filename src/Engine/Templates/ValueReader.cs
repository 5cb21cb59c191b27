using System.Collections;
using System.Globalization;
using System.Numerics;

namespace Quorvane.Engine;

/// <summary>Turns the text of an attribute into a value of a member's type.</summary>
internal static class ValueReader
{
    /// <summary>Throws a FormatException that says what would be right.</summary>
    public static object? Read(Type type, string text, Templates templates, List<string> mistakes)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string)) return text;
        if (type == typeof(bool)) return bool.TryParse(text, out var flag) ? flag : throw Wrong(text, "true or false");
        if (type == typeof(Color)) return Color.TryParse(text, out var color) ? color : throw Wrong(text, "a colour");
        if (type == typeof(Vector2)) return Numbers(text, 2) is var v ? new Vector2(v[0], v[1]) : default;
        if (type == typeof(Vector3)) return Numbers(text, 2, 3) is var w ? new Vector3(w[0], w[1], w.Length > 2 ? w[2] : 0) : default;
        if (type == typeof(Edges)) return ReadEdges(text);
        if (type == typeof(Sprite)) return Sprites.Current.Find(text) ?? throw Wrong(text, "a sprite's key");
        if (type == typeof(Material)) return Materials.Current.Find(text) ?? throw Wrong(text, "a material's name");
        if (type == typeof(Template)) return templates.Read(text, mistakes) ?? throw Wrong(text, "a template's path");
        if (type.IsEnum)
        {
            if (!int.TryParse(text, out _) && Enum.TryParse(type, text.Replace(" ", "", StringComparison.Ordinal), true, out var member)) return member;
            throw Wrong(text, "one of " + string.Join(", ", Enum.GetNames(type)));
        }
        if (type.IsPrimitive || type == typeof(decimal))
        {
            try
            {
                return Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
            }
            catch (Exception e) when (e is FormatException or OverflowException)
            {
                throw Wrong(text, "a number");
            }
        }
        if (ItemType(type) is { } item)
        {
            var items = text.Split(item == typeof(string) ? '|' : ' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
                .Select(t => Read(item, t, templates, mistakes)).ToArray();
            if (type.IsArray)
            {
                var array = Array.CreateInstance(item, items.Length);
                items.CopyTo(array, 0);
                return array;
            }
            var list = (IList)Activator.CreateInstance(type)!;
            foreach (var one in items) list.Add(one);
            return list;
        }
        throw new FormatException($"A {type.Name} can't be written in a template.");
    }

    /// <summary>Of an array or a list; none of anything else.</summary>
    public static Type? ItemType(Type type) => type.IsArray ? type.GetElementType()
        : type is { IsGenericType: true } && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0] : null;

    public static float[] Numbers(string text, params ReadOnlySpan<int> counts)
    {
        var parts = text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        var numbers = new float[parts.Length];
        for (var i = 0; i < parts.Length; i++)
        {
            if (!float.TryParse(parts[i], CultureInfo.InvariantCulture, out numbers[i])) throw Wrong(text, "numbers");
        }
        return counts.Contains(numbers.Length) ? numbers : throw Wrong(text, string.Join(" or ", counts.ToArray()) + " numbers");
    }

    public static Edges ReadEdges(string text) => Numbers(text, 1, 2, 4) switch
    {
        [var all] => new Edges(all),
        [var x, var y] => new Edges(x, y, x, y),
        var e => new Edges(e[0], e[1], e[2], e[3]),
    };

    private static FormatException Wrong(string text, string right) => new($"\"{text}\" should be {right}.");
}
