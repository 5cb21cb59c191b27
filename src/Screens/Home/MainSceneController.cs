/*
 * Gives other code a single object through which to reach the home scene, and passes nearly every
 * call straight to the part that does the work: camera, rooms, crew, items, views or guests. Some
 * calls go to MainSceneUIManager instead, and the scene-wide flags are kept in HomeScene. Little
 * is decided here beyond which camera to return and whether to validate purchases. The parts
 * aren't assigned in this class, so they have to be set before a member that forwards to them is
 * used.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The home scene as other code reaches it. Its parts do the work.</summary>
public sealed partial class MainSceneController
    : TempSingleton<MainSceneController>, SceneControllerInterface, IHomeScene, IAlarmScene, IPurchaseScene
{
    public HomeCamera view = null!;
    public HomeSelection selection = null!;
    public RoomPlacement rooms = null!;
    public CrewHandling crew = null!;
    public ItemHandling items = null!;
    public HomeViews views = null!;
    public HomeGuests guests = null!;
    public ShipPurchase ships = null!;
    public RoomRefill refills = null!;

    /// <summary>The ship with its space, and the map: one of them is active.</summary>
    public SceneObject mainSceneContainer = null!;
    public SceneObject galaxyMapContainer = null!;
    public Canvas uiCanvas = null!;

    /// <summary>
    /// This and the flags below hold no value of their own. They read and write HomeScene, so a
    /// change made on either side shows on the other, and no instance of this controller is needed.
    /// </summary>
    public static MainSceneState currentMainSceneState
    {
        get => HomeScene.currentMainSceneState;
        set => HomeScene.currentMainSceneState = value;
    }
    public static bool returnToGalaxyView
    {
        get => HomeScene.returnToGalaxyView;
        set => HomeScene.returnToGalaxyView = value;
    }
    public static bool noWarpAnimation { get => HomeScene.noWarpAnimation; set => HomeScene.noWarpAnimation = value; }
    public static bool refreshOnReturn { get => HomeScene.refreshOnReturn; set => HomeScene.refreshOnReturn = value; }
    public static bool selectionMenuOpened
    {
        get => HomeScene.selectionMenuOpened;
        set => HomeScene.selectionMenuOpened = value;
    }
    public static bool mouseDragging { get => HomeScene.mouseDragging; set => HomeScene.mouseDragging = value; }

    public ShipMainEntity? playerShipEntity => views.playerShipEntity;
    public bool gameReady => views.gameReady;
    public void StartMainScene() => views.StartMainScene();
    public void TriggerAlarm() => views.TriggerAlarm();
    /// <summary>
    /// Like the other members that go through MainSceneUIManager.Instance, this throws if that
    /// instance doesn't exist yet.
    /// </summary>
    public SceneObject? GetMenuPanel() => MainSceneUIManager.Instance!.menuRoot;
    public SceneObject? GetUICanvas() => uiCanvas.Object;
    public void GoToScene(string scene, string message = "") => views.GoToScene(scene, message);
    public void LoadNextScene(string scene, string message = "", PreparedScene? operation = null) =>
        views.LoadNextScene(scene, message, operation);
    public void TransitionedToGalaxyScene() => views.TransitionedToGalaxyScene();
    public void TransitionedFromGalaxyScene() => views.TransitionedFromGalaxyScene();
    public void ToggleRaycasters(bool active) => views.ToggleRaycasters(active);
    public bool IsCurrent => HomeScene.currentMainSceneState == MainSceneState.Default;
    /// <summary>
    /// Reads the same flag that returnToGalaxyView exposes, so setting that changes this answer as
    /// well.
    /// </summary>
    public bool UncoversItself => HomeScene.returnToGalaxyView;

    public Camera focusCamera => view.focusCamera;
    public Camera uiCamera => view.uiCamera;
    public SceneObject mouseTracker => view.mouseTracker;
    /// <summary>
    /// Setting it here changes the camera part itself; no second value is kept.
    /// </summary>
    [NotCopied] public bool ignorePanning { get => view.ignorePanning; set => view.ignorePanning = value; }
    public float currentScale => view.currentScale;
    public float zoomMax => view.zoomMax;
    public float zoomExteriorDisplayThresholdMax => view.zoomExteriorDisplayThresholdMax;
    /// <summary>
    /// Only UI selects the interface camera. Every other camera type, including any added later,
    /// gets the focus camera.
    /// </summary>
    public Camera? GetCamera(CameraType cameraType) => cameraType == CameraType.UI ? uiCamera : focusCamera;
    public void PanCameraToTarget(SceneObject obj) => view.PanCameraToTarget(obj);
    public void EnvelopCanvasOverShip(float scaleMod, float time) => view.EnvelopCanvasOverShip(scaleMod, time);
    public void SetFocusTarget(SceneObject target, bool animate, float animTime, float delay, Ease easeType,
        bool refocusOnShip, bool final) =>
        view.SetFocusTarget(target, animate, animTime, delay, easeType, refocusOnShip, final);

    public SceneObject? starbase => guests.starbase;
    public void UpdateDropshipSale() => guests.UpdateDropshipSale();

    /// <summary>If purchases need no store, its receipts mean nothing.</summary>
    public void ValidateIAP()
    {
        if (!BankButtonGeneric.IsFree) IAPManager.Instance.ValidateMembership();
    }

    /// <summary>
    /// Makes a new cell even if the item already has one, and the new cell takes over its entry in
    /// the inventory's dictionary. CreateEquipmentInventory skips items that have an entry, so it
    /// can be called repeatedly.
    /// </summary>
    public void CreateEquipment(QVMainItem item) => items.CreateEquipment(item);
    public void CreateEquipmentInventory() => items.CreateEquipmentInventory();
    public void CheckCharacterCollections() => crew.CheckCharacterCollections();

    public Dictionary<string, RoomUIEntity> dictRoomInventory => MainSceneUIManager.Instance!.dictRoomInventory;
    public void GoodsCollected(Image goods, ItemType type) =>
        MainSceneUIManager.Instance!.resourcePanel.Receive(goods, type);
    /// <summary>
    /// Fixes the choices of the fuller method in MainSceneUIManager: animated, sent to the server,
    /// and with nothing to run at the end. Call that method directly to choose otherwise.
    /// </summary>
    public void CollectAllResources() =>
        MainSceneUIManager.Instance!.CollectAllResources(endAction: null, animate: true, serverCall: true);
    public bool IsPlacingRoom => rooms.IsPlacing;
    public void RoomInputEvent(SceneObject button, PointerKind type, PointerEvent data) =>
        rooms.RoomInputEvent(button, type, data);
    public void CrewInputEvent(SceneObject button, PointerKind type, PointerEvent data) =>
        crew.CrewInputEvent(button, type, data);
    /// <summary>
    /// ItemHandling ignores modules that aren't selectable or have no room. A click selects the
    /// module, and a drag lifts it only if it was already selected; other events go on to the
    /// room's handler.
    /// </summary>
    public void ModuleInputEvent(SceneObject button, PointerKind type, PointerEvent data) =>
        items.ModuleInputEvent(button, type, data);
}
