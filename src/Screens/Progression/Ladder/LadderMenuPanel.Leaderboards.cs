using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The best captains: of now by their trophies, of the year by their championship score.</summary>
public sealed partial class LadderMenuPanel
{
    private const int Places = 100;

    public Button[] leaderboardButtons = [];
    public ListView captainsList = null!;

    private bool IsOfTheYear => View == LadderMenuTab.TopCaptainsSeasonal;

    public void ShowTopCaptains() => ClickView(LadderMenuTab.TopCaptains);
    public void ShowTopCaptainsSeasonal() => ClickView(LadderMenuTab.TopCaptainsSeasonal);

    public void ReloadLeaderboardView()
    {
        if (View is not (LadderMenuTab.TopCaptains or LadderMenuTab.TopCaptainsSeasonal)) return;
        var players = IsOfTheYear ? UserManager.Instance.SeasonalTopPlayers : UserManager.Instance.TopPlayers;
        captainsList.Show(players.Select((player, at) => new RankedCaptain(at + 1, player, IsOfTheYear)).ToList());
        if (players.Count > 0 && captainsList.Get<RecyclingList>() is { } list) list.JumpTo(Math.Clamp(leaderboardDisplayRankPosition, 0, players.Count - 1));
    }

    private void DownloadLeaderboards()
    {
        UserManager.Instance.DownloadTopPlayers(0, Places, new(Object, ReloadLeaderboardView));
        UserManager.Instance.DownloadSeasonalTopPlayers(1, Places, new(Object, ReloadLeaderboardView));
    }

    private void ShowLeaderboard(LadderMenuTab tab)
    {
        Show(Page.Leaderboards);
        Choose(leaderboardButtons, tab == LadderMenuTab.TopCaptainsSeasonal ? 1 : 0);
        ReloadLeaderboardView();
    }

    private void ClickView(LadderMenuTab tab)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        OpenTab(tab, firstOpen: false);
    }
}
