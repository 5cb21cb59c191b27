/*
 * Turns text into trees of nodes that can be evaluated repeatedly. Parse and ParseNumber reset the
 * bracket store and choose the variables, then descend: ParseLogicResult handles logic and
 * comparisons, ParseNumber handles arithmetic, and each passes on to the other what it can't read
 * itself. Each step first has ParsingContext swap bracketed groups for tokens, which are opened
 * once no operator is left around them. This state sits in fields, so a parser reads one text at a
 * time.
 */
using System.Globalization;

namespace Quorvane.Game;

/// <summary>
/// Reads conditions of the design data into a tree. It splits a text at the operator with the lowest precedence, and
/// then each part.
/// </summary>
public sealed class Parser
{
    /// <summary>The limit for a text that is neither a condition nor a number: each is tried in turn.</summary>
    private const int Tries = 20;

    /// <summary>The limit for brackets within brackets. They count down from <see cref="Tries"/>, too.</summary>
    private const int DepthLimit = -200;

    private const StringSplitOptions Filled = StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries;

    /// <summary>
    /// The order matters: were "&gt;" tried before "&gt;=", "a &gt;= b" would split into "a" and "=
    /// b".
    /// </summary>
    private static readonly (string Sign, Func<INumberProvider, INumberProvider, ILogicResult> Make)[] Comparisons =
    [
        ("==", static (a, b) => new CompareEqual(a, b)), ("!=", static (a, b) => new CompareNotEqual(a, b)),
        (">=", static (a, b) => new CompareGreaterOrEqual(a, b)), (">", static (a, b) => new CompareGreater(a, b)),
        ("<=", static (a, b) => new CompareLowerOrEqual(a, b)), ("<", static (a, b) => new CompareLower(a, b)),
    ];

    /// <summary>
    /// Kept from one parse to the next, so expressions read without a context share their
    /// variables.
    /// </summary>
    private readonly ExpressionContext ownVariables = new();
    private ExpressionContext variables;

    public Parser() => variables = ownVariables;

    /// <summary>
    /// Functions and command parsers must be added before the parse that needs them, since names
    /// are looked up while the tree is built.
    /// </summary>
    public ParsingContext ParsingContext { get; } = new();

    /// <summary>Reads a condition, with the caller's variables or the parser's own.</summary>
    public LogicExpression Parse(string aExpressionString, ExpressionContext? aContext = null)
    {
        Begin(aExpressionString, aContext);
        return new LogicExpression(ParseLogicResult(aExpressionString, Tries), variables);
    }

    public NumberExpression ParseNumber(string aExpressionString, ExpressionContext? aContext = null)
    {
        Begin(aExpressionString, aContext);
        return new NumberExpression(ParseNumber(aExpressionString, Tries), variables);
    }

    private void Begin(string text, ExpressionContext? context)
    {
        ParsingContext.Begin(text);
        // Set on each call, so a context given once doesn't carry over to the next parse.
        variables = context ?? ownVariables;
    }

    private ILogicResult ParseLogicResult(string text, int limit)
    {
        text = Prepare(text, limit);
        // A dangling sign, as in "a ||", leaves a single part, which stands for itself.
        if (Conditions(text, limit, " or ", "||") is { } any) return any is [var one] ? one : new CombineOr(any);
        // In a condition "^" means xor. It means power only in a text that ParseNumber splits,
        // such as the bracket in "(2^3) > 4".
        if (Conditions(text, limit, " xor ", "^") is { } odd) return odd is [var one] ? one : new CombineXor(odd);
        if (Conditions(text, limit, " and ", "&&") is { } all) return all is [var one] ? one : new CombineAnd(all);

        foreach (var (sign, make) in Comparisons)
        {
            if (!text.Contains(sign, StringComparison.Ordinal)) continue;
            // Exactly two parts are needed: both "a <" and "a < b < c" throw.
            if (text.Split(sign, Filled) is not [var left, var right])
                throw new ParseException($"{sign} operator needs an expression on either side");
            return make(ParseNumber(left, limit - 1), ParseNumber(right, limit - 1));
        }

        // Comparisons were split off before, so "not" binds tighter than they do.
        if (text.StartsWith("not ", StringComparison.Ordinal))
            return new CombineNot(ParseLogicResult(text[4..], limit - 1));
        if (text.StartsWith('!')) return new CombineNot(ParseLogicResult(text[1..], limit - 1));
        // This must precede the name check, or both words would become variables here.
        if (text is "true" or "false") return new ConstantBool(text == "true");
        if (ParsingContext.BracketIn(text) is { } inside) return ParseLogicResult(inside, limit - 1);
        if (ParsingContext.CommandIn(text) is { } command) return command;
        if (IsName(text)) return variables[text];
        // The last resort is to read a number as a condition. The limit falls by one with each
        // change of reader, so a text that neither can read throws at 0 instead of recursing
        // forever.
        return limit >= 1 ? new NumberToBool(ParseNumber(text, limit - 1)) : throw Unreadable();
    }

    private INumberProvider ParseNumber(string text, int limit)
    {
        text = Prepare(text, limit);
        // The comma binds loosest, so "1+2, 3" gives the parameters 3 and 3.
        if (text.Contains(',', StringComparison.Ordinal))
            return OneOr(Numbers(text, ',', limit), static all => new ParameterList(all));
        if (text.Contains('+', StringComparison.Ordinal))
            return OneOr(Numbers(text, '+', limit), static terms => new OperationAdd(terms));
        // Plus is split before minus, so "5-2+1" is (5-2)+1 = 4; the other way round it would be
        // 5-(2+1) = 2.
        if (text.Contains('-', StringComparison.Ordinal))
            return OneOr(Inverted(text, '-', limit, static n => new OperationNegate(n)),
                static terms => new OperationAdd(terms));
        // Split before "/", so "6/3*2" is 4 and not 1. Empty parts are kept, so "2**3" throws.
        if (text.Contains('*', StringComparison.Ordinal))
            return new OperationProduct(Array.ConvertAll(text.Split('*'), part => ParseNumber(part, limit - 1)));
        if (text.Contains('/', StringComparison.Ordinal))
            return new OperationProduct(Inverted(text, '/', limit, static n => new OperationReciprocal(n)));
        // Split at the first sign, which groups to the right: "2^3^2" is 2^9 = 512.
        if (text.IndexOf('^', StringComparison.Ordinal) is var power and >= 0)
            return new OperationPower(ParseNumber(text[..power], limit - 1),
                ParseNumber(text[(power + 1)..], limit - 1));

        if (ParsingContext.BracketIn(text) is { } inside)
        {
            // Several parameters already arrive as a ParameterList; a single one is wrapped below.
            var value = ParseNumber(inside, limit - 1);
            // A name before a bracket is ignored if it isn't a function.
            return Function(text) is { } function
                ? new CustomFunction(function, value as ParameterList ?? new ParameterList(value))
                : value;
        }
        if (ParsingContext.CommandIn(text) is { } command) return command;
        // "nan" and "infinity" are names here, though .NET reads them as numbers.
        if (text.Length > 0 && (char.IsAsciiDigit(text[0]) || text[0] == '.') &&
            double.TryParse(text, NumberStyles.AllowDecimalPoint | NumberStyles.AllowExponent,
                    CultureInfo.InvariantCulture, out var number))
            return new ConstantNumber(number);
        // The tree holds the variable itself, so a value set after the parse counts at the next
        // evaluation.
        if (IsName(text)) return variables[text];
        // Reads a condition as a number: in "1 < 2 == 1" the left side becomes 1.
        return limit >= 1 ? new BoolToNumber(ParseLogicResult(text, limit - 1)) : throw Unreadable();
    }

    /// <summary>
    /// Only the outermost groups are replaced; those within follow when their bracket is opened.
    /// The limit stops deep nesting with an exception before it can exhaust the stack.
    /// </summary>
    private string Prepare(string text, int limit) =>
        limit > DepthLimit ? ParsingContext.Preprocess(text, this) : throw Unreadable();

    /// <summary>Splits the text at the first of the two operators that it has; null if it has neither.</summary>
    private ILogicResult[]? Conditions(string text, int limit, string word, string sign)
    {
        // The words include their spaces, so the "or" in "floor" doesn't split it.
        var found = text.Contains(word, StringComparison.Ordinal) ? word
            : text.Contains(sign, StringComparison.Ordinal) ? sign
            : null;
        return found == null
            ? null
            : Array.ConvertAll(text.Split(found, Filled), part => ParseLogicResult(part, limit - 1));
    }

    /// <summary>A single part stands for itself: the sign beside it had nothing to join.</summary>
    private static INumberProvider OneOr(INumberProvider[] parts, Func<INumberProvider[], INumberProvider> join) =>
        parts is [var one] ? one : join(parts);

    /// <summary>
    /// Drops empty parts, so "+5" is just 5.
    /// </summary>
    private INumberProvider[] Numbers(string text, char sign, int limit) =>
        Array.ConvertAll(text.Split(sign, Filled), part => ParseNumber(part, limit - 1));

    /// <summary>Splits the text at a sign, and inverts all parts but the one before the first sign.</summary>
    private INumberProvider[] Inverted(string text, char sign, int limit, Func<INumberProvider, INumberProvider> invert)
    {
        var parts = text.Split(sign, StringSplitOptions.TrimEntries);
        var numbers = new List<INumberProvider>();
        for (var i = 0; i < parts.Length; i++)
        {
            // Nothing stands before a leading sign, as in "-5".
            if (parts[i].Length == 0) continue;
            var number = ParseNumber(parts[i], limit - 1);
            // Goes by the position in the text, not in the list: in "-5" the 5 is the first number
            // but has index 1, and so is negated.
            numbers.Add(i == 0 ? number : invert(number));
        }
        return [.. numbers];
    }

    /// <summary>
    /// Takes the name before the token, as in "sin$B0;"; null if there is none or it is unknown.
    /// </summary>
    private Func<ParameterList, double>? Function(string text) =>
        text.IndexOf('$', StringComparison.Ordinal) is var start and > 0
            ? ParsingContext.GetFunction(text[..start].Trim())
            : null;

    /// <summary>
    /// Checks just the first character and for spaces, so it relies on operators and tokens having
    /// been handled before.
    /// </summary>
    private static bool IsName(string text) => text.Length > 0 && (char.IsAsciiLetter(text[0]) || text[0] == '_')
        && !text.Contains(' ', StringComparison.Ordinal);

    private static ParseException Unreadable() => new("Unexpected end / expression");
}
