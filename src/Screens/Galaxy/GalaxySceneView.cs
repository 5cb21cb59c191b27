using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// The map's display as other code reaches it: the chosen star and what there is to do. The corners are those of the
/// home scene, whose own display stays there. Its parts do the work.
/// </summary>
public sealed class GalaxySceneView : TempSingleton<GalaxySceneView>, UIManagerInterface
{
    /// <summary>Everything but the chosen star.</summary>
    public OpacityGroup uiLayer = null!;
    public GalaxyHud hud = null!;
    public SystemSelection selection = null!;
    public SystemInfo info = null!;
    public Voyage voyage = null!;
    public MarkerActions markers = null!;
    public MapMatches matches = null!;
    public InspectUI inspectUI = null!;

    private static MainSceneUIManager Home => MainSceneUIManager.Instance!;

    public bool IsCurrent => HomeScene.currentMainSceneState == MainSceneState.GalaxyMap;

    public void UpdateUI() => Home.UpdateCompletedAchievements();
    public void UpdateAllResourcePanels() => Home.UpdateResourcePanel();
    public void UpdateResourcePanel() => Home.UpdateResourcePanel();
    public void UIMenuVisible(bool isVisible, UIMenuEvent menuEvent, MenuPanel? panel) =>
        Home.greyScreen.Follow(isVisible, menuEvent, panel);
    public void HandleEscapeButtonPress() => hud.HandleEscapeButtonPress();
    IServerLoadIcon? UIManagerInterface.GetServerLoadIcon() => Home.serverLoadIcon.OrNull();

    public void UpdateInfoPanel() => Home.UpdateInfoPanel();
    public void UpdatePvPButtonDisplay() => hud.pvpButton.UpdateDisplay();
    public void UpdatePvPCostPanel() => hud.pvpButton.UpdateDisplay();
    public void SetUILayerState(bool isUsable)
    {
        uiLayer.Interactable = isUsable;
        uiLayer.CatchesPointer = isUsable;
    }

    public void ReturnToShipClicked() => hud.ReturnToShipClicked();

    public SystemNodeEntity? selectedSystemNodeEntity => selection.Selected;
    public void SystemNodeClicked(SystemNodeEntity node) => selection.SystemNodeClicked(node);
    public void SystemTextLinkClicked(int starSystemId) => selection.SystemTextLinkClicked(starSystemId);
    public void SystemNodeDeselected() => selection.SystemNodeDeselected();
    public void ResetUIToDefault() => selection.ResetUIToDefault();
    public void RefreshMissionPanel() => selection.RefreshMissionPanel();
    public void RefreshMissionList() => hud.RefreshMissionList();

    public void StartPvPMatch() => matches.StartPvPMatch();
    public void StartTournamentMatch(Action? wayBack) => matches.StartTournamentMatch(wayBack);
    public void ExitInspect() => matches.ExitInspect();
    public void OpenEventsMenu() => hud.OpenEventsMenu();
    public void OpenChallengeMenu() => hud.OpenChallengeMenu();
}
