/*
 * Passes calls between the inspect scene's display and the objects that do the work. Actions on
 * the shown ship go to the OpponentView, which is reached through InspectSceneController, while
 * leaving the scene goes to the controller itself. Little state is kept here: the run-away flag
 * lives in BattleManager. The controller must exist before these calls are made.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The display of the inspect scene: the panel over the shown ship, and menu panels over it.</summary>
public sealed class InspectSceneUIManager : TempSingleton<InspectSceneUIManager>, UIManagerInterface
{
    public InspectSceneController gameManager => InspectSceneController.Instance!;
    public InspectUI inspectUI = null!;
    public SceneObject menuRoot = null!;
    public MenuBlocker greyScreen = null!;
    public ServerLoadIcon serverLoadIcon = null!;
    public Image fadePanel = null!;

    public static bool runAwayClicked
    {
        get => BattleManager.runAwayClicked;
        set => BattleManager.runAwayClicked = value;
    }

    private OpponentView Opponent => gameManager.opponent;

    /// <summary>
    /// Called at the start and again once inspection begins; while a scan is running it leaves the
    /// panel as it is.
    /// </summary>
    public void InitializeUI()
    {
        if (!MatchmakingController.isScanning) inspectUI.Object.Active = true;
    }

    public void UIMenuVisible(bool isVisible, UIMenuEvent menuEvent, MenuPanel? panel) =>
        greyScreen.Follow(isVisible, menuEvent, panel);
    public IServerLoadIcon? GetServerLoadIcon() => serverLoadIcon.OrNull();
    public void HandleEscapeButtonPress() => inspectUI.HandleEscapeButtonPress();

    public void UpdateUI() => Opponent.UpdateUI();
    public void ScanEnemyShip() => Opponent.ScanEnemyShip();
    public void SearchForAnotherEnemy() => Opponent.SearchForAnotherEnemy();
    public void StartBattleButtonClicked() => Opponent.StartBattleButtonClicked();
    public void StartDebugMode() => Opponent.StartDebugMode();
    public void ToggleShipView() => Opponent.ToggleShipView();
    public void ReturnToMainScene() => Opponent.ReturnToMainScene();
    public void ExitInspect() => gameManager.ExitInspect();
    public void GoToScene(string scene) => gameManager.GoToScene(scene);
    public void FadeAll(float time) => fadePanel.FadeIn(time);

    /// <summary>
    /// Only records the wish to run away and blocks a second click on the cancel button; it doesn't
    /// change the scene itself.
    /// </summary>
    public void BattleCanceled()
    {
        runAwayClicked = true;
        inspectUI.matchmakingCancelButton.Interactable = false;
    }
}
