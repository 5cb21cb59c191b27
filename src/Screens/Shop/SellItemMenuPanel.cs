using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Puts an item on the market.</summary>
public sealed partial class SellItemMenuPanel : MenuPanel
{
    /// <summary>Whoever opens the panel sets it.</summary>
    [PerSession] public static partial QVMainItem? itemForSale { get; set; }
}
