using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

/// <summary>
/// A scene as the game's are: a canvas, a blocker behind the top panel, and a back key. Remembers what panels told it.
/// </summary>
public sealed class StageScene : Component, SceneControllerInterface, UIManagerInterface
{
    public List<(bool IsVisible, UIMenuEvent Event, MenuPanel? Panel)> Events { get; } = [];
    private MenuBlocker blocker = null!;

    public static StageScene Make()
    {
        var canvas = new SceneObject("Canvas");
        canvas.Add<Canvas>().ScaleFactor = 2;
        return canvas.Add<StageScene>();
    }

    public SceneObject GetMenuPanel() => Object;
    public SceneObject GetUICanvas() => Object;
    public string? NextScene { get; private set; }
    public void LoadNextScene(string scene, string message, PreparedScene? operation) => NextScene = scene;

    public void UIMenuVisible(bool isVisible, UIMenuEvent menuEvent, MenuPanel? panel)
    {
        Events.Add((isVisible, menuEvent, panel));
        blocker.Follow(isVisible, menuEvent, panel);
    }

    protected override void OnCreated() =>
        blocker = Templates.Current.Get("Widgets/MenuBlocker").Make<MenuBlocker>(Object);

    protected override void OnKey(Key key)
    {
        if (key == Key.Escape && AlertController.IsInputAvailable) MenuPanelController.GoBack();
    }
}
