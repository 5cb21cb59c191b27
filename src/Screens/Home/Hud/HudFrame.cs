using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Starts the home scene's display, keeps it true, and dims it behind menus.</summary>
public sealed partial class HudFrame : HomePart
{
    /// <summary>Everything is set up.</summary>
    public bool uiReady { get; private set; }

    /// <summary>Ship and background are there.</summary>
    public void InitializeUI() => uiReady = true;

    /// <summary>Puts the shade behind the top panel, or takes it away and sets the scene free.</summary>
    public void UIMenuVisible(bool isVisible, UIMenuEvent menuEvent, MenuPanel? panel)
    {
        Hud.greyScreen.Follow(isVisible, menuEvent, panel);
        Hud.HideInventoryCompletely(isVisible && MenuPanelController.ShouldHideInventory);
        if (!isVisible) AllowMainSceneUpdate();
    }

    public void HandleEscapeButtonPress()
    {
        if (MenuPanelController.IsMenuPanelOpen) MenuPanelController.GoBack();
        else AlertController.ShowQuitDialog();
    }

    public void CheckUIReady() => Later.Answer();
    public void InitComplete() => Later.Answer();

    /// <summary>Once a frame.</summary>
    public void UpdateEx() => Later.Answer();

    public void UpdateStatusPanel() => Later.Answer();
    public void UpdateInfoPanel() => Later.Answer();

    /// <summary>The scene is free again after a menu or a drag.</summary>
    public void AllowMainSceneUpdate() => Later.Answer();

    /// <summary>Hides all that isn't a menu, while the ship is painted.</summary>
    public void SetNonMenuPanelUIState(bool show) => Later.Answer();
    public void CheckUILayerEnable() => Later.Answer();
    public void EnablePostProcessingEffect(bool enable) => Later.Answer();
    public void UpdateTopRightLeaguePlayerInfoRankChanged(QVLeague league, bool isUp) => Later.Answer();
}
