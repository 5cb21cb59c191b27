using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A battle that a test server makes up: nothing in it counts.</summary>
public sealed class PracticeBattle : SingletonManager<PracticeBattle>
{
    /// <param name="own">The captain whose ship the player flies; empty for the player's own.</param>
    public static void Ask(string captain, string own, Action<QVBattle> made) =>
        Instance.Call("/TestService/Fight").With("captain", captain).With("own", own).Token().Read("Battle", made)
            .Send(static (message, success, _) =>
            {
                if (!success) Engine.Log.Error($"There is no battle: {message}");
            });

    /// <summary>A real one against another fleet's starbase, with a fleet of the player's own.</summary>
    public static void Raid(string fleet, string own, Action<QVBattle> begun)
    {
        const int hull = 600;
        var battles = BattleManager.Instance;
        Instance.Call("/TestService/Fly").With("captain", own).Token().Send((_, _, _) => JoinFleet());

        void JoinFleet() => Instance.Call("/TestService/Fleet").With("rank", AllianceMembership.Ensign).Token()
            .Send((_, _, _) => AllianceManager.Instance.SearchAlliances(Attack, fleet, skip: 0, take: 1));

        void Attack(List<QVAlliance> found) =>
            battles.CreateRaidBattle(Then(Accept), found[0].AllianceId, hull);

        void Accept() => battles.AcceptBattle(Then(() => begun(battles.currentBattle!)),
            battles.currentBattle!.BattleId, itemDesignId: 0);

        QVSDownloadCompletionHandler Then(Action next) => new(Instance.Object, (message, success, _, _) =>
        {
            if (success) next();
            else Engine.Log.Error($"There is no battle: {message}");
        });
    }

    public static void Begin(string captain, string own = "") => Ask(captain, own, static battle =>
    {
        BattleManager.Instance.currentBattle = battle;
        GameController.CurrentSceneController?.LoadNextScene(nameof(GameSceneName.BattleScene));
    });
}
