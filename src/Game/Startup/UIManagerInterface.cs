using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// What every scene's UI manager offers to code that doesn't know the scene. A scene defines only what it does
/// differently.
/// </summary>
public interface UIManagerInterface
{
    /// <summary>Whether this manager's view is shown, if the scene has several.</summary>
    bool IsCurrent => true;

    void UpdateUI() { }

    /// <summary>
    /// The action gets the panel before it is shown, or null when it is already open or panels can't be opened.
    /// </summary>
    SceneObject? OpenMenuPanel(string name, Action<SceneObject?>? action = null)
    {
        var panel =
            MenuPanelController.OpenMenuPanel(name, GameController.CurrentSceneController?.GetMenuPanel(),
                allowDuplicate: false);
        action?.Invoke(panel);
        return panel;
    }

    /// <summary>A menu opened or closed: the place for the blocker behind the top panel.</summary>
    void UIMenuVisible(bool isVisible, UIMenuEvent menuEvent, MenuPanel? panel)
    {
        if (menuEvent == UIMenuEvent.Closed) panel.OrNull()?.MenuReturnedCallback();
    }

    void DestroyMenu(SceneObject menuObject, Action? endAction = null)
    {
        menuObject.Destroy();
        endAction?.Invoke();
    }

    IServerLoadIcon? GetServerLoadIcon() => null;
    void UpdateAllResourcePanels() { }

    /// <summary>Updates only the balances.</summary>
    void UpdateResourcePanel() { }
    void HandleEscapeButtonPress() { }
    void HandleEnterButtonPress() { }
    void HandleBackspaceButtonPress() { }
    void HandleTabButtonPress() { }

    /// <summary>A battle, a story or an adventure is over.</summary>
    void BattlePassProgressUpdate()
    {
        if (SeasonManager.HasUnseenPoints) OpenMenuPanel("BattlePass/BPProgressTimelineUpdatePanel");
    }

    void SetUIState(bool state) { }
}
