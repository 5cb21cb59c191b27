using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Leads from anywhere to what the current scene offers.</summary>
public static partial class GameController
{
    public static GameSceneName CurrentScene =>
        Enum.TryParse<GameSceneName>(Scenes.Current.ActiveName, out var scene) ? scene : GameSceneName.Unknown;

    private static readonly SessionValue<(object? Controller, object? UI)> Found = new();

    public static SceneControllerInterface? CurrentSceneController =>
        Find<SceneControllerInterface>(Found.Value.Controller, static c => c.IsCurrent,
            static c => Found.Value = Found.Value with { Controller = c });

    public static UIManagerInterface? CurrentUIManager => Find<UIManagerInterface>(Found.Value.UI,
        static u => u.IsCurrent, static u => Found.Value = Found.Value with { UI = u });

    /// <summary>The player has asked to leave: the program ends after this frame.</summary>
    [PerSession] public static partial bool WantsToQuit { get; set; }

    private static T? Find<T>(object? kept, Predicate<T> isCurrent, Action<T?> keep) where T : class
    {
        if (kept is Component { IsRunning: true } && isCurrent((T)kept)) return (T)kept;
        var found = World.Current.FindAll<T>().Find(isCurrent);
        keep(found);
        return found;
    }
}
