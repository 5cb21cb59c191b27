/*
 * Splits a requirement text at its outermost "&&", parses each part and turns the tree into sets
 * and conditions. Each variable in a tree gets a function that asks for the current player's value
 * at evaluation, so a result isn't fixed when the text is read. Condition keeps the node for
 * evaluation and separately tries to describe it: AsComparison brings it into the form value, sign
 * and number, and Describe translates that through RequirementWord. A node that can't be described
 * still counts, but its type stays Unknown.
 */
using System.Globalization;
using Kind = Quorvane.Game.RequirementConditionType;

namespace Quorvane.Game;

/// <summary>Turns a requirement's tree into the conditions that are shown to the player.</summary>
internal static class RequirementReader
{
    /// <summary>
    /// Makes one set for each part between the outermost "&amp;&amp;": "shiplevel>=5&amp;&amp;item:12x3||item:13x3"
    /// becomes "level 5" and "12 or 13".
    /// </summary>
    public static List<QVRequirementSet> Read(string? requirement)
    {
        try
        {
            var sets = new List<QVRequirementSet>();
            // Splitting before parsing makes an outermost "&&" bind more loosely than "||":
            // "a&&b||c" means a, and b or c. A null text is treated as one empty part.
            foreach (var part in Parts(requirement ?? ""))
            {
                if (ExpressionHelper.Parse(part) is not { } expression) continue;
                // A value that can't be found throws only when the condition is evaluated, where
                // QVRequirement.IsMet catches it and answers false.
                foreach (var variable in ExpressionHelper.Asked(expression))
                    variable.Set(() => OfCurrentPlayer(variable.Name));
                sets.Add(Set(expression.expressionTree));
            }
            return sets;
        }
        catch (ParseException e)
        {
            CrashlyticsHelper.LogException(e);
            // One unreadable part discards the sets read before it, so the requirement as a whole
            // can't be met by its readable parts alone.
            return [Set(new ConstantBool(false))];
        }
    }

    private static IEnumerable<string> Parts(string text)
    {
        // Only a "&&" at depth 0 splits: "gas>1&&(trophy>5||isvip&&gas>9)" gives two parts, and
        // the second keeps its inner "&&".
        var depth = 0;
        var start = 0;
        // This must come before the loop, whose positions refer to the changed text.
        text = text.Replace(" and ", " && ", StringComparison.OrdinalIgnoreCase);
        for (var i = 0; i < text.Length; i++)
        {
            depth += text[i] switch { '(' => 1, ')' => -1, _ => 0 };
            // At the last character the comparison sees just one character and finds no match, so
            // it needs no check of the length.
            if (depth != 0 || string.CompareOrdinal(text, i, "&&", 0, 2) != 0) continue;
            yield return text[start..i];
            start = i + 2;
            // Steps over the second "&".
            i++;
        }
        yield return text[Math.Min(start, text.Length)..];
    }

    private static double OfCurrentPlayer(string name) =>
        RequirementValues.Current.Of(name, CurrentPlayer.Instance.Ship, CurrentPlayer.Instance.User);

    /// <summary>
    /// A lone condition is wrapped in a set of one, so every part becomes a set.
    /// QVRequirement.ParseRequirementString relies on this shape to recognise a single condition.
    /// </summary>
    private static QVRequirementSet Set(ILogicResult node) => node switch
    {
        CombineOr any =>
            new() { requirementOperator = RequirementSetOperator.Or, requirements = [.. any.inputs.Select(Member)] },
        CombineAnd all =>
            new() { requirementOperator = RequirementSetOperator.And, requirements = [.. all.inputs.Select(Member)] },
        _ => new() { requirementOperator = RequirementSetOperator.And, requirements = [Condition(node)] },
    };

    /// <summary>
    /// Inside a set, a condition is added directly, without the wrapping that Set gives it at the
    /// top.
    /// </summary>
    private static QVRequirementSet Member(ILogicResult node) =>
        node is CombineOr or CombineAnd ? Set(node) : Condition(node);

    private static QVRequirement Condition(ILogicResult node)
    {
        var shown = new QVRequirement(node);
        if (AsComparison(node) is not var (value, sign, number)) return shown;
        if (value is ExpressionVariable variable) Describe(shown, variable.Name, sign, number);
        else if (value is OperationAdd or OperationProduct or OperationNegate && sign != RequirementOperator.None)
        {
            // A calculation has no single word to look up, so its text is kept as the argument:
            // "gas+mineral>=100" has the goal 100.
            shown.type = Kind.Mixed;
            shown.argument = value.ToString()!;
            shown.requirementOperator = sign;
            shown.goal = Whole(number ?? 1);
        }
        return shown;
    }

    private static void Describe(QVRequirement shown, string name, RequirementOperator sign, double? number)
    {
        // Each early return leaves the condition as Unknown with its defaults. The fields are
        // assigned together at the end, so none is left half described.
        if (sign == RequirementOperator.None || RequirementWord.In(name) is not { } word
                || word.IdIn(name) is not { } id)
            return;
        var goal = Whole(number ?? 1);
        // "gas>=100" gets the fixed argument "2" and the goal 100. "shiplevel>=5" has no fixed
        // argument, so both are 5.
        var argument = word.Argument ?? Text(goal);
        switch (word.Form)
        {
            case RequirementForm.Count:
                // "item:12>=3" gets the argument "12" and keeps 3 as the goal.
                argument = Text(id);
                break;
            // These values identify a choice and aren't quantities, so "originalraceid>2" has no
            // meaningful sentence.
            case RequirementForm.Choice when sign != RequirementOperator.Equals || number == null:
                return;
            // "research:7" fails for 0 and holds for 1, so it asks for done, and the goal becomes
            // the id 7. "isvip==0" holds only for 0, so its goal is 0.
            case RequirementForm.State or RequirementForm.Done:
                // The value is 0 or 1, so the comparison only says which of the two is asked for.
                var (whenNot, whenDone) = (Holds(0, sign, number), Holds(1, sign, number));
                // A comparison such as "isvip>=0" holds for both values and asks nothing of the
                // player.
                var saysNothing = whenNot == whenDone;
                // There are no sentences for what must not have been done.
                if (saysNothing || whenNot && word.Form == RequirementForm.Done) return;
                var wantedValue = whenDone ? 1 : 0;
                goal = word.Form == RequirementForm.Done ? id : wantedValue;
                argument = Text(goal);
                sign = RequirementOperator.Equals;
                break;
        }
        shown.type = word.Kind;
        shown.argument = argument;
        shown.requirementOperator = sign;
        shown.goal = goal;
    }

    /// <summary>
    /// Reads a node as a comparison of a value with a number. Without a number the value only has to be there.
    /// </summary>
    private static (INumberProvider Value, RequirementOperator Sign, double? Number)? AsComparison(ILogicResult node) =>
        node switch
        {
            CompareStatement { op2: ConstantNumber number } compare =>
                (compare.op1, Sign(compare, number.constantValue), number.constantValue),
            CombineNot { input: var input } when AsComparison(input) is var (value, sign, number) =>
                Opposite(value, sign, number),
            NumberToBool { val: var value } => (value, RequirementOperator.Equals, null),
            ExpressionVariable variable => (variable, RequirementOperator.Equals, null),
            _ => null,
        };

    /// <summary>
    /// A comparison of any other class with 0 becomes Greater with the goal 0, which is shown as
    /// "at least 1". With another number it gives None, and the condition stays undescribed.
    /// </summary>
    private static RequirementOperator Sign(CompareStatement compare, double number) => compare switch
    {
        CompareEqual => RequirementOperator.Equals,
        CompareGreater => RequirementOperator.Greater,
        CompareGreaterOrEqual => RequirementOperator.GreaterOrEquals,
        CompareLower => RequirementOperator.Less,
        CompareLowerOrEqual => RequirementOperator.LessOrEquals,
        // Quantities are never below 0: anything but 0 means more.
        _ => number == 0 ? RequirementOperator.Greater : RequirementOperator.None,
    };

    /// <summary>
    /// The negation of "&gt;=5" is "&lt;5". A value that only has to be there turns into "equals
    /// 0", and "equals 0" into "more than 0". The negation of "equals 3" has no operator, so it
    /// gives None.
    /// </summary>
    private static (INumberProvider, RequirementOperator, double?) Opposite(INumberProvider value,
        RequirementOperator sign, double? number) => sign switch
        {
            RequirementOperator.Greater => (value, RequirementOperator.LessOrEquals, number),
            RequirementOperator.GreaterOrEquals => (value, RequirementOperator.Less, number),
            RequirementOperator.Less => (value, RequirementOperator.GreaterOrEquals, number),
            RequirementOperator.LessOrEquals => (value, RequirementOperator.Greater, number),
            RequirementOperator.Equals when number == null => (value, RequirementOperator.Equals, 0),
            RequirementOperator.Equals when number == 0 => (value, RequirementOperator.Greater, 0),
            _ => (value, RequirementOperator.None, number),
        };

    /// <summary>
    /// Without a number, the value has to be above 0. Describe tries 0 and 1 here to learn which of
    /// them a condition accepts.
    /// </summary>
    private static bool Holds(double value, RequirementOperator sign, double? number) => sign switch
    {
        RequirementOperator.Greater => value > number,
        RequirementOperator.GreaterOrEquals => value >= number,
        RequirementOperator.Less => value < number,
        RequirementOperator.LessOrEquals => value <= number,
        _ => number == null ? value > 0 : value == number,
    };

    /// <summary>
    /// Clamping comes first because a cast of a double outside the int range has no dependable
    /// result. The cast drops any fraction.
    /// </summary>
    private static int Whole(double number) => (int)Math.Clamp(number, int.MinValue, int.MaxValue);
    /// <summary>
    /// The culture matches the one with which QVRequirement.ArgumentId parses the text back.
    /// </summary>
    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
