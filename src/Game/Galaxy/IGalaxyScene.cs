using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The map of the stars in the home scene, as managers and panels use it.</summary>
public interface IGalaxyScene
{
    /// <summary>The map while it is open; null otherwise.</summary>
    static IGalaxyScene? Current => World.Current.Find<IGalaxyScene>();

    /// <summary>Shows the present markers: new ones appear, and ended ones go.</summary>
    void CreateAndUpdateMarkers(IReadOnlyCollection<QVSystemMarker> markers);

    /// <summary>Updates the missions of the chosen star, and everything else there.</summary>
    void RefreshMissionPanel();

    /// <summary>Updates the owner of the chosen star, and its buildings. No panel opens or closes.</summary>
    void RefreshStar();

    /// <summary>The home scene's own view. It sleeps while the map is open, but keeps its ship.</summary>
    IHomeScene Home { get; }

    void UpdateInfoPanel();
}
