/*
 * Defines scenarios for the developer tools. ToolCamera and ToolDebugMenu build on HomeScenario,
 * while ToolBox and ToolCrewBuilder only make a template on the canvas they are given.
 * ToolDebugMenu sets the debug flag and the administrator type and starts the console; its two
 * subclasses inherit that preparation and replace just what Play does.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The developers' camera, over the player's ship.</summary>
public sealed class ToolCamera : HomeScenario
{
    protected override void Play() => Templates.Current.Get("Tools/CameraTools").Make(Hud.foreLayer);
}

/// <summary>What the staff has at home.</summary>
public class ToolDebugMenu : HomeScenario
{
    protected override void Prepare()
    {
        base.Prepare();
        FeatureManager.showDebugFeatures = true;
        UserManager.Instance.user.UserType = UserType.Administrator;
        DebugConsole.Start();
        Log.Info("The staff looks at the log.");
    }

    protected override void Play() => Hud.OpenDebugMenuPanel();
}

public sealed class ToolRoomTree : ToolDebugMenu
{
    protected override void Play() => MenuPanelController.OpenMenuPanel(nameof(TreeLayoutDemoMenuPanel), Hud.menuRoot);
}

public sealed class ToolDebugButton : ToolDebugMenu
{
    /// <summary>
    /// Opens no panel, so what this scenario adds is the inherited preparation alone.
    /// </summary>
    protected override void Play() { }
}

public sealed class ToolBox : Scenario
{
    public override void Open(SceneObject canvas) => Templates.Current.Get("Tools/Box").Make(canvas);
}

public sealed class ToolCrewBuilder : Scenario
{
    public override void Open(SceneObject canvas) => Templates.Current.Get("Tools/CrewBuilder").Make(canvas);
}
