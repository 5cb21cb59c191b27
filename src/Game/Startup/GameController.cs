using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Gives any code access to what the current scene offers.</summary>
public static partial class GameController
{
    public static GameSceneName CurrentScene =>
        Enum.TryParse<GameSceneName>(Scenes.Current.ActiveName, out var scene) ? scene : GameSceneName.Unknown;

    private static readonly SessionValue<SceneControllerInterface?> Controller = new();
    private static readonly SessionValue<UIManagerInterface?> UI = new();

    public static SceneControllerInterface? CurrentSceneController =>
        Current(Controller, static controller => controller.IsCurrent);

    public static UIManagerInterface? CurrentUIManager => Current(UI, static ui => ui.IsCurrent);

    /// <summary>The player has asked to leave: the program ends after this frame.</summary>
    [PerSession] public static partial bool WantsToQuit { get; set; }

    private static T? Current<T>(SessionValue<T?> kept, Predicate<T> isCurrent) where T : class
    {
        if (kept.Value is Component { IsRunning: true } && isCurrent(kept.Value)) return kept.Value;
        kept.Value = World.Current.FindAll<T>().Find(isCurrent);
        return kept.Value;
    }
}
