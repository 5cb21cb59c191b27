using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Shows one other ship in space.</summary>
public sealed class InspectSceneController
    : TempSingleton<InspectSceneController>, SceneControllerInterface, IInspectScene
{
    private const float SearchHaste = 25;
    private const double SkyTime = 0.3;

    private bool changingScenes;

    public MatchmakingController matchmakingController = null!;
    public OpponentView opponent = null!;
    public InspectSceneUIManager uiManager = null!;
    public HomeCamera view = null!;
    public SpaceView space = null!;
    public PointerEvents behindAll = null!;
    public SceneObject shipLayer = null!;
    public SceneObject canvas = null!;

    [NotCopied] public List<CompletionHandler> completionHandlers { get; } = [];

    private static QVBattle? Battle => BattleManager.Instance.currentBattle;

    public SceneObject? GetMenuPanel() => uiManager.menuRoot;
    public SceneObject? GetUICanvas() => canvas;
    public TipPlace? TipPlace => uiManager.inspectUI.starbase.Object.Active ? null : new(default, new(6, 40), 176);
    public Camera? GetCamera(CameraType cameraType) => cameraType == CameraType.UI ? view.uiCamera : view.focusCamera;

    /// <summary>Leaves for another scene. Only the first call counts.</summary>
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

    public void TriggerBattleTransition(Action? endAction) => opponent.TriggerBattleTransition(endAction);
    public void FadeOutAllShipEntities() => opponent.FadeOutAllShipEntities();
    public void BattleCanceled() => uiManager.BattleCanceled();

    public void ExitInspect()
    {
        // The search for the opponent has marked the lost battle as avenged. A player who leaves without a fight can
        // still take revenge.
        if (BattleManager.RevengeQvBattle is { } lost) lost.BattleType = BattleType.PVP;
        HomeScene.noWarpAnimation = true;
        GoToScene(nameof(GameSceneName.MainScene));
    }

    protected override void OnStart()
    {
        opponent.RegisterMatchmakingDelegates(this, uiManager.inspectUI);
        // The view moves only with a drag, and a drag counts only where an object takes it.
        behindAll.On(PointerKind.Drag).Add(this, static _ => { });
        var matches = matchmakingController;
        // The place of a replay is known once its record has arrived. Until then there is no sky.
        if (BattleManager.replayId == 0)
            space.Show(Battle?.Background ?? SceneViewManager.Instance.Choose(BackgroundType.Main));
        else space.sky.Alpha = 0;
        matches.createMatchBGDel = () => space.Show(Battle?.Background);
        matches.initInspectDel = () =>
        {
            if (!MatchmakingController.isScanning) uiManager.InitializeUI();
        };
        matches.shipInitCompleteDel = () =>
        {
            if (Battle?.Background is { } place && !MatchmakingController.isScanning) space.Show(place);
            space.sky.FadeTo(1, SkyTime);
            opponent.ShipInitializationComplete();
        };
        uiManager.InitializeUI();
        SettingsManager.Instance.PrepareScene(() =>
        {
            if (this.IsAlive()) matches.InitializeMatchmaking(false);
        });
    }

    /// <summary>The stars rush by while an opponent is searched.</summary>
    protected override void OnFrame() => space.Haste = MatchmakingController.searchingForEnemyPlayer ? SearchHaste : 1;

    protected override void OnDestroyed() => MatchmakingController.ClearStaticMatchmakingData();
}
