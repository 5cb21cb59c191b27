using System.Globalization;
using System.Text.RegularExpressions;
using Quorvane.Engine;

namespace Quorvane.Game.Sdk;

/// <summary>
/// Evaluates the texts of tasks, challenges and sales. (The requirements of designs have an evaluator of their own.)
/// </summary>
public static partial class ExpressionHelper
{
    public static string PreProcessBattleReportExpression(string expressionString, BattleReport battleReport) =>
        ReplaceKeywords(ReplaceCount(expressionString.ToLowerInvariant(), battleReport), battleReport);

    public static string PreProcessBattleReportExpression(string expressionString, OldBattleReport battleReport) =>
        ReplaceKeywords(ReplaceCount(expressionString.ToLowerInvariant(), battleReport), battleReport);

    public static string ReplaceCount(string expressionString, BattleTally battleReport) =>
        ReportExpression.ReplaceCounts(expressionString, ask => Write(ask(battleReport)));

    public static string ReplaceKeywords(string expressionString, BattleTally battleReport) =>
        (battleReport is OldBattleReport ? ReportWords.Old : ReportWords.Current).Replace(expressionString,
            ask => Write(ask(battleReport)));

    /// <summary>Replaces a word with a number. The function is called only if the word is there.</summary>
    public static string SmartReplace(string theString, string oldValue, Func<long> function) =>
        theString.Contains(oldValue, StringComparison.InvariantCulture)
            ? theString.Replace(oldValue, Write(function()), StringComparison.Ordinal)
            : theString;

    public static string PrefixForContext(ReportContext context) => context switch
    {
        ReportContext.AttackingShip => "friendly",
        ReportContext.DefendingShip => "enemy",
        _ => "",
    };

    /// <summary>
    /// Evaluates the text in the brackets after a keyword, with a number in the keyword's place. The result
    /// is at least 1.
    /// </summary>
    public static string ReplaceFunction(string expressionString, string keyWord, int number)
    {
        if (!expressionString.Contains(keyWord, StringComparison.OrdinalIgnoreCase)) return expressionString;
        var text = expressionString;
        foreach (Match match in Bracket().Matches(expressionString))
        {
            var inside =
                match.Value.Replace("[", "", StringComparison.Ordinal).Replace("]", "", StringComparison.Ordinal);
            var value = new FormulaParser<int>(static _ => static _ => 0)
                .Number(inside.Replace(keyWord, Write(number), StringComparison.Ordinal)).Value(0);
            // Infinity and not-a-number count as 1, too.
            var isAboveOne = value >= 2 && !double.IsPositiveInfinity(value);
            var whole = isAboveOne ? (int)Math.Min(value, int.MaxValue) : 1;
            text = text.Replace(match.Value, Write(whole), StringComparison.Ordinal);
        }
        return text;
    }

    /// <summary>
    /// Whether the condition is met. An empty one is. The values are numbers, booleans, or functions that return one.
    /// </summary>
    public static bool EvaluateExpression(string? expressionString, IReadOnlyDictionary<string, object>? parameters) =>
        string.IsNullOrWhiteSpace(expressionString) || Evaluate(expressionString, parameters, isLogic: true) > 0;

    /// <summary>
    /// The value of an expression; 0 for an empty one. In an expression without comparisons "^" is a power, otherwise
    /// an "exclusive or".
    /// </summary>
    public static double EvaluateNumber(string? expressionString, IReadOnlyDictionary<string, object>? parameters)
    {
        if (string.IsNullOrWhiteSpace(expressionString)) return 0;
        // A "<" without any "&" doesn't make the text a condition: "2+a<5" is 2 or 3.
        var compares = expressionString.AsSpan().ContainsAny('=', '>')
            || expressionString.Contains('<', StringComparison.Ordinal)
                && expressionString.Contains('&', StringComparison.Ordinal);
        if (!compares) return Evaluate(expressionString, parameters, isLogic: false);
        return EvaluateExpression(expressionString, parameters) ? 1 : 0;
    }

    private static double Evaluate(string text, IReadOnlyDictionary<string, object>? parameters, bool isLogic)
    {
        try
        {
            var parser =
                new FormulaParser<IReadOnlyDictionary<string, object>?>(static name => values => ValueOf(name, values));
            return (isLogic ? parser.Logic(text.ToLowerInvariant()) : parser.Number(text.ToLowerInvariant())).Value(
                parameters);
        }
        catch (Exception e) when (e is FormulaException or InvalidCastException or FormatException)
        {
            Log.Warning($"\"{text}\" can't be evaluated: {e.Message}");
            return 0;
        }
    }

    private static double ValueOf(string name, IReadOnlyDictionary<string, object>? parameters)
    {
        if (parameters == null || !parameters.TryGetValue(name, out var value)) return 0;
        return value switch
        {
            bool truth => truth ? 1 : 0,
            Func<bool> truth => truth() ? 1 : 0,
            Func<double> function => function(),
            _ => Convert.ToDouble(value, CultureInfo.InvariantCulture),
        };
    }

    private static string Write(long number) => number.ToString(CultureInfo.InvariantCulture);

    [GeneratedRegex(@"\[(.*?)\]")]
    private static partial Regex Bracket();
}
