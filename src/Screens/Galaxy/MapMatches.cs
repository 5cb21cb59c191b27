using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Battles that begin on the map: an opponent is looked for, shown and attacked without leaving it. The opponent has a
/// stage of its own, far from all stars, which sleeps except during a search.
/// </summary>
public sealed class MapMatches : MapPart, IInspectScene
{
    private const float Dark = 0.5f;
    private const double DarkTime = 0.5;

    [NotCopied] public List<CompletionHandler> completionHandlers { get; } = [];

    private static OpponentView Opponent => Map.opponent;
    private static InspectUI Panel => View.inspectUI;
    private static SceneObject Stage => Map.opponentStage;

    /// <summary>An opponent is looked for or shown: nothing on the map gets in the way.</summary>
    public bool IsUnderWay => Stage.Active;

    public void PVPButtonClicked()
    {
        if (View.selection.IsLessonComing) return;
        SoundManager.Instance.PlaySound("Click.ogg");
        if (PvPButtonPanel.IsLegendary)
            MenuPanelController.Open<LegendaryPvPMenuPanel>(panel => panel.pvpAction = StartPvPMatch);
        else ShipReadiness.AskArmed(() => MatchStart.Afford(Object, StartPvPMatch));
    }

    public void StartPvPMatch()
    {
        // The lesson goes back to the search for an opponent, in case the player closes the game now.
        if (TutorialManager.tutorialing && UserManager.Instance.user.TutorialStatus
                is >= (int)TutorialStep.SelectUpgradeCharacter and <= (int)TutorialStep.AdvanceBattleMonitor)
            UserManager.Instance.UpdateTutorialStep((int)TutorialStep.TapSecondMission);
        if (IsUnderWay) return;
        MatchStart.ForgetLastMatch(BattleType.PVP);
        LookForOpponent();
    }

    /// <param name="wayBack">Opens the event again, after the battle or when the player runs away.</param>
    public void StartTournamentMatch(Action? wayBack)
    {
        if (IsUnderWay) return;
        MatchStart.ForgetLastMatch(BattleType.PVP);
        MatchmakingController.isTournamentMatching = true;
        MatchStart.ComeBackHere(wayBack);
        LookForOpponent();
    }

    /// <summary>Begins a battle against a ship of the map, after which the player is at home again.</summary>
    public void StartInterception(QVSystemMarker marker) => ShipReadiness.AskArmed(() =>
    {
        HomeScene.returnToGalaxyView = false;
        if (IsUnderWay) return;
        MatchStart.ForgetLastMatch(BattleType.PVE);
        MatchmakingController.battleMarkerId = marker.StarSystemMarkerId;
        LookForOpponent();
    });

    /// <summary>Leaves the opponent, if that is possible now.</summary>
    public void RunAway() => Panel.HandleEscapeButtonPress();

    public void GoToScene(string scene)
    {
        DropAnswers();
        LoadNextScene(scene);
    }

    public void LoadNextScene(string scene, string message = "", PreparedScene? operation = null)
    {
        AlertController.CloseAllAlertPanels();
        Map.LoadNextScene(scene, message, operation);
    }

    public void BattleCanceled()
    {
        Panel.ResetMatchmakingUI(showCancelButton: false);
        Panel.SetAnimateString("RUN AWAY", animate: true);
        BattleManager.runAwayClicked = true;
    }

    /// <summary>Leads back to the map. Answers that still arrive are dropped.</summary>
    public void ExitInspect()
    {
        DropAnswers();
        Opponent.matches.RemoveAllShipEntities();
        Panel.ResetMatchmakingUI(showCancelButton: false);
        Panel.Object.Active = false;
        Opponent.shipLayer.DestroyChildren();
        Stage.Active = false;
        View.hud.AnimateStarSystemName(fadesOut: false);
        Map.inspectUIBlockScreen.FadeTo(0, DarkTime);
        GuideTip.Dismiss();
        MatchmakingController.searchingForEnemyPlayer = false;
        MatchmakingController.isScanning = false;
        AlertController.CloseAllAlertPanels();
        HomeViews.PlayMusic();
        Screen.Current.Window.KeepsAwake = false;
        Map.view.Enabled = true;
        GalaxyTransitionController.SetUILayerVisibility(isVisible: true);
        View.UpdatePvPCostPanel();
        View.hud.ShowWayToMatches();
        // The ship may have arrived at another star during the search.
        View.selection.ChooseStarOfShip();
        HomeScene.returnToGalaxyView = false;
        HomeScene.GoBack();
    }

    private void LookForOpponent()
    {
        GuideController.Instance.HideGuide();
        View.ResetUIToDefault();
        GalaxyTransitionController.SetUILayerVisibility(isVisible: false);
        Map.view.Enabled = false;
        Stage.Active = true;
        View.hud.AnimateStarSystemName(fadesOut: true);
        Map.inspectUIBlockScreen.FadeTo(Dark, DarkTime);
        Panel.Fade(1);
        Opponent.RegisterMatchmakingDelegates(this, Panel);
        Opponent.matches.InitializeMatchmaking(galaxyState: true);
    }

    private void DropAnswers()
    {
        Opponent.matches.InvalidateDownloadHandlers();
        completionHandlers.ForEach(static handler => handler.Invalidate());
        completionHandlers.Clear();
    }
}
