using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Shows the battle that <see cref="BattleManager.currentBattle"/> holds: builds it, begins it, and leads home again.
/// </summary>
public sealed partial class BattleSceneController : TempSingleton<BattleSceneController>, SceneControllerInterface
{
    private const int CatchUpSpeed = 5;
    private const float EnterTime = 2, LeaveTime = 0.4f;

    public BattleController battle = null!;
    public BattleCamera view = null!;
    public BattleSceneUIManager hud = null!;
    public TargetMarks marks = null!;
    public SpaceView space = null!;
    public PointerEvents behindAll = null!;
    public Canvas uiCanvas = null!;

    private bool isLeaving;

    [LivesWithOwner] public ShipBattleEntity attackingShipEntity => battle.field.attackingShipEntity;
    [LivesWithOwner] public ShipBattleEntity defendingShipEntity => battle.field.defendingShipEntity;
    public SceneObject frontLayerNew => battle.field.frontLayer;
    public SceneObject stationLayerNew => battle.field.stationLayer;

    public SceneObject? GetMenuPanel() => hud.menuRoot;
    public SceneObject? GetUICanvas() => uiCanvas.Object;
    public TipPlace? TipPlace => new(new(0.5f, 1), new(0, -56));
    public Camera? GetCamera(CameraType cameraType) => cameraType == CameraType.UI ? view.uiCamera : view.focusCamera;
    public void PanCameraToTarget(SceneObject obj) => view.PanCameraToTarget(obj);

    /// <summary>
    /// Leaves the battle for good. Only the first call counts, except for a restart, which waits for its turn.
    /// </summary>
    public void LoadNextScene(string scene, string message = "", PreparedScene? operation = null)
    {
        if (isLeaving)
        {
            if (scene == nameof(GameSceneName.LoadingScene))
                SharedManager.GoToSceneAsync(scene, message, operation: operation);
            return;
        }
        isLeaving = true;
        // The game restarts, and the battle is fought to its end with the orders that the server has. The last ones are
        // still missing there.
        if (scene == nameof(GameSceneName.LoadingScene)) battle.frames.SendLastCommands();
        battle.frames.StopBattleImmediate(clearBattleData: true);
        BattleManager.Instance.ClearBattleData();
        BattleManager.replayId = 0;
        BattleManager.replayViewerUserId = 0;
        hud.uiLayer.GetOrAdd<OpacityGroup>().FadeTo(0, LeaveTime);
        SharedManager.GoToSceneAsync(scene, message, operation: operation);
    }

    /// <summary>Restarts a watched battle, or begins the next one to verify: nothing of the last run is left.</summary>
    public void Rebuild()
    {
        if (BattleManager.Instance.currentBattle is not { } record) return;
        battle.frames.StopBattleImmediate(clearBattleData: false);
        battle.Object.Destroy();
        hud.end.Hide();
        view.StopLowHealthIndicator();
        battle = Templates.Current.Get("BattleController").Make<BattleController>();
        BattleManager.Instance.ClearShipReferences();
        Build(record, grows: false);
        battle.frames.StartBattle();
        hud.allowInput = true;
    }

    protected override void OnStart()
    {
        behindAll.On(PointerKind.Click).Add(this, _ => hud.selection.Clear());
        // A drag on empty space moves the view. Where no object takes it, it would end as a click and clear the
        // selection.
        behindAll.On(PointerKind.Drag).Add(this, static _ => { });
        // A battle that was cut off runs once more from its log, and is finished this time.
        if (BattleManager.unfinalizedBattle is { } unfinished)
        {
            BattleManager.Instance.SetUnsyncBattle(unfinished, isReplay: false);
            // Minerals and gas that have come since the battle began weren't won in it.
            if (unfinished.AttackingQVShip is { } ship && ShipManager.Instance.PlayerShip is { } now
                && now.ShipId == ship.ShipId)
            {
                ship.TotalMinerals = now.TotalMinerals;
                ship.TotalGas = now.TotalGas;
            }
        }
        else if (Configuration.IsBattleVerificationUser)
        {
            VerifyNextBattle();
            return;
        }
        if (BattleManager.Instance.currentBattle is { } record) Open(record);
        else LoadNextScene(nameof(GameSceneName.MainScene));
    }

    private void Open(QVBattle record)
    {
        MenuPanelController.AllowMenuPanelOpening = true;
        SoundManager.Instance.PlayMusic(record.Song);
        space.Show(record.Background);
        Build(record, grows: true);
        Run(Begin());
    }

    private void Build(QVBattle record, bool grows)
    {
        battle.Hud = hud;
        battle.Camera = view;
        battle.End = hud.end;
        battle.Replay = hud.replay;
        battle.field.Build(record);
        battle.effects.InitMemoryPoolingNew();
        hud.Begin(record);
        view.Begin(battle.field);
        foreach (var ship in (ShipBattleEntity[])[attackingShipEntity, defendingShipEntity])
        {
            // A rewound replay begins without the closed hull: the player has already seen the rooms.
            if (!grows) ship.shipExterior.Active = false;
            ship.ShowShip(showExterior: false, animateScale: grows, EnterTime);
        }
        if (battle.field.Station.IsAlive()) battle.field.Station.ShowShipNew(grows, EnterTime);
    }

    private IEnumerator<Wait> Begin()
    {
        var begun = battle;
        yield return Wait.Until(static () => BattleManager.IsResuming || AlertController.GetTransitionProgress() <= 0);
        AlertController.ToggleVSTransitionScreen(show: false);
        yield return Wait.Seconds(EnterTime);
        // A player who watches a battle may have left or restarted it during the waits above.
        if (isLeaving || battle != begun) yield break;
        battle.frames.StartBattle();
        if (BattleManager.IsResuming) battle.frames.UpdateFrameSizeModifier(CatchUpSpeed);
        hud.allowInput = true;
        hud.SetBattleButtonsState(on: true);
    }
}
