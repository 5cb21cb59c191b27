using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Lists requirements and marks which of them the player meets. A part
/// of other panels: <c>&lt;RequirementsPanel field="..." /&gt;</c>.
/// </summary>
public sealed partial class RequirementsPanel : Component
{
    public SceneObject requirementsContainer = null!;
    public Template row = null!;

    public void InitializeRequirementsDisplay(List<QVRequirementSet> requirementSets)
    {
        requirementsContainer.DestroyChildren();
        foreach (var set in requirementSets)
            row.Make<RequirementsListItem>(requirementsContainer).UpdateRequirementSet(set);
    }
}
