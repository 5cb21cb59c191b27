using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Lists requirements and marks which of them the player meets.</summary>
public sealed partial class RequirementsPanel : Component
{
    public void InitializeRequirementsDisplay(List<QVRequirementSet> requirementSets) => Later.Answer();
}
