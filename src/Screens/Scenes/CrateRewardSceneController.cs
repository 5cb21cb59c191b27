using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Opens one crate after the other.</summary>
public sealed partial class CrateRewardSceneController : TempSingleton<CrateRewardSceneController>
{
    /// <summary>Whoever opens the scene sets it.</summary>
    [PerSession] public static partial QVItem? selectedItemCrate { get; set; }
}
