using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>The developers' camera, over the player's ship.</summary>
public sealed class ToolCamera : HomeScenario
{
    protected override void Play() => Templates.Current.Get("Tools/CameraTools").Make(Hud.foreLayer);
}

public sealed class ToolCrewBuilder : Scenario
{
    public override void Open(SceneObject canvas) => Templates.Current.Get("Tools/CrewBuilder").Make(canvas);
}
