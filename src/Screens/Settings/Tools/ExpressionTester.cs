/*
 * Logs whether the current player meets the expression, or lists the parts that Split cuts it
 * into.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Whether the player meets a requirement, and what it is made of.</summary>
public sealed class ExpressionTester : Component
{
    public string expression = "";

    public void TestExpression() =>
        Log.Warning($"Expression Result for {expression}: {CurrentPlayer.Instance.Meets(expression)}");

    public void SplitExpression()
    {
        var parts = Split(expression);
        for (var i = 0; i < parts.Count; i++) Log.Warning($"{i + 1}: {parts[i]}");
    }

    /// <summary>Anything in brackets is one part.</summary>
    public static List<string> Split(string expression)
    {
        var parts = new List<string> { "" };
        var depth = 0;
        var text = expression.Replace(" ", "", StringComparison.Ordinal);
        for (var i = 0; i < text.Length; i++)
        {
            // Operators cut only at depth 0, so a&&(b||c)||d gives a, (b||c) and d. The operators
            // that cut are dropped, and an empty text gives one empty part.
            depth += text[i] switch { '(' => 1, ')' => -1, _ => 0 };
            if (depth == 0 && text.AsSpan(i) is (['&', '&', ..] or ['|', '|', ..]))
            {
                parts.Add("");
                // Steps over the operator's second character, which would otherwise land in the
                // next part.
                i++;
            }
            else parts[^1] += text[i];
        }
        return parts;
    }
}
