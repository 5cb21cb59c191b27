/*
 * Draws one row of a fleet's member list and answers its buttons. UpdateUI redraws the whole row
 * from Row, with ShowDays, ShowCooldown and GroundOf deciding the parts that depend on dates and
 * selection. It then compares the member's rank with the one remembered in shown, and Celebrate
 * animates a promotion. Those animations end in another UpdateUI, which restores the usual look.
 * ShowDays also leaves isInactive behind for the alert that explains the number of days.
 */
using System.Globalization;
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A member in a fleet's list.</summary>
public sealed class AllianceMenuMembersSelection : EnhancedScrollCellController<FleetMate>
{
    /// <summary>Days.</summary>
    private const int NewFor = 8, InactiveAfter = 14;
    /// <summary>
    /// Scale at which the rank icon starts before it shrinks back to 1.
    /// </summary>
    private const float Punch = 1.4f;
    private const double PunchTime = 0.2, BrightenTime = 0.3;

    private static readonly Color Gold = Color.Of(239, 195, 67), Gray = new(0.5f, 0.5f, 0.5f),
        Fresh = Color.Of(70, 208, 122);

    public Label indexText = null!;
    public Image ground = null!;
    public Face playerIcon = null!;
    public Image rim = null!;
    public Label playerNameText = null!;
    public Image rankIcon = null!;
    public Label playerRoleText = null!;
    public SceneObject daysJoinedPanel = null!;
    public Image daysJoinedIcon = null!;
    public Label daysJoinedText = null!;
    public Label crewDonatedText = null!;
    public Label suppliesDonatedText = null!;
    public Image trophyIcon = null!;
    public Label trophyText = null!;
    public SceneObject engagementCooldownPanel = null!;
    public Label engagementCooldownText = null!;
    public Button inspectButton = null!;

    /// <summary>
    /// Set by ShowDays and read by ShowDaysJoinedInfo, so that the explanation matches the number
    /// on display.
    /// </summary>
    private bool isInactive;

    /// <summary>The member in this row, and the rank that it shows.</summary>
    private (int Id, AllianceMembership Rank) shown;

    public QVUser ThisMemberUser => Row.Member;

    protected override object? Subject => Row.Member.Id;

    private static QVUser Me => UserManager.Instance.user;

    /// <summary>
    /// Whether a member was last seen before the previous month began. The world's own captains never log in, yet
    /// always play.
    /// </summary>
    public static bool IsAway(QVUser member)
    {
        var now = SharedManager.CurrentTime();
        // On 15 March the limit is 1 February: a login on 31 January counts as away, one on 1
        // February doesn't. Counting from the first of the month also works across years, as
        // January leads to 1 December.
        return member.LastLoginDate > XmlValues.OriginDate
            && member.LastLoginDate < new DateTime(now.Year, now.Month, 1).AddMonths(-1);
    }

    public void InspectShip()
    {
        // Prevents a second press while the visit starts. The next UpdateUI enables the button
        // again, except in the player's own row.
        inspectButton.Interactable = false;
        MatchStart.Inspect(ThisMemberUser.Id);
    }

    public void ShowDaysJoinedInfo() => Explain(isInactive ? "Days Inactive" : "Days Joined",
        isInactive
            ? "The number of days since this member's last visible activity."
            : "The number of days this member has been in the Fleet since joining.");

    public void ShowCrewsDonatedInfo() =>
        Explain("Crews Donated", "The amount of times this member has donated a crew to the Fleet.");
    public void ShowSuppliesDonatedInfo() => Explain("Resources Donated",
        "The value representing the amount of resources donated to the Fleet by this member.");

    public void ShowTrophyInfo()
    {
        // Must use the same condition as the icon and number in UpdateUI, or the alert would
        // explain the other figure.
        if (TournamentManager.IsLastTournamentPhase)
            Explain("Tournament Score", "The current amount of points currently accumulated by this member.");
        else Explain("Trophies", "The current amount of trophies possessed by this member.");
    }

    protected override void UpdateUI()
    {
        var member = ThisMemberUser;
        var rank = member.PendingAllianceMembership;
        var color = rank.MembershipColor();
        indexText.Text = Row.Place.ToString(CultureInfo.InvariantCulture);
        playerIcon.Show(member);
        playerNameText.Text = member.ShownName;
        playerNameText.Color = color;
        rim.Color = color;
        playerRoleText.Text = AllianceManager.GetMembershipString(rank).Translate();
        rankIcon.ShowRank(rank);
        ground.Color = GroundOf(member);
        if (member == Row.Panel.selectedMember)
        {
            // Resets the colour as well as the sprite, so that no tint from an earlier state
            // remains on the selected row.
            Get<Image>()!.Sprite = Sprites.Current.Find("cell.selected");
            Get<Image>()!.Color = Color.White;
        }
        else Get<Image>()!.ShowAsOwn(member.Id == Me.Id);
        inspectButton.Interactable = member.Id != Me.Id;
        crewDonatedText.Text = $"{member.CrewDonated}";
        suppliesDonatedText.Text = $"{member.AllianceSupplyDonation}";
        trophyIcon.Sprite = Sprites.Current.Find(TournamentManager.IsLastTournamentPhase ? "icon.star" : "icon.trophy");
        trophyText.Text = $"{(TournamentManager.IsLastTournamentPhase ? member.AllianceScore : member.ShownTrophy)}";
        trophyText.Color = IsAway(member) ? Gray : Color.White;
        ShowDays(member, rank);
        ShowCooldown(member);
        // Compares ranks only for the same member. A row that now shows somebody else must not
        // celebrate the difference between two people. The call comes after the drawing above,
        // because Celebrate takes the finished ground colour as its goal.
        if (shown.Id == member.Id && rank > shown.Rank) Celebrate(shown.Rank, color);
        // Remembered after the comparison, so that the redraw at the end of an animation finds
        // equal ranks and doesn't start it again.
        shown = (member.Id, rank);
    }

    private Color GroundOf(QVUser member)
    {
        // Selection wins over the player's own row, and that over absence: the player's own row is
        // gold even after a long absence.
        if (member == Row.Panel.selectedMember) return new Color(0, 1, 0);
        if (member.Id == Me.Id) return Gold;
        return IsAway(member) ? Gray : Color.White;
    }

    /// <summary>An accepted member brightens from grey, and the sign of a new rank pops.</summary>
    private void Celebrate(AllianceMembership before, Color color)
    {
        // Leaving the rank of candidate means acceptance. Name and picture then fade in from grey,
        // and the return skips the pop of the icon.
        if (before == AllianceMembership.Candidate)
        {
            playerNameText.Color = Gray;
            playerIcon.picture.Color = Gray;
            playerNameText.ColorTo(color, BrightenTime);
            playerIcon.picture.ColorTo(Color.White, BrightenTime).Then(UpdateUI);
            return;
        }
        rankIcon.Object.LocalScale = new(Punch, Punch, 1);
        rankIcon.Object.ScaleTo(Vector3.One, PunchTime).With(Ease.QuadOut);
        // Kept before the ground turns green, as it is the colour to fade back to.
        var usual = ground.Color;
        ground.Color = Fresh;
        // The row may have been chosen while its colour faded, so it is redrawn at the end.
        ground.ColorTo(usual, BrightenTime).Then(UpdateUI);
    }

    /// <summary>Members of the same fleet see how long this one can't join another war.</summary>
    private void ShowCooldown(QVUser member)
    {
        var left = member.EngagementCooldownEndDate - SharedManager.CurrentTime();
        // Both conditions must hold: the cooldown still runs, and the viewer shares the member's
        // fleet. OriginalQvUser, where set, stands for the viewer in place of Me.
        engagementCooldownPanel.Active = left > TimeSpan.Zero
            && (UserManager.OriginalQvUser ?? Me).AllianceId == member.AllianceId;
        engagementCooldownText.Text = string.Create(CultureInfo.InvariantCulture,
            $"{(left.TotalHours >= 1 ? $">{left.TotalHours:0}" : "<1")}{"hoursSymbol".Translate()}");
    }

    /// <summary>Marks new members, and those who haven't been seen for long.</summary>
    private void ShowDays(QVUser member, AllianceMembership rank)
    {
        var now = SharedManager.CurrentTime();
        var hasBeenOnline = member.LastLoginDate > XmlValues.OriginDate;
        var joined = (int)(now - member.AllianceJoinDate).TotalDays;
        // Without a login date this is 0, so such members never count as inactive.
        var unseen = hasBeenOnline ? (int)(now - member.LastLoginDate).TotalDays : 0;
        isInactive = unseen > InactiveAfter;
        // New means 0 to 7 full days since joining. A fleet admiral is never marked as new.
        var isNew = rank != AllianceMembership.FleetAdmiral && joined < NewFor;
        daysJoinedPanel.Active = isInactive || isNew;
        // Comes first because whoever is away is inactive too: the limit lies at least a month's
        // length back, well over 14 days. After 20 unseen days the branch below passes on 6.
        if (IsAway(member)) daysJoinedText.Text = ">1mo".Translate();
        // Only the days beyond those that anybody may be away are shown.
        else if (isInactive)
            daysJoinedText.Text = SharedManager.ConvertTimeToInactivityDateString(unseen - InactiveAfter);
        else daysJoinedText.Text = joined.ToString(CultureInfo.InvariantCulture);
        // Inactivity takes precedence over newness here and in the icon, so a new member who has
        // been unseen for 15 days is shown as inactive.
        daysJoinedText.Color = isInactive ? Gray : Fresh;
        daysJoinedIcon.SetImageSprite(SpriteDesign.ByKey(isInactive ? "InactiveIcon" : "NewJoinIcon"));
    }

    private static void Explain(string title, string text) =>
        AlertController.ShowAlert(title.Translate(), text.Translate());
}
