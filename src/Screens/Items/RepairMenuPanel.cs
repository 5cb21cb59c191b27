using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Makes spent items whole again.</summary>
public sealed partial class RepairMenuPanel : MenuPanel
{
    /// <summary>Whoever opens the panel sets it.</summary>
    [PerSession] public static partial QVItem? SelectedExpendedQvItem { get; set; }
}
