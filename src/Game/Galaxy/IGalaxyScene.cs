using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>What managers and panels ask of the map of the stars, which lies in the home scene.</summary>
public interface IGalaxyScene
{
    /// <summary>None before the map was opened for the first time.</summary>
    static IGalaxyScene? Current => World.Current.Find<IGalaxyScene>();

    /// <summary>Shows markers as they are now: new ones appear, ended ones go.</summary>
    void CreateAndUpdateMarkers(IReadOnlyCollection<QVSystemMarker> markers);

    /// <summary>The missions of the chosen star, and what else is there.</summary>
    void RefreshMissionPanel();

    /// <summary>Who owns the chosen star, and what stands there. Nothing opens or closes for it.</summary>
    void RefreshStar();

    /// <summary>The ship's own view sleeps meanwhile, but keeps its ship.</summary>
    IHomeScene Home { get; }

    void UpdateInfoPanel();
}
