using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The ways into the scene in which another ship is found, watched again or looked at. Each forgets what the last one was about.</summary>
public static class MatchStart
{
    public static void Search() => Go(BattleType.PVP, "Preparing for Battle...", static () => { });

    /// <param name="sharedBy">Who shared it, if somebody did: the replay opens on their side.</param>
    public static void Replay(int battleId, int sharedBy = 0) =>
        Go(BattleType.PVP, "", () => (BattleManager.replayId, BattleManager.replayViewerUserId) = (battleId, sharedBy));

    public static void Inspect(int userId) => Go(BattleType.PVP, "", () => MatchmakingController.inspectedUserId = userId);
    public static void Revenge(QVBattle battle) => Go(BattleType.PVPRevenge, "Preparing for Battle...", () => BattleManager.RevengeQvBattle = battle);
    public static void Friendly(int userId) => Go(BattleType.Friendly, "Preparing for Battle...", () => BattleManager.friendUserId = userId);

    /// <summary>Any ship, for the staff.</summary>
    public static void Test(int shipId) => Go(BattleType.PVPRevenge, "", () => BattleManager.forceTargetShipId = shipId);

    private static void Go(BattleType type, string message, Action set)
    {
        BattleManager.ClearBattleStaticData();
        MatchmakingController.ClearStaticMatchmakingData();
        BattleManager.Instance.ClearBattleData();
        (BattleManager.currentBattleType, BattleManager.runAwayClicked) = (type, false);
        set();
        GameController.CurrentSceneController?.LoadNextScene(nameof(GameSceneName.InspectScene), message.Length == 0 ? "" : message.Translate());
    }
}
