using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Shows one other ship: another player's to look at, or the opponent of the battle that is about to begin. The inspect
/// scene and the map have one each; what surrounds the ship is theirs.
/// </summary>
public sealed partial class OpponentView : Component
{
    private const float Growing = 2;
    private const double ButtonDelay = 1;

    public MatchmakingController matches = null!;
    public HomeCamera view = null!;
    public SceneObject shipLayer = null!;

    /// <summary>The picture of a danger that floats behind the ship.</summary>
    public Image hazardEffect = null!;

    /// <summary>The panel over the ship; it belongs to the scene's display.</summary>
    public InspectUI inspectUI { get; private set; } = null!;

    private bool forceExterior;

    private IInspectScene scene = null!;

    /// <summary>Whether the opponent is shown on the map, where it takes more time to leave.</summary>
    private bool IsOnMap => scene is MapMatches;

    private static BattleManager Battles => BattleManager.Instance;
    private static QVBattle? Battle => Battles.currentBattle;

    /// <summary>Lets the search report to this view from now on.</summary>
    public void RegisterMatchmakingDelegates(IInspectScene host, InspectUI panel)
    {
        scene = host;
        inspectUI = panel;
        inspectUI.Opponent = this;
        matches.showMatchmakingUIDel = inspectUI.ShowMatchmakingUI;
        matches.goToSceneDel = scene.GoToScene;
        matches.checkInspectReadyDel = matches.StartDownloadInspectAssets;
        matches.startShipCreationDel =
            ship => ShipManager.Instance.CreateLightShip(ship, shipLayer, buttonDel: null, matches.ShipCreated);
        matches.createRoomsDel = ship => RoomManager.Instance.CreateRendererRooms(isBattle: false, ship,
            matches.RoomsCreated, static (_, _, _) => { }, roomInventory: null, createSmoke: false,
            isMainSceneEntity: false);
        matches.createCrewsDel = ship => ship.InitializeCrew(del: null, inventory: null, matches.CrewInitialized);
        matches.shipInitCompleteDel = ShipInitializationComplete;
        matches.battleCanceledDel = scene.BattleCanceled;
        matches.exitInspectDel = scene.ExitInspect;
    }

    public void ShipInitializationComplete()
    {
        if (matches.targetShipEntity.OrNull() is not { } ship) return;
        ship.Object.LocalPosition = default;
        forceExterior = false;
        if (MatchmakingController.IsAttacking) ship.FlipShip();
        matches.shipScanned = MatchmakingController.isScanning || SeesRoomsUnscanned;
        if (matches.shipScanned && ship.QVShip.ShipDesign?.ShipType == ShipType.Alliance)
            ship.roomEntities.ForEach(static room => room.CheckPrint());
        if (MatchmakingController.isScanning) matches.RemoveOldShip();
        view.LookAt(ship);
        ship.ShowShip(showExterior: !matches.shipScanned, animateScale: !MatchmakingController.isScanning, Growing);
        if (!MatchmakingController.isScanning) UpdateUI();
        MatchmakingController.isScanning = false;
    }

    public void UpdateUI()
    {
        if (MatchmakingController.isScanning || matches is not { TargetQVShip: { } ship, TargetQvUser: { } user })
            return;
        inspectUI.UpdateInspectUI(ship, user);
        if (MatchmakingController.engagementGroupUserTarget != null)
            inspectUI.InitializeEngagementBattleInspect(ship, user);
        else if (Battle is { } battle && MatchmakingController.inspectedUserId == 0)
            inspectUI.MatchFound(battle, ship, user);
        else
        {
            inspectUI.EnableInspectButtons();
            return;
        }
        // A lesson begins with the buttons. In its darkness nobody would see the ship grow.
        var wait = TutorialManager.tutorialing && TutorialManager.CurrentStep < TutorialStep.MidBreak
            ? Growing
            : ButtonDelay;
        // On the map the player may have begun the next search by then.
        Motion.After(this, wait, () =>
        {
            if (!MatchmakingController.searchingForEnemyPlayer) inspectUI.EnableMatchmakingButtons();
        });
    }

    /// <summary>Makes the last opponent's ship disappear before the next search.</summary>
    public void FadeOutAllShipEntities()
    {
        matches.RemoveOldShip();
        if (matches.targetShipEntity.OrNull() is { } ship)
            ship.Object.ScaleTo(default, IsOnMap ? 1 : 0.5f).With(Ease.Linear);
    }

    public void ToggleShipView()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        forceExterior = !forceExterior;
        if (matches.targetShipEntity.OrNull() is { } ship) ship.shipExterior.Active = forceExterior;
    }

    /// <summary>
    /// From ensign on, members of a fleet see each other's rooms, but not in a battle of the legendary league.
    /// </summary>
    private bool SeesRoomsUnscanned =>
        Battle?.LeagueType != LeagueType.Legendary && UserManager.Instance.user is { AllianceId: not 0 } self
            && self.AllianceMembership >= AllianceMembership.Ensign
            && matches.TargetQvUser?.AllianceId == self.AllianceId;
}
