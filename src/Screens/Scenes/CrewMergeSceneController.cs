using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Two crew members meet, and leave an egg.</summary>
public sealed partial class CrewMergeSceneController : TempSingleton<CrewMergeSceneController>
{
    /// <summary>Whoever opens the scene sets them.</summary>
    [PerSession] public static partial QVMainCharacter? mergingCharacter1 { get; set; }
    [PerSession] public static partial QVMainCharacter? mergingCharacter2 { get; set; }
    [PerSession] public static partial QVMainCharacter? MergedQVCharacter { get; set; }
}
