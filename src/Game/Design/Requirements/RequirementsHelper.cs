namespace Quorvane.Game;

/// <summary>What the current player still lacks.</summary>
public static class RequirementsHelper
{
    public static bool CheckRequirementSatisfied(QVRequirement requirement) => requirement.IsMet();

    public static QVRequirement? GetFirstUnsatisfiedRequirement(IEnumerable<QVRequirementSet> requirementSets) =>
        requirementSets.Select(GetFirstUnsatisfiedRequirementFromSet).FirstOrDefault(static unmet => unmet != null);

    /// <summary>In the order of the text, whether the set wants all of its conditions or one.</summary>
    public static QVRequirement? GetFirstUnsatisfiedRequirementFromSet(QVRequirementSet requirementSet) => requirementSet is QVRequirement condition
        ? CheckRequirementSatisfied(condition) ? null : condition
        : GetFirstUnsatisfiedRequirement(requirementSet.requirements);

    public static string GetUnsatisfiedRequirementsString(IEnumerable<QVRequirementSet> requirementSets) =>
        GetFirstUnsatisfiedRequirement(requirementSets)?.GetTranslatedString() ?? QVRequirement.Special.Translate();
}
