using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>What can be done with the selected room, crew member or module.</summary>
public sealed partial class SelectionMenu : Component
{
    public Button roomRefillButton = null!;
    public Button roomRefillRushButton = null!;
    public Image roomRefillCostIcon = null!;
    public Label roomRefillCostText = null!;
    public Image roomRefillIcon = null!;
}
