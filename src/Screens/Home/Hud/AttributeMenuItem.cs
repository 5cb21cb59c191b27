using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>One line of a list of values: a name, a bar for now, one for after an upgrade, and something extra. Panels fill it.</summary>
public sealed class AttributeMenuItem : Component
{
    public Label titleText = null!;
    public SceneObject barFrame = null!;
    public Image currentBar = null!;
    public Image? upgradeBar;
    public SceneObject? upgradePanel;
    public SceneObject? upgradeIcon;
    public SceneObject? extraBar;
    public SceneObject? extraIcon;
    public Label barText = null!;
    public Label? upgradeText;
    public Label? extraText;
}
