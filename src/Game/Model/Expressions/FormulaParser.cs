/*
 * Turns a text into a tree of Formula nodes by recursive descent. Callers start with Number or
 * Logic, which differ in what they split first: Logic("a+b>c") compares the sum with c, while
 * Number("a+b>c") adds a to the 0 or 1 of "b>c". Split finds the operators, and each part goes
 * back through Number or Logic until only numbers, names, groups and calls remain. A text that
 * fits nothing throws a FormulaException. Words and function names match in lowercase only.
 */
using System.Globalization;

namespace Quorvane.Game;

/// <summary>
/// Reads a formula. It splits the text at the operator with the lowest precedence, outside of parentheses, and then
/// each part. Names are looked up while reading, so that evaluating needn't do it.
/// </summary>
internal sealed class FormulaParser<T>(Func<string, Func<T, double>> names)
{
    /// <summary>
    /// Ends deep recursion with an exception that callers can catch, which they can't do with a
    /// stack overflow.
    /// </summary>
    private const int MaxDepth = 200;
    private const string Operators = "+-*/^<>=!&|,";

    /// <summary>
    /// The longer signs come before their beginnings: split at "&gt;", "a&gt;=5" would leave "=5"
    /// on the right.
    /// </summary>
    private static readonly (string Sign, Func<double, double, bool> Test)[] Comparisons =
    [
        ("==", static (a, b) => a == b), ("!=", static (a, b) => a != b), (">=", static (a, b) => a >= b),
        (">", static (a, b) => a > b), ("<=", static (a, b) => a <= b), ("<", static (a, b) => a < b),
    ];

    /// <summary>
    /// The sign that is tried first binds most loosely. Plus has to precede minus so that "10-4+3"
    /// becomes (10-4)+3 = 9 and not 10-(4+3) = 3; likewise "*" precedes "/", so "8/4*2" is 4. Equal
    /// signs combine from the left: "2^3^2" is 64.
    /// </summary>
    private static readonly (string Sign, Func<double, double, double> Step)[] Arithmetic =
    [
        ("+", static (a, b) => a + b), ("-", static (a, b) => a - b), ("*", static (a, b) => a * b),
        ("/", static (a, b) => a / b), ("^", Math.Pow),
    ];

    /// <summary>
    /// Counts the Number and Logic calls in progress. A logic text that falls back to Number takes
    /// up two.
    /// </summary>
    private int depth;

    public Formula<T> Number(string text) => Deeper(text.Trim(), ReadNumber);

    public Formula<T> Logic(string text) => Deeper(text.Trim(), t => ReadLogic(t) ?? Number(t));

    private Formula<T> Deeper(string text, Func<string, Formula<T>> read)
    {
        depth++;
        if (depth > MaxDepth) throw new FormulaException("The expression is nested too deep.");
        var formula = read(text);
        depth--;
        return formula;
    }

    private Formula<T> ReadNumber(string text)
    {
        foreach (var (sign, step) in Arithmetic)
        {
            if (Split(text, sign) is { } parts) return new Formula<T>.Fold(Read(parts, Number), step);
        }
        // Accepts digits and a decimal point only. A leading sign is left to Signed below, and
        // exponents or thousands separators aren't read.
        if (double.TryParse(text, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out var number))
            return new Formula<T>.Constant(number);
        if (ReadGroup(text) is { } group) return group;
        // "true" and "false" would pass as names, so they are left to ReadLogic.
        if (IsName(text) && text is not ("true" or "false")) return new Formula<T>.Name(names(text));
        if (ReadLogic(text) is { } truth) return truth;
        return text.Length > 1 && text[0] is '-' or '+' ? Signed(text) : throw Unreadable(text);
    }

    /// <summary>
    /// Runs after all splitting, so the sign binds more tightly than a power: "-3^2" is (-3)^2 = 9.
    /// </summary>
    private Formula<T> Signed(string text) =>
        text[0] == '-' ? new Formula<T>.Negative(Number(text[1..])) : Number(text[1..]);

    /// <summary>Reads a text in parentheses, or the call of a function; null if the text is something else.</summary>
    private Formula<T>? ReadGroup(string text)
    {
        var open = text.IndexOf('(');
        // The first bracket has to close at the very end. In "(a)>(b)" it closes earlier, so that
        // text is left to ReadLogic.
        if (open < 0 || Closing(text, open) != text.Length - 1) return null;
        var (name, inside) = (text[..open].Trim(), text[(open + 1)..^1].Trim());
        // The inside is read by Number even within a logic expression, so a "^" in parentheses is
        // a power and not an "exclusive or".
        if (name.Length == 0) return inside.Length > 0 ? Number(inside) : throw Unreadable(text);
        // "not(a)" looks like a call, but ReadLogic handles it.
        if (!IsName(name) || name == "not") return null;
        if (!FormulaFunction.All.TryGetValue(name, out var function)) throw Unreadable(text);
        // Without a comma the whole inside is one argument; empty brackets give none, as in
        // "random()".
        var arguments = inside.Length == 0 ? [] : Read(Split(inside, ",") ?? [inside], Number);
        if (arguments.Length < function.MinArguments || arguments.Length > function.MaxArguments)
            throw new FormulaException($"{name} takes a different number of values.");
        return new Formula<T>.Call(arguments, function);
    }

    /// <summary>Reads a logic expression; null if there is no logic in the text.</summary>
    private Formula<T>? ReadLogic(string text)
    {
        // From loosest to tightest: or, xor, and, comparisons, not. Thus "!a==b" compares the
        // negated a with b.
        if (Split(text, "||", " or ") is { } any) return new Formula<T>.Chain(Read(any, Logic), stopsAt: true);
        if (Split(text, "^", " xor ") is { } odd) return new Formula<T>.Odd(Read(odd, Logic));
        if (Split(text, "&&", " and ") is { } all) return new Formula<T>.Chain(Read(all, Logic), stopsAt: false);
        foreach (var (sign, test) in Comparisons)
        {
            // Splits at the first such sign only, so "a>b>c" compares a with the 0 or 1 of "b>c".
            if (Split(text, sign, maxParts: 2) is not { } sides) continue;
            if (sides.Contains("")) throw new FormulaException($"{sign} operator needs an expression on either side");
            return new Formula<T>.Compare(Number(sides[0]), Number(sides[1]), test);
        }
        if (text.StartsWith('!')) return new Formula<T>.Not(Logic(text[1..]));
        // Cutting three characters keeps the bracket of "not(a)", so "(a)" is read as a group.
        if (text.StartsWith("not ", StringComparison.Ordinal) || text.StartsWith("not(", StringComparison.Ordinal))
            return new Formula<T>.Not(Logic(text[3..]));
        return text is "true" or "false" ? new Formula<T>.Constant(text == "true" ? 1 : 0) : null;
    }

    private static Formula<T>[] Read(List<string> parts, Func<string, Formula<T>> read) => [.. parts.Select(read)];

    private static bool IsName(string text) => text.Length > 0 && (char.IsLetter(text[0]) || text[0] is '_' or '#')
        && text.All(static c => char.IsLetterOrDigit(c) || c is '_' or '.' or ':' or '#');

    /// <summary>
    /// Splits the text at a sign outside of parentheses, and trims the parts; null if there is no such sign.
    /// </summary>
    private static List<string>? Split(string text, string sign, string? word = null, int maxParts = int.MaxValue)
    {
        List<string>? parts = null;
        var start = 0;
        for (int i = 0, open = 0; i < text.Length && (parts?.Count ?? 0) < maxParts - 1; i++)
        {
            if (text[i] == '(') open++;
            else if (text[i] == ')') open--;
            // Anything in brackets stays in one piece and is split when the group itself is read.
            if (open != 0) continue;
            int length;
            if (At(text, i, sign)) length = sign.Length;
            else if (word != null && At(text, i, word)) length = word.Length;
            else continue;
            // In "2--3" the first minus splits, and the second stays with the 3, which gives
            // 2-(-3) = 5.
            if (sign is "+" or "-" && IsSignOfNumber(text, i)) continue;
            parts ??= [];
            parts.Add(text[start..i].Trim());
            start = i + length;
            // The loop itself takes the last step.
            i = start - 1;
        }
        parts?.Add(text[start..].Trim());
        return parts;
    }

    private static bool At(string text, int at, string sign) =>
        string.CompareOrdinal(text, at, sign, 0, sign.Length) == 0;

    /// <summary>
    /// Whether a plus or minus belongs to the number on its right. It does if there is nothing to its left: "a > -5".
    /// </summary>
    private static bool IsSignOfNumber(string text, int at)
    {
        var before = text.AsSpan(0, at).TrimEnd();
        return before.Length == 0 || Operators.Contains(before[^1]);
    }

    /// <summary>
    /// Returns the position of the bracket that closes the one at open, or -1 if it stays open. The
    /// -1 makes ReadGroup return null.
    /// </summary>
    private static int Closing(string text, int open)
    {
        for (int i = open, deep = 0; i < text.Length; i++)
        {
            if (text[i] == '(') deep++;
            else if (text[i] == ')') deep--;
            if (deep == 0) return i;
        }
        return -1;
    }

    private static FormulaException Unreadable(string rest) => new("Unexpected end / expression ->" + rest);
}
