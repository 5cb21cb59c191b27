using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A part of a requirement text that has to be met.</summary>
public partial class QVRequirementSet
{
    public static List<QVRequirementSet> ParseRequirementSets(string? requirementString) => Later.Answer<List<QVRequirementSet>>();
}
