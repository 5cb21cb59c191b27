using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Shows one other ship in space: somebody's to look at, or the opponent of the battle that is about to begin.</summary>
public sealed class InspectSceneController : TempSingleton<InspectSceneController>, SceneControllerInterface
{
    private const float Shrinking = 0.5f, Growing = 0.5f, SearchHaste = 25;

    private bool changingScenes;

    public MatchmakingController matchmakingController = null!;
    public InspectSceneUIManager uiManager = null!;
    public HomeCamera view = null!;
    public SpaceView space = null!;
    public SceneObject shipLayer = null!;
    public SceneObject canvas = null!;

    /// <summary>What waits for a moment; dropped when the scene ends.</summary>
    [NotCopied] public List<CompletionHandler> completionHandlers { get; } = [];

    private static QVBattle? Battle => BattleManager.Instance.currentBattle;

    public SceneObject? GetMenuPanel() => uiManager.menuRoot;
    public SceneObject? GetUICanvas() => canvas;
    public Camera? GetCamera(CameraType cameraType) => cameraType == CameraType.UI ? view.uiCamera : view.focusCamera;

    /// <summary>Only the first change counts.</summary>
    public void GoToScene(string scene)
    {
        if (changingScenes) return;
        changingScenes = true;
        matchmakingController.InvalidateDownloadHandlers();
        LoadNextScene(scene, "Returning to ship...".Translate());
    }

    public void LoadNextScene(string scene, string message = "", PreparedScene? operation = null)
    {
        AlertController.CloseAllAlertPanels();
        completionHandlers.ForEach(static handler => handler.Invalidate());
        completionHandlers.Clear();
        SharedManager.GoToSceneAsync(scene, message, operation: operation);
    }

    /// <summary>Who fights whom; then the battle, unless something else comes first.</summary>
    public void TriggerBattleTransition(Action? endAction) =>
        AlertController.ToggleVSTransitionScreen(true, Battle, endAction ?? (() => LoadNextScene(nameof(GameSceneName.BattleScene))));

    /// <summary>Before the next search.</summary>
    public void FadeOutAllShipEntities()
    {
        matchmakingController.RemoveOldShip();
        if (matchmakingController.targetShipEntity.OrNone() is { } ship) ship.Object.ScaleTo(default, Shrinking).With(Ease.Linear);
    }

    protected override void OnStart()
    {
        var matches = matchmakingController;
        matches.createMatchBGDel = () => space.Show(Battle?.Background ?? SceneViewManager.Instance.Choose(BackgroundType.Main));
        matches.initInspectDel = () =>
        {
            if (MatchmakingController.isScanning) return;
            space.Show(SceneViewManager.Instance.Choose(BackgroundType.Main));
            uiManager.InitializeUI();
        };
        matches.showMatchmakingUIDel = uiManager.inspectUI.ShowMatchmakingUI;
        matches.goToSceneDel = GoToScene;
        matches.checkInspectReadyDel = matches.StartDownloadInspectAssets;
        matches.startShipCreationDel = ship => ShipManager.Instance.CreateLightShip(ship, shipLayer, null, matches.ShipCreated);
        matches.createRoomsDel = ship => RoomManager.Instance.CreateRendererRooms(false, ship, matches.RoomsCreated, static (_, _, _) => { }, null, false, false);
        matches.createCrewsDel = ship => ship.InitializeCrew(null, null, matches.CrewInitialized);
        matches.shipInitCompleteDel = ShipInitializationComplete;
        matches.battleCanceledDel = uiManager.BattleCanceled;
        matches.exitInspectDel = uiManager.ExitInspect;
        uiManager.InitializeUI();
        matches.InitializeMatchmaking(false);
    }

    /// <summary>Who searches is on the way.</summary>
    protected override void OnFrame() => space.Haste = MatchmakingController.searchingForEnemyPlayer ? SearchHaste : 1;

    protected override void OnDestroyed() => MatchmakingController.ClearStaticMatchmakingData();

    private void ShipInitializationComplete()
    {
        if (matchmakingController.targetShipEntity.OrNone() is not { } ship) return;
        ship.Object.LocalPosition = default;
        if (Battle != null && ShipManager.Instance.PlayerShip?.ShipId == Battle.AttackingShipId) ship.FlipShip();
        if (Battle?.Background is { } place && !MatchmakingController.isScanning) space.Show(place);
        matchmakingController.shipScanned = MatchmakingController.isScanning || IsOpen;
        if (matchmakingController.shipScanned && ship.QVShip.ShipDesign?.ShipType == ShipType.Alliance) ship.roomEntities.ForEach(static room => room.CheckPrint());
        if (MatchmakingController.isScanning) matchmakingController.RemoveOldShip();
        view.LookAt(ship);
        ship.ShowShip(!matchmakingController.shipScanned, !MatchmakingController.isScanning, Growing);
        if (!MatchmakingController.isScanning) uiManager.UpdateUI();
        MatchmakingController.isScanning = false;
    }

    /// <summary>Members of a fleet see each other's rooms.</summary>
    private bool IsOpen => Battle?.LeagueType != LeagueType.Legendary && UserManager.Instance.user is { AllianceId: not 0 } self
        && self.AllianceMembership >= AllianceMembership.Ensign && matchmakingController.TargetQvUser?.AllianceId == self.AllianceId;
}
