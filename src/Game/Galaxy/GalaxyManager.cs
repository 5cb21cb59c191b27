using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The map of the stars, and all calls about it.</summary>
public partial class GalaxyManager : SingletonManager<GalaxyManager>
{
    public QVGalaxyMap galaxyMap { get; } = new();

    /// <summary>What the map shows has changed: who chose another kind in the list of missions, for one.</summary>
    [NotCopied] public Signal galaxyMapVisibilityUpdateDelegate { get; } = new();

    /// <summary>Another player may log in next.</summary>
    public override void ClearData()
    {
        galaxyMap.ClearAllGalaxyMarkers();
        galaxyMap.ClearAllStarSystemDetails();
        userMarkers.Clear();
    }
}
