namespace Quorvane.Game;

/// <summary>Finds the conditions that the current player doesn't meet yet.</summary>
public static class RequirementsHelper
{
    public static bool CheckRequirementSatisfied(QVRequirement requirement) => requirement.IsMet();

    public static QVRequirement? GetFirstUnsatisfiedRequirement(IEnumerable<QVRequirementSet> requirementSets) =>
        requirementSets.Select(GetFirstUnsatisfiedRequirementFromSet).FirstOrDefault(static unmet => unmet != null);

    /// <summary>
    /// The first condition that isn't met, in the order of the text. It doesn't matter whether the set needs all of
    /// them or one.
    /// </summary>
    public static QVRequirement? GetFirstUnsatisfiedRequirementFromSet(QVRequirementSet requirementSet)
    {
        if (requirementSet is not QVRequirement condition)
            return GetFirstUnsatisfiedRequirement(requirementSet.requirements);
        return CheckRequirementSatisfied(condition) ? null : condition;
    }

    public static string GetUnsatisfiedRequirementsString(IEnumerable<QVRequirementSet> requirementSets) =>
        GetFirstUnsatisfiedRequirement(requirementSets)?.GetTranslatedString() ?? QVRequirement.Special.Translate();
}
