using System.Collections.Frozen;
using System.Globalization;

namespace Quorvane.Game;

/// <summary>Reads a formula by splitting it at its loosest operator, outside of parentheses, and then its parts.</summary>
internal static class FormulaParser
{
    private const int Deepest = 200;

    [ThreadStatic] private static int depth;

    private static readonly (string Sign, Func<double, double, bool> Test)[] Comparisons =
    [
        ("==", static (a, b) => a == b), ("!=", static (a, b) => a != b), (">=", static (a, b) => a >= b),
        (">", static (a, b) => a > b), ("<=", static (a, b) => a <= b), ("<", static (a, b) => a < b),
    ];

    private static readonly FrozenDictionary<string, (int Least, int Most, Func<double[], double> Call)> Functions =
        new Dictionary<string, (int, int, Func<double[], double>)>
        {
            ["sqrt"] = (1, 1, static a => Math.Sqrt(a[0])), ["exp"] = (1, 1, static a => Math.Exp(a[0])), ["floor"] = (1, 1, static a => Math.Floor(a[0])),
            ["ceiling"] = (1, 1, static a => Math.Ceiling(a[0])), ["round"] = (1, 1, static a => Math.Round(a[0])),
            ["min"] = (1, 99, static a => a.Min()), ["max"] = (1, 99, static a => a.Max()), ["ln"] = (1, 1, static a => Math.Log(a[0])),
            ["log10"] = (1, 1, static a => Math.Log10(a[0])), ["pow"] = (2, 2, static a => Math.Pow(a[0], a[1])), ["mod"] = (2, 2, static a => a[0] % a[1]),
            ["lerp"] = (3, 3, static a => a[0] + (a[1] - a[0]) * Math.Clamp(a[2], 0, 1)),
            ["inverselerp"] = (3, 3, static a => a[0] == a[1] ? 0 : Math.Clamp((a[2] - a[0]) / (a[1] - a[0]), 0, 1)),
            ["random"] = (0, 2, static a => a.Length == 2 ? a[0] + (a[1] - a[0]) * Random.Shared.NextDouble() : Random.Shared.NextDouble() * (a.Length == 1 ? a[0] : 1)),
            ["clamp"] = (3, 3, static a => Math.Min(Math.Max(a[0], a[1]), a[2])), ["clamp01"] = (1, 1, static a => Math.Clamp(a[0], 0, 1)),
        }.ToFrozenDictionary();

    public static Formula Number(string text)
    {
        if (++depth > Deepest)
        {
            depth = 0;
            throw new FormulaException("The expression is nested too deep.");
        }
        try
        {
            return ReadNumber(text);
        }
        finally
        {
            if (depth > 0) depth--;
        }
    }

    public static Formula Logic(string text)
    {
        if (Split(text, "||", " or ") is { } any) return new Formula.Chain(any.Select(Logic).ToArray(), true);
        if (Split(text, "^", " xor ") is { } odd) return new Formula.Odd(odd.Select(Logic).ToArray());
        if (Split(text, "&&", " and ") is { } all) return new Formula.Chain(all.Select(Logic).ToArray(), false);
        foreach (var (sign, test) in Comparisons)
        {
            if (Find(text, sign) is not (var at and >= 0)) continue;
            var (left, right) = (text[..at].Trim(), text[(at + sign.Length)..].Trim());
            if (left.Length == 0 || right.Length == 0) throw new FormulaException($"{sign} operator needs an expression on either side");
            return new Formula.Compare(Number(left), Number(right), test);
        }
        if (text.StartsWith("not ", StringComparison.OrdinalIgnoreCase)) return new Formula.Not(Logic(text[4..].Trim()));
        if (text.StartsWith('!')) return new Formula.Not(Logic(text[1..].Trim()));
        if (text.Equals("true", StringComparison.OrdinalIgnoreCase)) return new Formula.Constant(1);
        if (text.Equals("false", StringComparison.OrdinalIgnoreCase)) return new Formula.Constant(0);
        return Number(text);
    }

    private static Formula ReadNumber(string text)
    {
        if (Split(text, "+") is { } sum) return new Formula.Fold(Parts(sum), static (a, b) => a + b);
        if (Split(text, "-") is { } difference) return new Formula.Fold(Parts(difference), static (a, b) => a - b);
        if (Split(text, "*") is { } product) return new Formula.Fold(product.Select(Number).ToArray(), static (a, b) => a * b);
        if (Split(text, "/") is { } quotient) return new Formula.Fold(quotient.Select(Number).ToArray(), static (a, b) => a / b);
        if (Split(text, "^") is { } power) return new Formula.Fold(power.Select(Number).ToArray(), Math.Pow);

        if (double.TryParse(text, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out var number)) return new Formula.Constant(number);
        var open = text.IndexOf('(');
        if (open >= 0 && text.EndsWith(')') && Closing(text, open) == text.Length - 1 && text.AsSpan(0, open).IndexOfAny("<>=!&|") < 0)
        {
            var inside = text[(open + 1)..^1].Trim();
            var name = text[..open].Trim().ToLowerInvariant();
            if (name.Length == 0) return inside.Length > 0 ? Number(inside) : throw Unreadable(text);
            if (name != "not") return Call(name, inside, text);
        }
        if (IsName(text)) return new Formula.Name(text);
        if (IsLogic(text)) return Logic(text);
        throw Unreadable(text);
    }

    private static Formula Call(string name, string inside, string text)
    {
        if (!Functions.TryGetValue(name, out var function)) throw Unreadable(text);
        var arguments = inside.Length == 0 ? [] : (Split(inside, ",") ?? [inside]).Select(Number).ToArray();
        if (arguments.Length < function.Least || arguments.Length > function.Most) throw new FormulaException($"{name} takes another number of values.");
        return new Formula.Call(arguments, function.Call);
    }

    /// <summary>A sign before the first part counts from 0.</summary>
    private static Formula[] Parts(List<string> parts) =>
        parts.Select((p, i) => i == 0 && p.Length == 0 ? new Formula.Constant(0) : Number(p)).ToArray();

    private static bool IsName(string text) => text.Length > 0 && (char.IsLetter(text[0]) || text[0] is '_' or '#') &&
        text.All(static c => char.IsLetterOrDigit(c) || c is '_' or '.' or ':' or '#') && text.ToLowerInvariant() is not ("true" or "false");

    private static bool IsLogic(string text) => text.AsSpan().IndexOfAny("<>=!&|") >= 0 || text.Contains(' ', StringComparison.Ordinal) ||
        text.ToLowerInvariant() is "true" or "false" || text.StartsWith("not(", StringComparison.OrdinalIgnoreCase);

    /// <summary>The trimmed parts around every sign outside of parentheses; none when there is no such sign.</summary>
    private static List<string>? Split(string text, string sign, string? word = null)
    {
        List<string>? parts = null;
        var start = 0;
        for (int i = 0, open = 0; i < text.Length; i++)
        {
            if (text[i] == '(') open++;
            else if (text[i] == ')') open--;
            if (open != 0) continue;
            var length = At(text, i, sign) ? sign.Length : word != null && At(text, i, word) ? word.Length : 0;
            if (length == 0) continue;
            (parts ??= []).Add(text[start..i].Trim());
            start = i + length;
            i = start - 1;
        }
        parts?.Add(text[start..].Trim());
        return parts;
    }

    private static int Find(string text, string sign)
    {
        for (int i = 0, open = 0; i < text.Length; i++)
        {
            if (text[i] == '(') open++;
            else if (text[i] == ')') open--;
            else if (open == 0 && At(text, i, sign)) return i;
        }
        return -1;
    }

    private static bool At(string text, int at, string sign) => string.Compare(text, at, sign, 0, sign.Length, StringComparison.OrdinalIgnoreCase) == 0;

    private static int Closing(string text, int open)
    {
        for (int i = open, depth = 0; i < text.Length; i++)
        {
            if (text[i] == '(') depth++;
            else if (text[i] == ')' && --depth == 0) return i;
        }
        return -1;
    }

    private static FormulaException Unreadable(string rest) => new("Unexpected end / expression ->" + rest);
}
