using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// The map of the stars as other code reaches it. It is in the home scene and is made when it is first opened. Its
/// parts do the work.
/// </summary>
public sealed partial class GalaxySceneController
    : TempSingleton<GalaxySceneController>, SceneControllerInterface, IGalaxyScene, IAlarmScene
{
    public MapCamera view = null!;
    public StarMap map = null!;
    public MapViews views = null!;

    /// <summary>Darkens the map behind an opponent.</summary>
    public Image inspectUIBlockScreen = null!;

    /// <summary>The place where opponents are shown; asleep except during a search.</summary>
    public SceneObject opponentStage = null!;
    public OpponentView opponent = null!;

    /// <summary>A war to open with the map: the player has looked at one of its ships, or fought it.</summary>
    [PerSession] public static partial Engagement? returnEngagement { get; set; }

    private static MainSceneController Ship => MainSceneController.Instance!;

    public bool IsCurrent => HomeScene.currentMainSceneState == MainSceneState.GalaxyMap;
    public IHomeScene Home => Ship;
    public Camera gameCamera => view.focusCamera;
    public GalaxyShipEntity? playerShipEntity => map.playerShipEntity;

    public SceneObject? GetMenuPanel() => Ship.GetMenuPanel();
    public SceneObject? GetUICanvas() => Ship.GetUICanvas();
    public TipPlace? TipPlace => opponentStage.Active ? new(Edge: new(0.5f, 0), Away: new(0, 34), Width: 312) : null;
    public Camera? GetCamera(CameraType cameraType) => cameraType == CameraType.UI ? view.uiCamera : view.focusCamera;
    public void LoadNextScene(string scene, string message = "", PreparedScene? operation = null) =>
        Ship.LoadNextScene(scene, message, operation);
    public void GoToScene(string scene) => LoadNextScene(scene);

    public void CreateAndUpdateMarkers(IReadOnlyCollection<QVSystemMarker> markers) =>
        map.CreateAndUpdateMarkers(markers);
    public void RefreshMissionPanel() => GalaxySceneView.Instance.OrNull()?.RefreshMissionPanel();

    /// <summary>Shows who owns the stars now.</summary>
    public void RefreshStar()
    {
        foreach (var node in map.systemNodeEntitiesDictionary.Values) node.UpdateOwnership();
        GalaxySceneView.Instance.OrNull()?.info.RefreshStar();
        SystemDetailPanel.RefreshUI();
    }

    public void UpdateInfoPanel() => GalaxySceneView.Instance.OrNull()?.UpdateInfoPanel();

    public void TransitionedFromMainScene() => views.TransitionedFromMainScene();
    public void PanToShip(Action? endAction = null) => views.PanToShip(endAction);
    public void RushTravel() => views.RushTravel();
    public void TriggerAlarm() => views.TriggerAlarm();
}
