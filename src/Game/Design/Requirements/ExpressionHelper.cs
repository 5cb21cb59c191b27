using System.Collections.Concurrent;
using System.Text;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Reads and checks the conditions that design data puts on a player and a ship, such as "shiplevel
/// >= 5 and item:145x3".
/// </summary>
public static partial class ExpressionHelper
{
    private static readonly SessionValue<ConcurrentDictionary<string, bool>> LoggedErrors = new(static () => new());

    /// <summary>
    /// Whether the player with this ship meets the requirement. An empty one is met, and one with a fault isn't.
    /// </summary>
    public static bool EvaluateExpression(QVShip? ship, QVUser? user, string? expression)
    {
        try
        {
            if (Parse(expression) is not { } requirement) return true;
            foreach (var variable in Asked(requirement))
                variable.Set(RequirementValues.Current.Of(variable.Name, ship, user));
            return requirement.GetResult();
        }
        catch (Exception e)
        {
            CrashlyticsHelper.LogException(e);
            if (LoggedErrors.Value.TryAdd(expression!, value: true))
                Log.Warning($"The requirement \"{expression}\" is never met: {e.Message}");
            return false;
        }
    }

    /// <summary>Whether the expression asks for an entry such as "item:145".</summary>
    public static bool CheckStringIfContainsParameter(string expression, string stringToLookFor,
        CurrencyType currencyType, int currencyId)
    {
        if (!expression.Contains(stringToLookFor, StringComparison.Ordinal)) return false;
        return AddSpaceForExpression(expression).Split(' ').Any(word =>
            word.StartsWith(stringToLookFor, StringComparison.Ordinal) && ReadEntry(word) is var (type, _, id)
            && type == currencyType && id == currencyId);
    }

    /// <summary>Reads a single condition. Its type is unknown if the text isn't one.</summary>
    public static void ParseRequirementData(string expressionString, out RequirementConditionType type,
        out string argument, out RequirementOperator requirementOperator, out int goal)
    {
        var requirement = new QVRequirement();
        requirement.ParseRequirementString(expressionString);
        type = requirement.type;
        argument = requirement.argument;
        requirementOperator = requirement.requirementOperator;
        goal = requirement.goal;
    }

    /// <summary>The name of the sum in a condition about several quantities.</summary>
    public static string GetMixedConditionFromString(string argument) => RequirementNames.OfSum(argument);

    /// <summary>
    /// Puts one space around every operator, and ">=" in place of the "x" in entries such as "item:145x3".
    /// </summary>
    public static string AddSpaceForExpression(string expression)
    {
        var text = new StringBuilder(expression.Length + 16);
        for (var i = 0; i < expression.Length; i++)
        {
            var length = OperatorLength(expression, i);
            if (length > 0)
            {
                AppendSpace(text).Append(expression, i, length).Append(' ');
                i += length - 1;
            }
            else if (expression[i] == 'x' && (i == 0 || !char.IsLetter(expression[i - 1])) && !IsXor(expression, i))
                AppendSpace(text).Append(">= ");
            else if (char.IsWhiteSpace(expression[i])) AppendSpace(text);
            else text.Append(expression[i]);
        }
        return text.ToString();
    }

    /// <summary>Reads an entry such as "item:145"; null for a text that isn't one.</summary>
    internal static (CurrencyType Type, int Amount, int DesignId)? ReadEntry(string text)
    {
        try
        {
            return Currency.GetCurrencyFromString(text);
        }
        catch (Exception e) when (e is FormatException or OverflowException or ArgumentException)
        {
            return null;
        }
    }

    /// <summary>
    /// Reads a requirement into a tree, from which it is both evaluated and shown; null for an empty text.
    /// </summary>
    internal static LogicExpression? Parse(string? expression)
    {
        if (string.IsNullOrWhiteSpace(expression)) return null;
        var text = AddSpaceForExpression(expression.ToLowerInvariant());
        return new Parser().Parse(
            text.Replace(" and ", " && ", StringComparison.Ordinal).Replace(" or ", " || ", StringComparison.Ordinal),
            new ExpressionContext());
    }

    /// <summary>The variables of a requirement that stand for a value of the player or the ship.</summary>
    internal static IEnumerable<ExpressionVariable> Asked(LogicExpression requirement) =>
        requirement.Context.Variables.Where(static v => RequirementWord.In(v.Name) != null);

    private static StringBuilder AppendSpace(StringBuilder text) =>
        text.Length > 0 && text[^1] == ' ' ? text : text.Append(' ');

    private static int OperatorLength(string text, int at)
    {
        var next = at + 1 < text.Length ? text[at + 1] : ' ';
        return text[at] switch
        {
            '>' or '<' or '!' => next == '=' ? 2 : 1,
            '=' or '|' or '&' => next == text[at] ? 2 : 0,
            '(' or ')' or '*' or '+' or '/' or '-' => 1,
            _ => 0,
        };
    }

    private static bool IsXor(string text, int at) =>
        string.CompareOrdinal(text, at, "xor", 0, 3) == 0
        && (at + 3 == text.Length || !char.IsLetterOrDigit(text[at + 3]));
}
