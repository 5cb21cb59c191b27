using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What an item is and what it can bring.</summary>
public abstract partial class ItemInfoMenuPanel : MenuPanel
{
    /// <summary>Whoever opens the panel sets it.</summary>
    [PerSession] public static partial QVMainItem? selectedItem { get; set; }
}
