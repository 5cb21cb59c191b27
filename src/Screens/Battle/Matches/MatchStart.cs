using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// The ways into a battle, and into the scene in which another ship is found, watched again or looked at. All but an
/// adventure forget what the last one was about.
/// </summary>
public static class MatchStart
{
    public static void Search()
    {
        ForgetLastMatch(BattleType.PVP);
        OpenInspectScene("Preparing for Battle...");
    }

    /// <summary>
    /// Each search beyond the day's free ones costs something. A player who lacks the price can buy what is missing,
    /// and loses no opponent over it.
    /// </summary>
    public static void Afford(SceneObject owner, Action search) =>
        CostCheck.Cover(owner, UserManager.Instance.user.SearchPrice is { } price ? [price] : [], search);

    /// <summary>
    /// Looks for stars for the fleet. Like each fight of an event this leads back to the event's page.
    /// </summary>
    public static void Tournament()
    {
        ForgetLastMatch(BattleType.PVP);
        MatchmakingController.isTournamentMatching = true;
        ComeBackHere();
        OpenInspectScene("Preparing for Battle...");
    }

    /// <param name="sharedBy">The player who shared it, if any: the replay is told from their side.</param>
    public static void Replay(int battleId, int sharedBy = 0)
    {
        ForgetLastMatch(BattleType.PVP);
        BattleManager.replayId = battleId;
        BattleManager.replayViewerUserId = sharedBy;
        ComeBackHere();
        OpenInspectScene(message: "");
    }

    /// <param name="wayBack">Opens what the player sees afterwards, if that isn't the panel as it first opens.</param>
    public static void Inspect(int userId, Action? wayBack = null)
    {
        ForgetLastMatch(BattleType.PVP);
        MatchmakingController.inspectedUserId = userId;
        ComeBackHere(wayBack);
        OpenInspectScene("Searching for target...");
    }

    /// <summary>Takes revenge. Afterwards the log is open again: a night may bring several attacks.</summary>
    public static void Revenge(QVBattle battle)
    {
        ForgetLastMatch(BattleType.PVPRevenge);
        BattleManager.RevengeQvBattle = battle;
        ComeBackHere();
        OpenInspectScene("Preparing for Battle...");
    }

    /// <summary>Fights a friend. Afterwards the conversation is open again, for another round.</summary>
    public static void Friendly(int userId)
    {
        ForgetLastMatch(BattleType.Friendly);
        BattleManager.friendUserId = userId;
        ComeBackHere();
        OpenInspectScene("Preparing for Battle...");
    }

    public static void StartRaidBattle(QVAlliance fleet)
    {
        ForgetLastMatch(BattleType.Raid);
        BattleManager.RaidedQvAlliance = fleet;
        OpenInspectScene("Preparing for Battle...");
    }

    /// <summary>Looks at the fleet's own starbase from outside.</summary>
    public static void InspectStarbase(int userId)
    {
        ForgetLastMatch(BattleType.PVP);
        MatchmakingController.inspectedUserId = userId;
        MatchmakingController.isInspectingStarbase = true;
        ComeBackHere();
        OpenInspectScene(message: "");
    }

    /// <summary>The battle that a mission's step has brought: it is already known.</summary>
    public static void Mission(QVBattle battle, QVMissionEvent step)
    {
        battle.MissionEvent = step;
        OpenKnown(battle, step, BattleType.Mission, nameof(GameSceneName.InspectScene));
    }

    /// <summary>The next fight of a challenge, which is already known, too.</summary>
    public static void Challenge(QVBattle battle)
    {
        ComeBackHere();
        OpenKnown(battle, step: null, BattleType.PVE, nameof(GameSceneName.InspectScene));
    }

    /// <summary>A fight for which both sides have loaded: it begins at once.</summary>
    public static void Live(QVBattle battle)
    {
        ComeBackHere();
        OpenKnown(battle, step: null, BattleType.PVE, nameof(GameSceneName.BattleScene), message: "");
    }

    /// <summary>A mission's fight by the crew alone, which has a scene of its own.</summary>
    public static void Adventure(QVBattle battle, QVMissionEvent step)
    {
        BattleManager.Instance.currentBattle = battle;
        BattleManager.Instance.missionEvent = step;
        BattleManager.Instance.AddMissionBattle(battle);
        GameController.CurrentSceneController?.LoadNextScene(nameof(GameSceneName.AdventureScene),
            "Preparing for Mission...".Translate());
    }

    /// <summary>A ship of a fleet war. Afterwards the war is open again.</summary>
    public static void Engagement(Engagement war, EngagementGroupUser target)
    {
        ForgetLastMatch(BattleType.Engagement);
        MatchmakingController.engagement = war;
        MatchmakingController.engagementGroupUserTarget = target;
        OpenInspectSceneFromMap("Preparing for Battle...", war);
    }

    /// <summary>
    /// Looks at another player's ship, or at a starbase. Afterwards the map is open again, with the war if there is
    /// one.
    /// </summary>
    public static void InspectFromMap(int userId, Engagement? war = null, bool isStarbase = false)
    {
        ForgetLastMatch(BattleType.PVP);
        MatchmakingController.inspectedUserId = userId;
        MatchmakingController.isInspectingStarbase = isStarbase;
        OpenInspectSceneFromMap(message: "", war);
    }

    /// <summary>Any ship, for the staff.</summary>
    public static void Test(int shipId)
    {
        // As with revenge, there is one opponent, and no search for another.
        ForgetLastMatch(BattleType.PVPRevenge);
        BattleManager.forceTargetShipId = shipId;
        OpenInspectScene(message: "");
    }

    /// <summary>Brings the player back to the map or the ship afterwards, before the same panel.</summary>
    internal static void ComeBackHere(Action? wayBack = null)
    {
        HomeScene.returnToGalaxyView = HomeScene.currentMainSceneState == MainSceneState.GalaxyMap;
        HomeScene.wayBack = wayBack ?? MenuPanelController.GetVisibleMenuPanel()?.WayBack;
    }

    /// <summary>Forgets what the last match was about. What the next one is about is set after this.</summary>
    internal static void ForgetLastMatch(BattleType type)
    {
        BattleManager.ClearBattleStaticData();
        MatchmakingController.ClearStaticMatchmakingData();
        BattleManager.Instance.ClearBattleData();
        BattleManager.currentBattleType = type;
        BattleManager.runAwayClicked = false;
    }

    /// <summary>Afterwards the map is open again, with the war if there is one.</summary>
    private static void OpenInspectSceneFromMap(string message, Engagement? war)
    {
        HomeScene.returnToGalaxyView = true;
        GalaxySceneController.returnEngagement = war;
        OpenInspectScene(message);
    }

    private static void OpenInspectScene(string message) => Open(nameof(GameSceneName.InspectScene), message);

    /// <summary>
    /// For a battle that is already there. The mission that may have brought it goes on, so its steps aren't forgotten.
    /// </summary>
    private static void OpenKnown(QVBattle battle, QVMissionEvent? step, BattleType type, string scene,
        string message = "Preparing for Battle...")
    {
        BattleManager.ClearBattleStaticData();
        MatchmakingController.ClearStaticMatchmakingData();
        BattleManager.Instance.currentBattle = battle;
        BattleManager.Instance.missionEvent = step;
        BattleManager.currentBattleType = type;
        BattleManager.runAwayClicked = false;
        Open(scene, message);
    }

    private static void Open(string scene, string message) =>
        GameController.CurrentSceneController?.LoadNextScene(scene, message.Length == 0 ? "" : message.Translate());
}
