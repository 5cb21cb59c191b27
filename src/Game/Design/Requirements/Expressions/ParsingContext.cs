using System.Collections.Frozen;
using System.Globalization;

namespace Quorvane.Game;

/// <summary>
/// The functions of a parser, and the brackets of the present text. Each group in brackets is replaced by a token such
/// as "$B0;", so that the text around it can be split without regard to its content.
/// </summary>
public sealed class ParsingContext
{
    private static readonly FrozenDictionary<string, Func<ParameterList, double>> MathFunctions =
        new Dictionary<string, Func<ParameterList, double>>
        {
            ["sin"] = static p => Math.Sin(p[0]), ["cos"] = static p => Math.Cos(p[0]),
            ["tan"] = static p => Math.Tan(p[0]),
            ["asin"] = static p => Math.Asin(p[0]), ["acos"] = static p => Math.Acos(p[0]),
            ["atan"] = static p => Math.Atan(p[0]),
            ["atan2"] = static p => Math.Atan2(p[0], p[1]), ["abs"] = static p => Math.Abs(p[0]),
            ["floor"] = static p => Math.Floor(p[0]), ["ceil"] = static p => Math.Ceiling(p[0]),
            ["round"] = static p => Math.Round(p[0]),
            ["min"] = static p => Math.Min(p[0], p[1]), ["max"] = static p => Math.Max(p[0], p[1]),
            ["exp"] = static p => Math.Exp(p[0]), ["ln"] = static p => Math.Log(p[0]),
            ["log10"] = static p => Math.Log10(p[0]),
            ["sqrt"] = static p => Math.Sqrt(p[0]), ["pow"] = static p => Math.Pow(p[0], p[1]),
            ["lerp"] = static p => p[0] + (p[1] - p[0]) * p[2],
            ["rand"] = static p =>
                p.Exists(1) ? p[0] + Random.Shared.NextDouble() * (p[1] - p[0]) : Random.Shared.NextDouble() * p[0],
            ["clamp"] = static p => Math.Min(Math.Max(p[0], p[1]), p[2]),
            ["clamp01"] = static p => Math.Clamp(p[0], 0, 1),
        }.ToFrozenDictionary();

    private readonly Dictionary<string, Func<ParameterList, double>> functions = [];
    private readonly List<string> brackets = [];
    private readonly List<ValueProvider> commands = [];

    public List<ICommandParser> CommandParsers { get; } = [];

    /// <summary>Adds a function, or replaces one of the same name.</summary>
    public void AddFunction(string name, Func<ParameterList, double> function) => functions[name] = function;

    public Func<ParameterList, double>? GetFunction(string name) =>
        functions.GetValueOrDefault(name) ?? MathFunctions.GetValueOrDefault(name);

    /// <summary>Begins a new text, and forgets the brackets of the last one.</summary>
    internal void Begin(string text)
    {
        // Tokens that begin with "$" stand for brackets. One in the text itself could name the bracket that holds it.
        if (text.Contains('$', StringComparison.Ordinal))
            throw new ParseException("Can't parse bracket substitution token");
        brackets.Clear();
        commands.Clear();
    }

    internal string Preprocess(string text, Parser parser)
    {
        text = text.Trim();
        while (TakeGroup(text, '{', '}') is { } group)
        {
            commands.Add(Command(group.Inside.Trim(), parser));
            text = Token(group.Before, 'C', commands.Count - 1, group.After);
        }
        while (TakeGroup(text, '(', ')') is { } group)
        {
            brackets.Add(group.Inside);
            text = Token(group.Before, 'B', brackets.Count - 1, group.After);
        }
        return text;
    }

    /// <summary>The text in the brackets for which the first token stands.</summary>
    internal string? BracketIn(string text) => TokenIn(text, 'B') is { } index ? brackets[index] : null;

    internal ValueProvider? CommandIn(string text) => TokenIn(text, 'C') is { } index ? commands[index] : null;

    private static int? TokenIn(string text, char kind)
    {
        var start = text.IndexOf('$', StringComparison.Ordinal);
        if (start < 0 || text[start + 1] != kind) return null;
        var end = text.IndexOf(';', start);
        return int.Parse(text.AsSpan(start + 2, end - start - 2), NumberStyles.None, CultureInfo.InvariantCulture);
    }

    private static string Token(string before, char kind, int index, string after) =>
        string.Create(CultureInfo.InvariantCulture, $"{before}${kind}{index};{after}");

    private static (string Before, string Inside, string After)? TakeGroup(string text, char open, char close)
    {
        var start = text.IndexOf(open, StringComparison.Ordinal);
        if (start < 0) return null;
        for (int i = start, depth = 0; i < text.Length; i++)
        {
            if (text[i] == open) depth++;
            else if (text[i] == close) depth--;
            if (depth > 0) continue;
            // Empty brackets are an error, too.
            if (i == start + 1) break;
            return (text[..start], text[(start + 1)..i], text[(i + 1)..]);
        }
        throw new ParseException("Bracket not closed!");
    }

    /// <summary>The value of a command; 0 if no parser knows it.</summary>
    private ValueProvider Command(string command, Parser parser)
    {
        foreach (var known in CommandParsers)
        {
            if (known.Parse(parser, command, out var result)) return result;
        }
        return new ValueProvider();
    }
}
