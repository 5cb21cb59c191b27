using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The map of the stars, and all calls about it.</summary>
public partial class GalaxyManager : SingletonManager<GalaxyManager>
{
    public QVGalaxyMap galaxyMap { get; } = new();

    /// <summary>Raised when the map shows other things, for example after a choice in the list of missions.</summary>
    [NotCopied] public Signal galaxyMapVisibilityUpdateDelegate { get; } = new();

    /// <summary>Forgets everything, since another player may log in next.</summary>
    public override void ClearData()
    {
        galaxyMap.ClearAllGalaxyMarkers();
        galaxyMap.ClearAllStarSystemDetails();
        userMarkers.Clear();
    }
}
