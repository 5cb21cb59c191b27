using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The shipyard.</summary>
public sealed partial class ShipShopMenuPanel : MenuPanel
{
    /// <summary>The plans with which the player came; the yard opens at their ship.</summary>
    [PerSession] public static partial ItemDesign? linkedShipBlueprint { get; set; }
}
