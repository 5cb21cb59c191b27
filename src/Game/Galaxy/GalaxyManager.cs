using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The map of the stars, and all calls about it.</summary>
public partial class GalaxyManager
{
    /// <summary>Adds and changes markers of the map.</summary>
    public static void UpdateSystemMarkers(string xml) => Later.Answer();

    /// <summary>Takes which markers the player has used.</summary>
    public static void ParseUserMarkers(string xml) => Later.Answer();
}
