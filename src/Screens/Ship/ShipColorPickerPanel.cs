using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Paints the hull, dresses it and puts stickers on it.</summary>
public sealed partial class ShipColorPickerPanel : MenuPanel
{
    /// <summary>While it is open the hull stays closed.</summary>
    [PerSession] public static partial bool isAlive { get; private set; }
}
