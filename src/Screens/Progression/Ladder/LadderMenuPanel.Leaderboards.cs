using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// The best captains and fleets: now by trophies, and for the year by championship score.
/// </summary>
public sealed partial class LadderMenuPanel
{
    private const int Places = 100;

    public Button[] leaderboardButtons = [];
    private static readonly LadderMenuTab[] Leaderboards =
    [
        LadderMenuTab.TopCaptains, LadderMenuTab.TopAlliances, LadderMenuTab.TopCaptainsSeasonal,
        LadderMenuTab.TopAlliancesSeasonal
    ];

    /// <summary>Headings of the month's leaderboards, and of the year's.</summary>
    public Label monthText = null!, yearText = null!;
    public ListView captainsList = null!;
    public ListView fleetsList = null!;
    public EmptyList nobody = null!;

    /// <summary>The leaderboards that got an answer, even if it was a failure.</summary>
    private readonly Dictionary<LadderMenuTab, QVServerMessage?> answers = [];

    private bool IsYearly => View is LadderMenuTab.TopCaptainsSeasonal or LadderMenuTab.TopAlliancesSeasonal;
    private bool ShowsFleets => View is LadderMenuTab.TopAlliances or LadderMenuTab.TopAlliancesSeasonal;

    public void ShowTopCaptains() => SubTabClicked(LadderMenuTab.TopCaptains);
    public void ShowTopCaptainsSeasonal() => SubTabClicked(LadderMenuTab.TopCaptainsSeasonal);
    public void ShowTopAlliances() => SubTabClicked(LadderMenuTab.TopAlliances);
    public void ShowTopAlliancesSeasonal() => SubTabClicked(LadderMenuTab.TopAlliancesSeasonal);

    public void ReloadLeaderboardView()
    {
        if (!Leaderboards.Contains(View)) return;
        ShowRanking();
        nobody.Tell(answers.TryGetValue(View, out var failure), failure?.Message, "Nobody is ranked yet.".Translate());
    }

    private void ShowRanking()
    {
        captainsList.Object.Active = !ShowsFleets;
        fleetsList.Object.Active = ShowsFleets;
        if (ShowsFleets)
        {
            var fleets = RankedFleets();
            fleetsList.Show(fleets, OpenFleet);
            JumpToRank(fleetsList, fleets.Count);
            return;
        }
        var players = IsYearly ? UserManager.Instance.GetTopUsersSeasonal() : UserManager.Instance.GetTopUsers();
        captainsList.Show(players.Select((player, at) => new RankedCaptain(at + 1, player, IsYearly)).ToList());
        JumpToRank(captainsList, players.Count);
    }

    private List<FoundFleet> RankedFleets()
    {
        var fleets = IsYearly ? AllianceManager.Instance.GetTopAlliancesSeasonal() : GetTopAlliances();
        var hasActions = fleets.Exists(AllianceMenuSearchResultsSelection.HasAction);
        return [.. fleets.Select((fleet, at) => new FoundFleet(fleet, Join, at + 1, IsYearly, hasActions))];
    }

    private static void OpenFleet(FoundFleet row) => AllianceMenuPanel.Open(row.Fleet);

    /// <summary>The list stays open and is refreshed, so that nobody can join another fleet from it.</summary>
    private void Join(QVAlliance fleet) => AllianceMenuPanel.Join(fleet, () =>
    {
        if (this.IsAlive() && ShowsFleets) fleetsList.Refresh(RankedFleets(), OpenFleet);
    });

    /// <summary>
    /// The best fleets; in a tournament's finals its divisions, one after the other. A world that began in the finals
    /// has no divisions yet.
    /// </summary>
    private static List<QVAlliance> GetTopAlliances()
    {
        var all = AllianceManager.Instance.GetTopAlliances();
        if (!TournamentManager.IsLastTournamentPhase) return all;
        var finalists = all.FindAll(static fleet => fleet.DivisionDesignId != 0);
        if (finalists.Count == 0) return all;
        return [.. finalists.OrderBy(static fleet => fleet.DivisionDesignId)
            .ThenByDescending(static fleet => fleet.Score)];
    }

    private static void JumpToRank(ListView view, int count)
    {
        if (count > 0 && view.Get<RecyclingList>() is { } list)
            list.JumpTo(Math.Clamp(leaderboardDisplayRankPosition, 0, count - 1));
    }

    private void DownloadLeaderboards()
    {
        var now = SharedManager.CurrentTime();
        monthText.Text = now.ToString("MMMM", CultureInfo.InvariantCulture).Translate().CapitalizeFirst().WithColon();
        yearText.Text = now.Year.ToString(CultureInfo.InvariantCulture).WithColon();
        var users = UserManager.Instance;
        users.DownloadPlayerLeaderboards(highest: 0, Places, failure => Arrived(LadderMenuTab.TopCaptains, failure));
        users.DownloadPlayerLeaderboardsSeasonal(from: 1, Places,
            failure => Arrived(LadderMenuTab.TopCaptainsSeasonal, failure));
        AllianceManager.Instance.DownloadAllianceLeaderboards(skip: 0, Places,
            failure => Arrived(LadderMenuTab.TopAlliances, failure));
        AllianceManager.Instance.DownloadAllianceLeaderboardsSeasonal(from: 1, Places,
            failure => Arrived(LadderMenuTab.TopAlliancesSeasonal, failure));
    }

    /// <summary>
    /// Called when a leaderboard has come or failed to. Another one that is open stays as it is, wherever it was
    /// scrolled to.
    /// </summary>
    private void Arrived(LadderMenuTab list, QVServerMessage? failure)
    {
        answers[list] = failure;
        if (View == list) ReloadLeaderboardView();
    }

    private void ShowLeaderboard(LadderMenuTab tab)
    {
        Show(Page.Leaderboards);
        Choose(leaderboardButtons, Array.IndexOf(Leaderboards, tab));
        ReloadLeaderboardView();
    }

    private void SubTabClicked(LadderMenuTab tab)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        OpenTab(tab, firstOpen: false);
    }
}
