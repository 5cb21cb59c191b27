namespace Quorvane.Game;

/// <summary>Conditions of a requirement that belong together: either all of them have to be met, or just one.</summary>
public partial class QVRequirementSet
{
    public RequirementConditionType type { get; internal set; } = RequirementConditionType.Set;
    public RequirementSetOperator requirementOperator { get; internal set; }

    /// <summary>Conditions (<see cref="QVRequirement"/>) and sets within the set.</summary>
    public List<QVRequirementSet> requirements { get; internal set; } = [];

    /// <summary>
    /// The parts of a requirement, all of which have to be met. A text that can't be read becomes a part
    /// that is never met.
    /// </summary>
    public static List<QVRequirementSet> ParseRequirementSets(string? requirementString) =>
        RequirementReader.Read(requirementString);

    /// <summary>Takes over the set of conditions that the text describes.</summary>
    public virtual void ParseRequirementString(string requirementString)
    {
        var sets = ParseRequirementSets(requirementString);
        if (sets is [var one])
        {
            requirementOperator = one.requirementOperator;
            requirements = one.requirements;
            return;
        }
        requirementOperator = RequirementSetOperator.And;
        requirements = [.. sets.Select(static set => set.requirements is [var member] ? member : set)];
    }

    /// <summary>Whether one of the conditions names this design.</summary>
    public virtual bool ContainsRequirementArgument(RequirementConditionType argumentType, int argumentId) =>
        requirements.Exists(r => r.ContainsRequirementArgument(argumentType, argumentId));
}
