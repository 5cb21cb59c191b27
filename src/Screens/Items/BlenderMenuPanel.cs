using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Turns crew into DNA, and DNA into items.</summary>
public sealed partial class BlenderMenuPanel : MenuPanel
{
    /// <summary>Whoever opens the panel sets it.</summary>
    [PerSession] public static partial QVMainRoom? BlenderQVRoom { get; set; }
}
