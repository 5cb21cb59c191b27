/*
 * Fills a leaderboard row from its RankedCaptain and leads from there to the captain's ship.
 * UpdateUI sets every part anew from Row, including colours and alignment, so nothing of a
 * previous captain remains. InspectShip hands over a way back to the same list and place.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A captain's place in a leaderboard; the player's own is green.</summary>
public sealed class TopCaptainsMenuItem : EnhancedScrollCellController<RankedCaptain>
{
    private static readonly Color Manager = new(1, 0, 1);

    public Label indexText = null!;
    public Face playerIcon = null!;
    public Label playerNameText = null!;
    public Image allianceIcon = null!;
    public Label allianceNameText = null!;
    public Label trophyText = null!;

    /// <summary>The championship score, which only the year's list has.</summary>
    public SceneObject championship = null!;
    public Label scoreText = null!;
    public Button inspectButton = null!;

    protected override object? Subject => Row.User.Id;

    protected override void UpdateUI()
    {
        var user = Row.User;
        indexText.Text = Row.Place.ToString(CultureInfo.InvariantCulture);
        playerNameText.Text = user.ShownName;
        // The first match decides: an admin who is also a community manager is red.
        playerNameText.Color = user switch
        {
            { IsAdmin: true } => Markup.Red,
            { IsCommunityManager: true } => Manager,
            _ => Color.White,
        };
        playerIcon.Show(user);
        // An alliance number of 0 means no fleet, so neither a badge nor a name is taken from the
        // user, whatever those fields hold.
        allianceIcon.ShowSmallBadge(user.AllianceId != 0 ? user.AllianceSpriteId : 0);
        allianceNameText.Text = user.AllianceId != 0 ? user.AllianceName : "";
        trophyText.Text = user.Trophy.ToString(CultureInfo.InvariantCulture);
        championship.Active = Row.IsYearly;
        scoreText.Text = user.ChampionshipScore.ToString(CultureInfo.InvariantCulture);
        // If there are two numbers, each follows its icon directly, or it would seem to belong to the other icon.
        trophyText.Align = Row.IsYearly ? Alignment.MiddleLeft : Alignment.MiddleRight;
        var isPlayer = user.Id == UserManager.Instance.user.Id;
        // Players cannot inspect themselves from here; their own row is highlighted instead.
        inspectButton.Interactable = !isPlayer;
        Get<Image>()!.ShowAsOwn(isPlayer);
    }

    private void InspectShip()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        var tab = Row.IsYearly ? LadderMenuTab.TopCaptainsSeasonal : LadderMenuTab.TopCaptains;
        var place = Row.Place;
        // Open wants the number of places above, so place 25 becomes 24 and the first place 0. Tab
        // and place are read before leaving, so the way back does not depend on what Row holds
        // later.
        MatchStart.Inspect(Row.User.Id, () => LadderMenuPanel.Open(tab, place - 1));
    }
}
