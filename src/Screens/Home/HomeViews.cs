using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Starts the home scene, changes between ship and map, and leaves.</summary>
public sealed partial class HomeViews : HomePart
{
    private const string MapMusic = "5022";
    private const float WarpDistance = 700, WarpTime = 0.5f, ZoomInTime = 0.3f;

    public SpaceView space = null!;
    public SceneObject shipPlace = null!;

    /// <summary>
    /// Behind everything else, so that empty space reacts to the pointer: a tap there ends the selection, and a drag
    /// moves the view.
    /// </summary>
    public PointerEvents behindAll = null!;

    /// <summary>Covers the rooms while they can't be seen, or are only looked at behind the paint.</summary>
    public PointerEvents closedHull = null!;

    /// <summary>Null until it is built.</summary>
    [NotCopied] public ShipMainEntity? playerShipEntity { get; private set; }

    /// <summary>Everything is built.</summary>
    public bool gameReady { get; private set; }

    public void StartMainScene()
    {
        // First of all: what follows reads preferences that belong to the player, not to the device.
        LoginNotices.Meet(UserManager.OriginalQvUser ?? UserManager.Instance.user);
        TaskManager.CanCreateTaskNotifications = BPHeadquartersButton.LeadsAnywhere;
        AlertController.notificationsCanStack = false;
        MessageManager.BlockInboxAlertMessages = false;
        MenuPanelController.AllowMenuPanelOpening = true;
        BattleManager.Instance.ClearBattleData();
        PlayMusic();
        space.Show(SceneViewManager.Instance.Choose(BackgroundType.Main));
        ShipManager.Instance.CreateMainShip(ShipManager.Instance.PlayerShip, shipPlace, buttonDel: null, Furnish);
        Hud.InitializeUI();
        Hud.CheckUIReady();
        gameReady = true;
        TutorialManager.LaunchTutorial();
        Hud.InitComplete();
        Home.ValidateIAP();
        ShipManager.Instance.GetCurrentResources(Hud.UpdateResourcePanel);
        Heartbeat.Instance.InitializeHeartbeat(delay: true);
        PusherManager.Instance.SetupPusher();
        SettingsManager.ShowPendingServerMessage();
        RoomRefill.RemindOfRepair();
    }

    /// <summary>The server wants the player to answer a question first, so nothing else can be done.</summary>
    public void TriggerAlarm()
    {
        ToggleRaycasters(active: false);
        // The view stands still, as during a drag.
        HomeScene.mouseDragging = true;
        QuizSceneController.SummonPlayer(this);
    }

    public void GoToScene(string scene, string message) => LoadNextScene(scene, message, operation: null);

    public void LoadNextScene(string scene, string message, PreparedScene? operation)
    {
        // A change that is already running continues, and the display would stay hidden.
        if (!SharedManager.IsChangingScene) Hud.uiLayer.GetOrAdd<OpacityGroup>().FadeTo(0, seconds: 0.5);
        // The change of scenes begins first: menus that close during it stay until the window is dark, and the scene
        // doesn't light up once more.
        SharedManager.GoToSceneAsync(scene, message, operation: operation);
        Hud.DeactivateAllMenus();
        HomeScene.mouseDragging = false;
        HomeScene.mouseAttached = false;
    }

    /// <summary>The map is made when it is first opened.</summary>
    public void TransitionedToGalaxyScene()
    {
        HomeScene.currentMainSceneState = MainSceneState.GalaxyMap;
        // A selection hides the chat's line, which the map needs, too.
        Hud.Deselect(Hud.selectedObject);
        Home.view.Object.Active = false;
        Home.mainSceneContainer.Active = false;
        if (Home.galaxyMapContainer.Children.Count == 0)
            Templates.Current.Get("GalaxyMap").Make(Home.galaxyMapContainer);
        Home.galaxyMapContainer.Active = true;
        Hud.frame.ShowForMap(isMap: true);
        Hud.frame.SetUIState(isUsable: true);
        if (UserManager.stationLogin) TutorialTips.ShowTip(TutorialTip.FleetWar);
    }

    public void TransitionedFromGalaxyScene()
    {
        HomeScene.currentMainSceneState = MainSceneState.Default;
        Home.galaxyMapContainer.Active = false;
        Home.view.Object.Active = true;
        Home.mainSceneContainer.Active = true;
        BattleManager.Instance.ClearBattleData();
        Hud.frame.ShowForMap(isMap: false);
        PlayMusic();
        Hud.menus.EnableGalaxyButton();
        Hud.UpdateAllResourcePanels(refreshInventory: true);
        Hud.CheckUILayerEnable();
        ToggleRaycasters(active: true);
        // The lessons about the map highlight things that only the map has. A player who comes home in the middle of
        // them starts them again.
        if (TutorialManager.currentStep is >= TutorialStep.TapMissionButton and <= TutorialStep.TapBootCamp)
            TutorialManager.DropTutorialStep(TutorialStep.FirstBattleStart);
        // The lesson that leads to the second battle also starts again, if no opponent was looked for.
        if (TutorialManager.currentStep == TutorialStep.TapSecondMission)
            TutorialManager.DropTutorialStep(TutorialStep.MidBreak);
    }

    /// <summary>Whether the display reacts to the pointer.</summary>
    public void ToggleRaycasters(bool active) => Home.uiCanvas.CatchesPointer = active;

    /// <summary>
    /// Plays the music of what is shown, for example after something with music of its own has closed.
    /// </summary>
    public static void PlayMusic()
    {
        var atHome = Clock.Current.DeviceUtc.Month == 12 ? "MainSceneChristmas" : "MainScene";
        SoundManager.Instance.PlayMusic(
            HomeScene.currentMainSceneState == MainSceneState.GalaxyMap ? MapMusic : atHome);
    }

    /// <summary>The last scene may have ended on the map.</summary>
    protected override void OnCreated()
    {
        HomeScene.currentMainSceneState = MainSceneState.Default;
        // Missions on the map end without a change of scenes, so rooms and crew would keep their old records.
        ShipManager.Instance.Renewed.Add(this, () => playerShipEntity.OrNull()?.TakeRecords());
    }

    protected override void OnStart()
    {
        // The container takes each drag that rooms and crew don't take. Otherwise such a drag would end as
        // a click on them.
        var all = Home.mainSceneContainer.GetOrAdd<PointerEvents>();
        all.On(PointerKind.Drag).Add(this, static _ => { });
        closedHull.On(PointerKind.Click).Add(this, _ =>
        {
            if (!ShipColorPickerPanel.isAlive) Home.EnvelopCanvasOverShip(scaleMod: 1, ZoomInTime);
        });
        behindAll.On(PointerKind.Click).Add(this, _ => Hud.Deselect(Hud.selectedObject));
        if (HomeScene.refreshOnReturn) Refresh();
        else StartMainScene();
    }

    protected override void OnFrame()
    {
        Hud.UpdateEx();
        if (!playerShipEntity.IsAlive()) return;
        if (!ShipColorPickerPanel.isAlive)
        {
            // The hull stays open while something is carried, so that the player sees where it fits.
            var isCarrying = HomeScene.mouseDragging || HomeScene.mouseAttached;
            playerShipEntity.CloseHull(Home.currentScale >= Home.zoomExteriorDisplayThresholdMax && !isCarrying);
        }
        closedHull.Object.Active = playerShipEntity.IsClosed || ShipColorPickerPanel.isAlive;
    }

    /// <summary>
    /// Fetches the player's data before the scene starts: a battle has changed it, or a failed scan may have been paid
    /// for.
    /// </summary>
    private void Refresh()
    {
        HomeScene.refreshOnReturn = false;
        DataUnionManager.Instance.DownloadCombinedData((message, success, _) =>
        {
            if (success) StartMainScene();
            else AlertController.ShowReloadAlert(message);
        });
    }

    /// <summary>The ship comes out of its jump. Only the drawing moves.</summary>
    private void WarpIn(ShipEntity ship)
    {
        if (!HomeScene.noWarpAnimation)
        {
            SoundManager.Instance.PlaySound("warp_travel.ogg");
            var drawn = ship.Object.DrawOffset;
            drawn.Place = new Vector2(-WarpDistance, 0);
            Tweens.Current.Animate(this, "warp", () => drawn.Place.X, x => drawn.Place = new Vector2(MathF.Round(x), 0),
                0f, WarpTime).With(Ease.QuadOut);
        }
        HomeScene.noWarpAnimation = false;
    }

    private void Furnish(ShipEntity view)
    {
        playerShipEntity = view as ShipMainEntity;
        view.CreateGridsNew(del: null, flip: false, createGridObjects: true);
        view.Object.LocalPosition = default;
        RoomManager.Instance.CreateRendererRooms(isBattle: false, view, CompleteShip, Home.RoomInputEvent,
            roomInventory: null, createSmoke: false, isMainSceneEntity: true);
    }

    private void CompleteShip(ShipEntity built)
    {
        built.InitializeShip();
        built.InitializeCrew(Home.CrewInputEvent, inventory: null, endDel: null);
        Home.CheckCharacterCollections();
        built.CreateOrRefreshThrusters();
        built.ShowShip(showExterior: false, animateScale: false, scaleTime: 0);
        playerShipEntity!.rushUpgradeAction = Home.ships.RushShipUpgradeClicked;
        playerShipEntity.boostPaysForUpgrade = static () => BoostGaugeUI.CanUseBoostGauge;
        playerShipEntity.upgradeCompleteAction = Home.ships.ShipUpgradeComplete;
        playerShipEntity.StartShipUpgradeTimer();
        closedHull.Get<BoxCollider>()!.Size = new Vector3(built.Object.Size, 1);
        Home.view.LookAt(built);
        WarpIn(built);
        NewShipNotification.ShowIfNew(built.QVShip);
    }
}
