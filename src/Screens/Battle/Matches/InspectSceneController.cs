/*
 * Runs the scene in which another ship is looked for, inspected or shown in a replay. OnStart
 * connects the matchmaking callbacks to the sky, the display and the OpponentView, and only then
 * lets SettingsManager prepare the scene and matchmaking begin. From there matchmakingController
 * drives the scene through those callbacks. Leaving goes through GoToScene, which drops pending
 * downloads, and LoadNextScene, which drops pending completion handlers. When the scene is
 * destroyed, the static matchmaking data is cleared.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Shows one other ship in space.</summary>
public sealed class InspectSceneController
    : TempSingleton<InspectSceneController>, SceneControllerInterface, IInspectScene
{
    /// <summary>
    /// MinPause is just above GlideTime, so a glide of 2 seconds ends before the next one starts.
    /// </summary>
    private const double SkyTime = 0.3, GlideTime = 2, FirstGlideDelay = 0.5, MinPause = 2.01, MaxPause = 5;

    /// <summary>
    /// Set by the first GoToScene and not reset in this class, so it holds until the scene is gone.
    /// </summary>
    private bool changingScenes;
    private GameTask? drift;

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
    /// <summary>
    /// Null while the starbase is showing, so there is no place for a tip then.
    /// </summary>
    public TipPlace? TipPlace =>
        uiManager.inspectUI.starbase.Object.Active ? null : new(default, new(6, 40), Width: 176);
    public Camera? GetCamera(CameraType cameraType) => cameraType == CameraType.UI ? view.uiCamera : view.focusCamera;

    /// <summary>Leaves for another scene. Only the first call counts.</summary>
    public void GoToScene(string scene)
    {
        if (changingScenes) return;
        changingScenes = true;
        matchmakingController.InvalidateDownloadHandlers();
        LoadNextScene(scene, "Returning to ship...".Translate());
    }

    /// <summary>
    /// Doesn't look at changingScenes itself; GoToScene does that for its callers. Handlers are
    /// invalidated before the list is cleared, because clearing alone would forget them without
    /// stopping them.
    /// </summary>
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
        // The callbacks are set before InitializeMatchmaking runs below, so none is missing when
        // matchmaking calls it.
        var matches = matchmakingController;
        // The place of a replay is known once its record has arrived. Until then there is no sky.
        if (BattleManager.replayId == 0) space.Show(Battle?.Background ?? SceneViewManager.OpenSpace);
        else space.sky.Alpha = 0;
        matches.createMatchBGDel = () => space.Show(Battle?.Background);
        matches.animateMatchmakingBackgroundDel = () =>
        {
            // Ends an earlier drift first, or two would move the sky at the same time.
            drift?.Stop();
            drift = Run(Drift());
        };
        matches.initInspectDel = () =>
        {
            if (!MatchmakingController.isScanning) uiManager.InitializeUI();
        };
        matches.shipInitCompleteDel = () =>
        {
            // While scanning, the present sky stays; otherwise the battle's own background
            // replaces it. The fade then also reveals the sky that a replay had kept transparent.
            if (Battle?.Background is { } place && !MatchmakingController.isScanning) space.Show(place);
            space.sky.FadeTo(1, SkyTime);
            opponent.ShipInitializationComplete();
        };
        uiManager.InitializeUI();
        SettingsManager.Instance.PrepareScene(() =>
        {
            // Preparation may finish after the player has left, and matchmaking must not start for
            // a destroyed scene.
            if (this.IsAlive()) matches.InitializeMatchmaking(galaxyState: false);
        });
    }

    /// <summary>
    /// Static data outlives the scene and would otherwise reach the next one.
    /// </summary>
    protected override void OnDestroyed() => MatchmakingController.ClearStaticMatchmakingData();

    /// <summary>Drifts about while an opponent is being looked for.</summary>
    private IEnumerator<Wait> Drift()
    {
        // The first pause is 0.5 seconds, later ones are random between 2.01 and 5.
        for (var pause = FirstGlideDelay; ; pause = double.Lerp(MinPause, MaxPause, Random.Shared.NextDouble()))
        {
            yield return Wait.Seconds(pause);
            // Checked after the pause, so a search that ended meanwhile causes no further glide.
            if (!MatchmakingController.searchingForEnemyPlayer) yield break;
            // Each part lies between -0.5 and 0.5, so the target is at most half the sky's size
            // from the middle: up to 500 for a width of 1000.
            var reach = new Vector2(Random.Shared.NextSingle() - 0.5f, Random.Shared.NextSingle() - 0.5f);
            space.GlideTo(reach * space.Object.Size, GlideTime);
        }
    }
}
