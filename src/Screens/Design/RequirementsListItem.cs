/*
 * Turns a tree of requirements into nested rows. UpdateRequirementSet walks the members of a set:
 * a single condition becomes a RequirementsConditionElement, a nested set becomes another
 * RequirementsListItem that runs the same method on its own members. The results travel back up as
 * return values and colour each row on the way.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Conditions that belong together, with "And" or "Or" between them.</summary>
public sealed class RequirementsListItem : Component
{
    private static readonly Color Met = Color.Of(26, 61, 123), Unmet = Color.Of(57, 69, 92);

    public SceneObject conditionsPanel = null!;

    public QVRequirementSet? requirementSet { get; private set; }

    /// <summary>Shows the set. The row looks as its last member does.</summary>
    /// <returns>Whether the player meets that last one.</returns>
    public bool UpdateRequirementSet(QVRequirementSet newRequirementSet)
    {
        requirementSet = newRequirementSet;
        var isMet = false;
        // With no members the loop doesn't run: the result is false and the row keeps the colour
        // it had.
        foreach (var member in newRequirementSet.requirements)
        {
            // The word goes before each member but the first, so three members get two words
            // between them.
            if (member != newRequirementSet.requirements[0]) AddOperator(newRequirementSet.requirementOperator);
            // The test for a single condition must come first, because a condition can also pass
            // as a set. The result replaces the previous one and isn't combined with it.
            isMet = member is QVRequirement condition
                ? Templates.Current.Get("RequirementsListItemConditionElement")
                    .Make<RequirementsConditionElement>(conditionsPanel).SetConditionDisplay(condition)
                : Templates.Current.Get("RequirementsListItem").Make<RequirementsListItem>(conditionsPanel)
                    .UpdateRequirementSet(member);
            Object.Get<Image>()!.Color = isMet ? Met : Unmet;
        }
        return isMet;
    }

    /// <summary>
    /// Only Or has its own word; any other operator reads "And".
    /// </summary>
    private void AddOperator(RequirementSetOperator word) =>
        Templates.Current.Get("RequirementsListItemConditionOperatorText").Make<Label>(conditionsPanel)
            .Text = (word == RequirementSetOperator.Or ? "Or" : "And").Translate();
}
