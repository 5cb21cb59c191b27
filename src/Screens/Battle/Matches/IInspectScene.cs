using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A scene in which an <see cref="OpponentView"/> shows another ship.</summary>
public interface IInspectScene
{
    /// <summary>Callbacks that are due in a moment; dropped when the player leaves.</summary>
    List<CompletionHandler> completionHandlers { get; }

    void GoToScene(string scene);
    void LoadNextScene(string scene, string message = "", Engine.PreparedScene? operation = null);

    /// <summary>The player runs away.</summary>
    void BattleCanceled();

    /// <summary>Leads back to what was there before.</summary>
    void ExitInspect();
}
