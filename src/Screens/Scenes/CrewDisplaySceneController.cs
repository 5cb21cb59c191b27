using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Shows who was recruited.</summary>
public sealed partial class CrewDisplaySceneController : TempSingleton<CrewDisplaySceneController>
{
    /// <summary>Whoever opens the scene sets it.</summary>
    [PerSession] public static partial DrawDesign? currentDrawDesign { get; set; }
}
