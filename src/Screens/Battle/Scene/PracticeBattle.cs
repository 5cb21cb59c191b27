using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A battle that a test server makes up: nothing of it is booked.</summary>
public sealed class PracticeBattle : SingletonManager<PracticeBattle>
{
    /// <param name="own">The captain whose ship the player flies; none for the own one.</param>
    public static void Ask(string captain, string own, Action<QVBattle> made) =>
        Instance.Call("/TestService/Fight").With("captain", captain).With("own", own).Token().Read("Battle", made).Send(static (message, success, _) =>
        {
            if (!success) Engine.Log.Error($"There is no battle: {message}");
        });

    public static void Begin(string captain, string own = "") => Ask(captain, own, static battle =>
    {
        BattleManager.Instance.currentBattle = battle;
        GameController.CurrentSceneController?.LoadNextScene(nameof(GameSceneName.BattleScene));
    });
}
