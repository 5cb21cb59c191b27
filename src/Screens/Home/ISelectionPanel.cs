using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>A panel about what was selected on the ship when it opened.</summary>
public interface ISelectionPanel
{
    /// <summary>Called before the panel is shown.</summary>
    void Show(SceneObject selected);
}
