/*
 * Turns the ladder to its battle log and names the three signals on which the panel recounts its
 * badges.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The battles of the past, and the player's rank.</summary>
public sealed partial class LadderMenuPanel
{
    public Label starlogRankText = null!;

    private static Signal[] BattleLists =>
    [
        BattleManager.Instance.PvPBattlesUpdateDel, BattleManager.Instance.MissionBattlesUpdateDel,
        BattleManager.Instance.EngagementBattlesUpdateDel
    ];

    public void ShowStarlog()
    {
        Show(Page.Starlog);
        starlogRankText.Object.Active = !UserManager.stationLogin;
        // The log is marked before the recount, because the badge takes its number from the unseen
        // battles.
        BattleManager.MarkLogSeen();
        UpdateNotificationBadge();
    }
}
