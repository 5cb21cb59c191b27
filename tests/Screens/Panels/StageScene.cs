using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

/// <summary>A scene as the game's are: a canvas, a blocker behind the top panel, and a back key. Remembers what panels told it.</summary>
public sealed class StageScene : Component, SceneControllerInterface, UIManagerInterface
{
    public List<(bool IsVisible, UIMenuEvent Event, MenuPanel? Panel)> Told { get; } = [];
    public SceneObject Blocker { get; private set; } = null!;

    public static StageScene Make()
    {
        var canvas = new SceneObject("Canvas");
        canvas.Add<Canvas>().ScaleFactor = 2;
        return canvas.Add<StageScene>();
    }

    public SceneObject GetMenuPanel() => Object;
    public SceneObject GetUICanvas() => Object;
    public void LoadNextScene(string scene, string message, Action? operation) { }

    public void UIMenuVisible(bool isVisible, UIMenuEvent menuEvent, MenuPanel? panel) => Told.Add((isVisible, menuEvent, panel));

    protected override void OnCreated()
    {
        Blocker = new SceneObject("Blocker", Object);
        Blocker.Fill();
        Blocker.Add<Image>().Kind = ImageKind.Sliced;
        Blocker.Add<Button>().Clicked.Add(this, MenuPanelController.GoBack);
    }

    protected override void OnKey(Key key)
    {
        if (key == Key.Escape && AlertController.IsInputAvailable) MenuPanelController.GoBack();
    }
}
