/*
 * Fills the profile panel for one player and keeps the parts that concern only the local player
 * hidden on other profiles. ShowMenu settles whose profile it is and hands the user to
 * UpdateProfile, which shows identity and career for everybody, then membership and ranking for
 * the local player alone. The ranking may come later, through rankingUpdateHandler, so closing or
 * destroying the panel invalidates that handler.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A player's profile: name, fleet, league, and the numbers of a career.</summary>
public sealed partial class UserProfileMenuPanel : MenuPanel
{
    public Image captainHeadIcon = null!;
    public Face playerIcon = null!;
    public Label playerNameText = null!;
    public SceneObject fleetPanel = null!;
    public Image fleetIcon = null!;
    public Label fleetNameText = null!;
    public Image leagueIcon = null!;
    public Label leagueText = null!;
    public Label playerRankText = null!;
    public Label playerShipText = null!;

    private QVSDownloadCompletionHandler? rankingUpdateHandler;

    /// <summary>The player whose profile opens. Null stands for the local player.</summary>
    public QVUser? viewedUser;

    private static QVUser Me => UserManager.Instance.user;

    public override void ShowMenu()
    {
        // The choice sticks: once null has become the local player, reopening shows the same user
        // until viewedUser is set again.
        viewedUser ??= Me;
        UpdateProfile(viewedUser);
        base.ShowMenu();
    }

    public void UpdateProfile(QVUser user)
    {
        ShowIdentity(user);
        ShowCareer(user);
        var isMe = user.Id == Me.Id;
        // The parent is switched, not the text, so whatever else sits under it disappears too.
        clientTierText.Object.Parent!.Active = isMe;
        subscriptionText.Object.Parent!.Active = isMe;
        playerRankText.Object.Active = isMe;
        playerRankText.Text = isMe ? "#" + "Updating...".Translate() : "";
        if (!isMe) return;
        ShowMembership(user);
        rankingUpdateHandler = new QVSDownloadCompletionHandler(Object, UpdatePlayerRankings);
        // Rankings that are already there go through the same handler, so both ways end in
        // UpdatePlayerRankings. Otherwise "#Updating..." stays until the download answers.
        if (UserManager.PlayerRankingsUpdated) rankingUpdateHandler.Invoke(message: "", success: true);
        else UserManager.Instance.GetPlayerRankings(rankingUpdateHandler);
    }

    /// <summary>
    /// The arguments aren't read: the text depends only on the ranking that viewedUser holds by
    /// now. A ranking of 12 gives "#12", and 0 gives an empty text. Needs viewedUser, which
    /// ShowMenu sets and UpdateProfile doesn't.
    /// </summary>
    public void UpdatePlayerRankings(string message, bool success, ErrorCode errorCode, string source) =>
        playerRankText.Text = viewedUser!.UserRanking > 0
            ? "#" + viewedUser.UserRanking.ToString(CultureInfo.InvariantCulture)
            : "";

    public override void CloseMenu()
    {
        base.CloseMenu();
        // Keeps a late answer from writing into a closed panel. The handler is null if only other
        // players' profiles were shown.
        rankingUpdateHandler?.Invalidate();
    }

    public void ShowTournamentScoreInfo() => Explain("Tournament Score", "Total points gained in current Tournament.");
    public void ShowChampionshipScoreInfo() =>
        Explain("Championship Score", "Total points gained in all Tournaments to date.");

    public void ShowFleetContributionScoreInfo() => Explain("Fleet Contribution Score",
        "Combined resource contributions(supply/vorazir donations and raid loots) provided to joined Fleets in entire career.");

    public void ShowClientTierInfo() =>
        Explain("Client Tier", "The current customer loyalty level that increases with every Vorazir pack purchases.");

    protected override void OnDestroyed() => rankingUpdateHandler?.Invalidate();

    private static void Explain(string title, string text) =>
        AlertController.ShowAlert(title.Translate(), text.Translate());

    private void ShowIdentity(QVUser user)
    {
        captainHeadIcon.SetImageSprite(user.CaptainCharacterDesign?.PrimaryCharacterPart?.StandardSprite);
        playerIcon.Show(user);

        // A candidate already carries the fleet's id without belonging to it, so an id of 7 with
        // the membership Candidate still hides the fleet.
        var isMember = user.AllianceId != 0 && user.AllianceMembership != AllianceMembership.Candidate;
        playerNameText.Text = AllianceManager.GetTitle(user) + user.ShownName;
        fleetPanel.Active = isMember;
        if (isMember)
        {
            fleetNameText.Text = user.AllianceName;
            fleetIcon.SetImageSprite(user.AllianceSprite);
        }
        leagueIcon.SetImageSprite(user.QvLeague?.LogoSprite);
        leagueText.Text = user.QvLeague?.LeagueName ?? "";
        // A ship of level 5 reads "Lv.5" and then its design's name; a user without a ship design
        // gets an empty text.
        playerShipText.Text =
            user.ShipDesign is { } ship ? $"{"Lv.".Translate()}{ship.ShipLevel} {ship.ShipDesignName}" : "";
    }
}
