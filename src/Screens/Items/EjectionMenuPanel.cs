using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Throws part of a stack away, or recycles it.</summary>
public partial class EjectionMenuPanel : MenuPanel
{
    /// <summary>Whoever opens the panel sets it.</summary>
    [PerSession] public static partial QVMainItem? SelectedQvItem { get; set; }

    /// <summary>Runs once, when the panel closes.</summary>
    [PerSession] public static partial Action? closeAction { get; set; }

    /// <summary>Runs once, after something was ejected.</summary>
    [PerSession] public static partial Action? ejectAction { get; set; }
}
