using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// A part of the map of the stars with a job of its own. It reaches the others through the map's controller and its
/// view.
/// </summary>
public abstract class MapPart : Component
{
    protected static GalaxySceneController Map => GalaxySceneController.Instance!;
    protected static GalaxySceneView View => GalaxySceneView.Instance!;
    protected static MainSceneController Home => MainSceneController.Instance!;

    protected static QVMainShip? Ship => ShipManager.Instance.PlayerShip;

    /// <summary>Reloads the game after a failed call: only new data from the server shows how things stand.</summary>
    protected static void Fail(QVServerMessage error) => AlertController.ShowReloadAlert(error.Message);
}
