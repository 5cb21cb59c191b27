using System.Globalization;

namespace Quorvane.Game;

/// <summary>
/// One condition: a value of the player or the ship, a comparison, and the number that it is compared with.
/// </summary>
public sealed partial class QVRequirement : QVRequirementSet
{
    /// <summary>The comparison. It hides the operator of a set, which a single condition doesn't have.</summary>
    public new RequirementOperator requirementOperator { get; internal set; }

    /// <summary>
    /// The subject of the condition: the id of a design, a level or a rarity; for several quantities their sum as text.
    /// </summary>
    public string argument { get; internal set; } = "0";
    public int goal { get; internal set; }

    /// <summary>The part of the requirement that decides whether the condition is met.</summary>
    private ILogicResult? condition;

    public QVRequirement() => type = RequirementConditionType.Unknown;

    internal QVRequirement(ILogicResult condition) : this() => this.condition = condition;

    /// <summary>The argument as a number; 0 for a sum.</summary>
    public int ArgumentId =>
        int.TryParse(argument, NumberStyles.Integer, CultureInfo.InvariantCulture, out var id) ? id : 0;

    /// <summary>Whether the current player meets the condition. One that can't be evaluated isn't met.</summary>
    internal bool IsMet()
    {
        try
        {
            return condition?.GetResult() == true;
        }
        catch (Exception e)
        {
            CrashlyticsHelper.LogException(e);
            return false;
        }
    }

    /// <summary>Takes over the condition that the text describes. If there are several, the type is unknown.</summary>
    public override void ParseRequirementString(string requirementString)
    {
        var read = ParseRequirementSets(requirementString) is [{ requirements: [QVRequirement one] }]
            ? one
            : new QVRequirement();
        type = read.type;
        argument = read.argument;
        requirementOperator = read.requirementOperator;
        goal = read.goal;
        condition = read.condition;
    }

    public override bool ContainsRequirementArgument(RequirementConditionType argumentType, int argumentId) =>
        type == argumentType && ArgumentId == argumentId;
}
