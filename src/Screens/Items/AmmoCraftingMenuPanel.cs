using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What a room builds: missiles, crafts or androids.</summary>
public sealed partial class AmmoCraftingMenuPanel : MenuPanel
{
    /// <summary>The open one; there is never a second.</summary>
    [PerSession] public static partial SceneObject? singletonObject { get; set; }

    /// <summary>The room's object. Whoever opens the panel sets it before <see cref="MenuPanel.ShowMenu"/>.</summary>
    [NotCopied] public SceneObject? selectedRoom { get; set; }
}
