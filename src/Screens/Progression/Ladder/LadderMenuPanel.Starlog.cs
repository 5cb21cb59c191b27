using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The battles of the past, and the player's rank.</summary>
public sealed partial class LadderMenuPanel
{
    private const double AskAgainAfter = 10;

    public Label starlogRankText = null!;
    public Button[] starlogButtons = [];
    public SceneObject starlogList = null!;
    public SceneObject noBattles = null!;

    private int shownBattles;
    private bool asksForRank;

    private static Signal[] BattleLists => [BattleManager.Instance.PvPBattlesUpdateDel, BattleManager.Instance.MissionBattlesUpdateDel, BattleManager.Instance.EngagementBattlesUpdateDel];

    public void ShowStarlog()
    {
        Show(Page.Starlog);
        starlogRankText.Object.Active = !UserManager.stationLogin;
        if (!UserManager.stationLogin) ShowRank();
        ShowBattleLogs(shownBattles);
        BattleManager.MarkLogSeen();
        UpdateNotificationBadge();
    }

    public void ShowPvPBattleLogs() => Click(0);
    public void ShowMissionBattleLogs() => Click(1);
    public void ShowEngagementBattleLogs() => Click(2);

    public void UpdateStarlog() => ShowBattleLogs(shownBattles);

    public void BattleUpdated()
    {
        if (View == LadderMenuTab.Starlog) UpdateStarlog();
        UpdateNotificationBadge();
    }

    private void Click(int kind)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        ShowBattleLogs(kind);
    }

    /// <summary>Only what is over and can be watched.</summary>
    private void ShowBattleLogs(int kind)
    {
        shownBattles = kind;
        Choose(starlogButtons, kind);
        var manager = BattleManager.Instance;
        var battles = (kind switch { 0 => manager.GetPvPBattleList(), 1 => manager.GetMissionBattleList(), _ => manager.GetEngagementBattleList() })
            .Where(battle => battle.ReplayAvailable && battle.OutcomeType is not (OutcomeType.Waiting or OutcomeType.Processing) && (kind != 0 || battle.BattleType != BattleType.Friendly))
            .OrderByDescending(static battle => battle.BattleDate).ToList();
        starlogList.DestroyChildren();
        foreach (var battle in battles) StarlogRows.Add(starlogList, battle);
        noBattles.Active = battles.Count == 0;
    }

    /// <summary>A rank of none is asked for again, after a while.</summary>
    private void ShowRank()
    {
        var user = UserManager.Instance.user;
        starlogRankText.Text = user.UserRanking > 0 && UserManager.PlayerRankingsUpdated
            ? string.Format(CultureInfo.InvariantCulture, "Rank: {0} of {1}".Translate(), user.UserRanking, UserManager.Instance.totalUsers) : "Rank: Updating...".Translate();
        if (UserManager.PlayerRankingsUpdated && user.UserRanking > 0 || asksForRank) return;
        asksForRank = true;
        UserManager.Instance.GetPlayerRankings(new(Object, (_, _, _, _) => Motion.After(this, UserManager.Instance.user.UserRanking > 0 ? 0 : AskAgainAfter, () =>
        {
            asksForRank = false;
            ShowRank();
        })));
    }
}
