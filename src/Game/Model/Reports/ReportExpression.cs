/*
 * Turns the text of a condition or score into a formula and evaluates it against a BattleTally. Of
 * returns a cached expression or builds one; the constructor lowers the text, swaps count(...)
 * terms and then known words for names such as #0, and parses the result. The number in a name is
 * an index into a list of questions, which Value puts to the report.
 */
using System.Collections.Concurrent;
using System.Globalization;
using System.Text.RegularExpressions;

namespace Quorvane.Game;

/// <summary>A condition or score about battle reports, read once. Its words become names that ask the report.</summary>
internal sealed partial class ReportExpression
{
    private const int MaxKept = 2000;

    private static readonly ConcurrentDictionary<(string Text, ReportWords Words), ReportExpression> Known = new();

    private readonly Formula<BattleTally> formula;

    private ReportExpression(string text, ReportWords words)
    {
        var questions = new List<Func<BattleTally, long>>();
        string Ask(Func<BattleTally, long> question)
        {
            questions.Add(question);
            return "#" + (questions.Count - 1).ToString(CultureInfo.InvariantCulture);
        }
        // Names that no word or term replaced mean 0, so a misspelt word doesn't throw here.
        Func<BattleTally, double> Meaning(string name)
        {
            if (name[0] != '#' || !int.TryParse(name.AsSpan(1), CultureInfo.InvariantCulture, out var number)
                    || number >= questions.Count)
                return static _ => 0;
            var question = questions[number];
            return report => question(report);
        }
        // The text is rewritten before Number runs, so the list is complete by then.
        formula = new FormulaParser<BattleTally>(Meaning)
            .Number(words.Replace(ReplaceCounts(text.ToLowerInvariant(), Ask), Ask));
    }

    public static ReportExpression Of(string text, ReportWords words)
    {
        if (Known.TryGetValue((text, words), out var known)) return known;
        // A full cache is dropped whole; expressions are parsed again when next asked for.
        if (Known.Count >= MaxKept) Known.Clear();
        return Known.GetOrAdd((text, words), static key => new ReportExpression(key.Text, key.Words));
    }

    public double Value(BattleTally report) => formula.Value(report);

    /// <summary>
    /// Replaces terms such as count(...) with names. All terms are found before the first is replaced.
    /// </summary>
    public static string ReplaceCounts(string text, Func<Func<BattleTally, long>, string> write)
    {
        foreach (Match match in CountTerm().Matches(text))
        {
            var term = match.Value.Replace("count", "", StringComparison.Ordinal)
                .Replace("(", "", StringComparison.Ordinal).Replace(")", "", StringComparison.Ordinal);
            // This swaps equal terms together: count(friendlyroomsoftype:6) > 1 becomes #0 > 1.
            text = text.Replace(match.Value, write(ReportWords.Count(term)), StringComparison.Ordinal);
        }
        return text;
    }

    [GeneratedRegex(@"count\(\w+.+?\)")]
    private static partial Regex CountTerm();
}
