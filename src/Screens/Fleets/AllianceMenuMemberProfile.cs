/*
 * Fills the profile view from one QVUser and explains its figures in alerts. UpdateProfile does
 * the whole drawing and keeps nothing of the member, so it must be called again after the data
 * changes, and the same view can serve one member after another. Scores go through Tell, which
 * puts a translated title before a number. The permission lines are built anew from the
 * Permissions table on each call, and the Show methods open alerts through Explain.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One member: the career on the left, what the rank allows on the right.</summary>
public sealed class AllianceMenuMemberProfile : Component
{
    /// <summary>
    /// Pairs the title of each line with a function that reads its flag. The order here is the
    /// order on screen, and a further permission needs only another entry. Titles stay untranslated
    /// in this static table and are translated when drawn, so they follow the language in use at
    /// that moment.
    /// </summary>
    private static readonly (string Name, Func<AlliancePermissions, bool> Of)[] Permissions =
    [
        ("Deploy Crew", static may => may.canDeployCrew), ("Deploy Items", static may => may.canDeployItem),
        ("Move Rooms", static may => may.canMoveRoom), ("Remove Rooms", static may => may.canRemoveRoom),
        ("Build Rooms", static may => may.canBuildRoom), ("Research", static may => may.canResearch),
        ("Upgrade Ship", static may => may.canUpgradeShip), ("Buy Ammo", static may => may.canBuyAmmo),
        ("Discard Ammo", static may => may.canDiscardAmmo), ("Rush Ammo", static may => may.canSpeedUpAmmo),
        ("Rush Others", static may => may.canSpeedUpBuild), ("Edit AI", static may => may.canEditAI),
        ("Edit Fleet", static may => may.canEditAlliance), ("Edit Ship Appearance", static may => may.canPaint),
        ("Edit Squadrons", static may => may.canEditSquadrons),
        ("Improve Infrastructure", static may => may.canEditInfrastructure),
        ("Initiate Raids", static may => may.canRaidSystem), ("Initiate Invasions", static may => may.canInvadeSystem),
    ];

    public Image captainHeadIcon = null!;
    public Face playerIcon = null!;
    public Image leagueIcon = null!;
    public Image rankIcon = null!;
    public Label playerNameText = null!;
    public Label playerShipText = null!;
    public Label leagueText = null!;
    public Label playerRankText = null!;
    public SceneObject onlineLine = null!;
    public Label lastOnlineText = null!;
    public Label joinDateText = null!;
    public Label championshipScoreText = null!;
    public Label tournamentScoreText = null!;
    public Label resourceDonationScoreText = null!;
    public Label totalCrewsDonatedText = null!;
    public Label totalCrewsBorrowedText = null!;
    public SceneObject permissionsList = null!;
    public Template permissionLine = null!;

    /// <summary>
    /// Overwrites or empties each field even where the member lacks a value, since otherwise a
    /// league, ship or rank of the member shown before would remain.
    /// </summary>
    public void UpdateProfile(QVUser member)
    {
        var rank = member.AllianceMembership;
        var rankColor = rank.MembershipColor();
        // If any link of this chain is missing, the icon is given null instead of a sprite.
        captainHeadIcon.SetImageSprite(member.CaptainCharacterDesign?.PrimaryCharacterPart?.StandardSprite);
        playerIcon.Show(member);
        leagueIcon.SetImageSprite(member.QvLeague?.LogoSprite);
        rankIcon.ShowRank(rank);
        // The name passes through Markup.Plain because the label understands markup and the name
        // is a player's own text. The rank before it comes from the game and needs only
        // translation.
        playerNameText.Text =
            $"{AllianceManager.GetMembershipString(rank).Translate()} {Markup.Plain(member.ShownName)}";
        playerNameText.Color = rankColor;
        // An unknown ship design leaves the text empty. With "Lv." untranslated, a level 7 design
        // gives "Lv.7" followed by its name.
        playerShipText.Text = Designs.Find<ShipDesign>(member.ShipDesignId) is { } ship
            ? string.Create(CultureInfo.InvariantCulture, $"{"Lv.".Translate()}{ship.ShipLevel} {ship.ShipDesignName}")
            : "";
        leagueText.Text = member.QvLeague?.LeagueName ?? "";
        // Rankings start at 1, so 12 gives "#12", while 0 or less means no ranking and gives an
        // empty text.
        playerRankText.Text =
            member.UserRanking > 0 ? string.Create(CultureInfo.InvariantCulture, $"#{member.UserRanking}") : "";
        // Captains that the computer plays never log in, so they have no such date.
        var hasBeenOnline = member.LastLoginDate > XmlValues.OriginDate;
        // Without a login date the line is hidden and its text emptied. Otherwise the time since
        // the login is cut to whole seconds before it is put into words.
        onlineLine.Active = hasBeenOnline;
        // Translations may bring spaces of their own.
        lastOnlineText.Text = hasBeenOnline
            ? "Last Online {0} ago".Filled(SharedManager.ConvertTimeToString(
                    (int)(SharedManager.CurrentTime() - member.LastLoginDate).TotalSeconds, TimeFormat.Suffix,
                        showSeconds: false))
                .Replace("  ", " ", StringComparison.Ordinal)
            : "";
        joinDateText.Text = "Join Date".Translate().WithValue(member.AllianceJoinDate.ToMonthText(withDay: true));
        // Captains of missions have a score of -1, which keeps them out of the rankings.
        Tell(championshipScoreText, "Championship Score", Math.Max(0, member.ChampionshipScore));
        Tell(tournamentScoreText, "Tournament Score", member.AllianceScore);
        Tell(resourceDonationScoreText, "Resource Contribution Score", member.AllianceSupplyDonation);
        Tell(totalCrewsDonatedText, "Total Crews Donated", member.CrewDonated);
        Tell(totalCrewsBorrowedText, "Total Crews Borrowed", member.CrewReceived);
        // Lines of the previous call must go first, or the new ones would be added below them.
        permissionsList.DestroyChildren();
        // Each line is a copy of the template with "Yes" in lime or "No" in red. The colour is
        // markup inside the value, so the title keeps the label's own colour.
        foreach (var (name, of) in Permissions)
            permissionLine.Make<Label>(permissionsList).Text = name.Translate().WithValue(of(member.AlliancePermissions)
                ? $"<color=lime>{"Yes".Translate()}</color>"
                : $"<color=red>{"No".Translate()}</color>");
    }

    public void ShowTournamentScoreInfo() => Explain("Tournament Score", "Total points gained in current Tournament.");
    public void ShowChampionshipScoreInfo() =>
        Explain("Championship Score", "Total points gained in all Tournaments to date.");
    public void ShowResourceDonationScoreInfo() => Explain("Resource Contribution Score",
        "Combined resource contributions(supply/vorazir donations and raid loots) provided by this member since joining the Fleet.");
    public void ShowFleetPermissionsInfo() => Explain("Fleet Permissions",
        "Displays all Fleet-related permissions granted based on the assigned Fleet rank.");

    /// <summary>
    /// Expects the untranslated title, because it translates it itself; a translated one would be
    /// looked up a second time.
    /// </summary>
    private static void Tell(Label label, string title, int value) => label.Text = title.Translate().WithValue(value);
    private static void Explain(string title, string text) =>
        AlertController.ShowAlert(title.Translate(), text.Translate());
}
