using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The battles of the past, and the player's rank.</summary>
public sealed partial class LadderMenuPanel
{
    private const double AskAgainAfter = 10;

    public Label starlogRankText = null!;

    private bool asksForRank;

    private static Signal[] BattleLists => [BattleManager.Instance.PvPBattlesUpdateDel, BattleManager.Instance.MissionBattlesUpdateDel, BattleManager.Instance.EngagementBattlesUpdateDel];

    public void ShowStarlog()
    {
        Show(Page.Starlog);
        starlogRankText.Object.Active = !UserManager.stationLogin;
        if (!UserManager.stationLogin) ShowRank();
        BattleManager.MarkLogSeen();
        UpdateNotificationBadge();
    }

    /// <summary>A rank that is missing or didn't come is asked for again, after a while.</summary>
    private void ShowRank()
    {
        var isKnown = UserManager.PlayerRankingsUpdated;
        starlogRankText.Text = isKnown ? UserManager.Instance.GetPlayerRankingText() : "Rank: Updating...".Translate();
        if (isKnown || asksForRank) return;
        asksForRank = true;
        UserManager.Instance.GetPlayerRankings(new(Object, (_, _, _, _) => Motion.After(this, UserManager.PlayerRankingsUpdated ? 0 : AskAgainAfter, () =>
        {
            asksForRank = false;
            ShowRank();
        })));
    }
}
