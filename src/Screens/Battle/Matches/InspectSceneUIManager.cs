using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What the player does with the shown ship: scan it, look on, attack, leave.</summary>
public sealed class InspectSceneUIManager : TempSingleton<InspectSceneUIManager>, UIManagerInterface
{
    private const int ScanPrice = 2;
    private const double BeforeNextSearch = 0.6, BeforeButtons = 1;

    private bool forceExterior;

    public InspectSceneController gameManager => InspectSceneController.Instance!;
    public InspectUI inspectUI = null!;
    public SceneObject menuRoot = null!;
    public MenuBlocker greyScreen = null!;

    public static bool runAwayClicked { get => BattleManager.runAwayClicked; set => BattleManager.runAwayClicked = value; }

    private MatchmakingController Matches => gameManager.matchmakingController;
    private static BattleManager Battles => BattleManager.Instance;

    public void InitializeUI()
    {
        if (!MatchmakingController.isScanning) inspectUI.Object.Active = true;
    }

    public void UpdateUI()
    {
        if (MatchmakingController.isScanning || Matches is not { TargetQVShip: { } ship, TargetQvUser: { } user }) return;
        inspectUI.UpdateInspectUI(ship, user);
        if (MatchmakingController.engagementGroupUserTarget != null) inspectUI.InitializeEngagementBattleInspect(ship, user);
        else if (Battles.currentBattle is { } battle && MatchmakingController.inspectedUserId == 0) inspectUI.MatchFound(battle, ship, user);
        else
        {
            inspectUI.EnableInspectButtons();
            return;
        }
        Motion.After(this, BeforeButtons, inspectUI.EnableMatchmakingButtons);
    }

    public void UIMenuVisible(bool isVisible, UIMenuEvent menuEvent, MenuPanel? panel) => greyScreen.Follow(isVisible, menuEvent, panel);
    public void HandleEscapeButtonPress() => inspectUI.HandleEscapeButtonPress();

    /// <summary>Opens the hull, and tells exactly what there is to win.</summary>
    public void ScanEnemyShip()
    {
        if (Matches.TargetQvUser is not { } user || MatchmakingController.isScanning) return;
        SoundManager.Instance.PlaySound("Click.ogg");
        MatchmakingController.isScanning = true;
        var battle = Battles.currentBattle;
        var done = new QVSDownloadObjectCompletionHandler<InspectData>(Object, ScanSuccess);
        var isTournament = battle is { IsStarBattle: true } && MatchmakingController.inspectedUserId == 0;
        if (battle == null) ShipManager.Instance.ScanShip<QVMainShip>(user.Id, 0, isTournament, done);
        else ShipManager.Instance.ScanShip<QVBattleShip>(user.Id, battle.BattleId, isTournament, done);
        UserManager.Instance.user.Credits -= ScanPrice;
        Matches.shipScanned = true;
        inspectUI.ScanShip(Matches.targetShipEntity);
    }

    private void ScanSuccess(InspectData? data, string message, bool success, ErrorCode errorCode)
    {
        if (success)
        {
            Matches.InspectSuccess(data, "", true, ErrorCode.NoError);
            inspectUI.FinishScanAnimation();
        }
        else AlertController.ShowAlert("Oops".Translate(), message, isError: true, closeAction: () =>
        {
            // Whether the scan was paid the server knows.
            HomeScene.refreshOnReturn = true;
            ReturnToMainScene();
        });
    }

    public void SearchForAnotherEnemy()
    {
        if (MatchmakingController.isScanning) return;
        SoundManager.Instance.PlaySound("Click.ogg");
        if (Battles.currentBattle is { } battle) Battles.RejectBattle(battle.BattleId, null, markAsRejected: false);
        RestartEnemySearch();
    }

    private void RestartEnemySearch()
    {
        inspectUI.ResetMatchmakingUI(true);
        gameManager.FadeOutAllShipEntities();
        var next = new CompletionHandler(Object, StartEnemySearch);
        gameManager.completionHandlers.Add(next);
        Motion.After(this, BeforeNextSearch, next.Invoke);
    }

    private void StartEnemySearch()
    {
        MatchmakingController.isScanning = false;
        inspectUI.SetAnimateString("SEARCHING", true);
        Matches.RemoveAllShipEntities();
        Matches.StartEnemySearch();
    }

    public void StartBattleButtonClicked()
    {
        BattleFrameController.debugMode = false;
        if (MatchmakingController.engagementGroupUserTarget != null || Battles.currentBattle is not { isReplay: false, DefendingQvUser.IsAdmin: true })
        {
            AttackEnemyShip();
            return;
        }
        var warning = "You are about to attack a developer-owned ship. It may contain elements not common in normal opponents.".Translate();
        AlertController.ShowOptionPanel($"<color=red>{"WARNING!".Translate()}</color>", $"{warning}\n\n{"Are you sure you want to attack?".Translate()}", yes =>
        {
            if (yes) AttackEnemyShip();
        });
    }

    public void StartDebugMode()
    {
        BattleFrameController.debugMode = true;
        AttackEnemyShip();
    }

    private void AttackEnemyShip()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (MatchmakingController.engagement is { PlayerEngagementGroupUser: { } self } fight && MatchmakingController.engagementGroupUserTarget is { } target)
        {
            inspectUI.ResetMatchmakingUI(false);
            Battles.CreateEngagementBattle(fight.EngagementId, self.EngagementGroupUserId, target.EngagementGroupUserId, new(Object, EngagementBattleAccepted));
        }
        else if (Battles.currentBattle is { } battle)
        {
            inspectUI.ResetMatchmakingUI(false);
            inspectUI.Fade(0);
            gameManager.TriggerBattleTransition(battle.isReplay ? null : () =>
            {
                if (battle.IsStarBattle) BattleManager.starBattleSearches = 0;
                Battles.AcceptBattle(new(Object, BattleAccepted), battle.BattleId, Battles.GetSelectedBattleItemDesignIdOrZero());
            });
        }
        else AlertController.ShowAlert("Error".Translate(), "An error has occurred.".Translate(), isError: true, closeAction: static () => AlertController.ForceDisconnect(false));
    }

    private void BattleAccepted(string message, bool success, ErrorCode errorCode, string source)
    {
        if (success)
        {
            Battles.selectedBattleItem = null;
            gameManager.LoadNextScene(nameof(GameSceneName.BattleScene));
            return;
        }
        AlertController.ShowAlert("Oops".Translate(), message, isError: true, closeAction: () =>
        {
            AlertController.ToggleVSTransitionScreen(false);
            if (errorCode is not (ErrorCode.Warning or ErrorCode.NonCriticalError)) AlertController.ForceDisconnect(false);
            else if (BattleManager.currentBattleType != BattleType.PVP) GoToScene(nameof(GameSceneName.MainScene));
            else
            {
                inspectUI.Fade(1);
                RestartEnemySearch();
            }
        });
    }

    private void EngagementBattleAccepted(string message, bool success, ErrorCode errorCode, string source)
    {
        Battles.selectedBattleItem = null;
        if (success) gameManager.TriggerBattleTransition(null);
        else AlertController.ShowAlert("Oops".Translate(), message, isError: true, closeAction: () =>
        {
            if (errorCode is ErrorCode.Warning or ErrorCode.NonCriticalError) GoToScene(nameof(GameSceneName.MainScene));
            else AlertController.ForceDisconnect(false);
        });
    }

    public void GoToScene(string scene) => gameManager.GoToScene(scene);

    public void ReturnToMainScene()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        ExitInspect();
    }

    public void ExitInspect()
    {
        HomeScene.noWarpAnimation = true;
        GoToScene(nameof(GameSceneName.MainScene));
    }

    public void BattleCanceled()
    {
        runAwayClicked = true;
        inspectUI.matchmakingCancelButton.Interactable = false;
    }

    public void ToggleShipView()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        forceExterior = !forceExterior;
        if (Matches.targetShipEntity.OrNone() is { } ship) ship.shipExterior.Active = forceExterior;
    }
}
