/*
 * Manages the members of the shown fleet: choosing, approving, promoting, demoting and dismissing
 * them, and handing over command. A tap on a row opens a MateMenu; promoting or demoting first
 * changes PendingAllianceMembership, and a one-second timer, restarted by each tap, sends the last
 * value in one request. AllianceMembership follows when the server accepts or a pushed message
 * brings news, so the two ranks differ while a change is open. Choosing a member, closing the
 * options, kicking and closing the menu first call CheckIfNeedUpdateMembership, so that a waiting
 * change is sent and not lost.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The members, and what the player's rank may do with them.</summary>
public sealed partial class AllianceMenuPanel
{
    /// <summary>Seconds in which further taps become part of the same change.</summary>
    private const double SendDelay = 1;

    public ListView membersList = null!;
    public AllianceMenuMemberProfile memberProfilePanel = null!;

    /// <summary>
    /// Kept in the order of the rows, so an index here is also a row of the list. ShowMembers
    /// replaces it as a whole.
    /// </summary>
    private List<QVUser> allianceMembers = [];
    /// <summary>
    /// Null until a member is first chosen, and not reset when the menu closes, so other methods
    /// read it through OrNull or IsAlive.
    /// </summary>
    private MateMenu? mateMenu;

    /// <summary>The member whose new rank is waiting to be sent.</summary>
    private QVUser? updatingMember;
    /// <summary>
    /// The running SendSoon. A new tap or an early send stops it, so no two sends wait at once.
    /// </summary>
    private GameTask? waiting;

    /// <summary>The member whose options are open.</summary>
    public QVUser? selectedMember { get; private set; }

    public void MemberSelected(QVUser member)
    {
        // Must come before the pending rank is reset below, or tapping the same member again
        // within the second would drop the change.
        CheckIfNeedUpdateMembership();
        // Those above Ensign may choose anyone in their fleet, others only themselves.
        var mayChoose = member.Id == Self.Id || Self.AllianceMembership > AllianceMembership.Ensign;
        if (member.AllianceId != Self.AllianceId || !mayChoose) return;
        SoundManager.Instance.PlaySound("menuOpen.ogg");
        member.PendingAllianceMembership = member.AllianceMembership;
        selectedMember = member;
        mateMenu = Templates.Current.Get("MateMenu").Make<MateMenu>(Object.Parent!);
        // MakeRoomBelow needs the menu's height, so the menu is made first. Show then needs the
        // row's cell, and First throws if no active cell shows this member.
        MakeRoomBelow(allianceMembers.IndexOf(member));
        mateMenu.Show(this, Self, member, Cells.First(cell => cell.ThisMemberUser == member).Object);
        UpdateAllianceMembers();
    }

    public void CloseMembersOptionsPanel()
    {
        CheckIfNeedUpdateMembership();
        selectedMember = null;
        UpdateAllianceMembers();
    }

    /// <summary>
    /// Redraws active rows and open options from the same member objects. When members leave or
    /// their order changes, ShowMembers is needed instead.
    /// </summary>
    public void UpdateAllianceMembers()
    {
        foreach (var cell in Cells) cell.RefreshCellView();
        mateMenu.OrNull()?.Refresh();
    }

    /// <summary>Updates what a member has done for the fleet.</summary>
    private void UpdateMember(QVUser newest)
    {
        // Matched by id, because the news may carry another object for the same player. Only the
        // two figures are copied, so the rank stays as it is here.
        if (allianceMembers.Find(member => member.Id == newest.Id) is not { } member) return;
        member.AllianceSupplyDonation = newest.AllianceSupplyDonation;
        member.CrewDonated = newest.CrewDonated;
        UpdateAllianceMembers();
    }

    public void ApproveMember(QVUser member)
    {
        // Shown before the answer comes, and sent without the delay that ChangeRank has.
        member.PendingAllianceMembership = AllianceMembership.Ensign;
        UpdateAllianceMembers();
        AllianceManager.Instance.ApproveMember(member.Id,
            error => UpdateMembershipComplete(error, member, AllianceMembership.Ensign), member);
    }

    // The buttons are off where the next rank is out of reach.
    public void PromoteMember(QVUser member) => ChangeRank(member, member.PendingAllianceMembership + 1);
    /// <summary>
    /// Both count from the pending rank, not the held one, so two quick taps move a member two
    /// ranks.
    /// </summary>
    public void DemoteMember(QVUser member) => ChangeRank(member, member.PendingAllianceMembership - 1);

    public void MakeMemberFounder(QVUser member)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        Ask("Are you sure you want to make {0} the Fleet Admiral of the Fleet? You will lose Fleet Admiral privileges and become a Vice Admiral instead.",
            member, () =>
            {
                member.PendingAllianceMembership = AllianceMembership.FleetAdmiral;
                UpdateMembershipOnServer(member, () =>
                {
                    // Runs only after the server has accepted, and before the main page is shown,
                    // because its buttons depend on this rank.
                    Self.AllianceMembership = AllianceMembership.ViceAdmiral;
                    ShowMainPanel(playClickSound: false);
                });
            });
    }

    public void KickMember(QVUser member)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Left alone, the timer could send a waiting rank after the dismissal.
        CheckIfNeedUpdateMembership();
        var isCandidate = member.AllianceMembership == AllianceMembership.Candidate;
        Ask("Are you sure you want to kick {0} from the Fleet?", member, () =>
        {
            AlertController.ShowWaitPanel("Please wait...".Translate());
            AllianceManager.Instance.SetMembership(member.Id, nameof(AllianceMembership.None),
                error => ConfirmKick(error, member), isCandidate);
        });
    }

    public void ConfirmKick(QVServerMessage? error, QVUser kickedMember)
    {
        AlertController.HideWaitPanel();
        if (error != null) AlertController.ShowRefusal(error);
        else KickSuccessful(kickedMember);
    }

    /// <summary>The news can come before the answer.</summary>
    public void KickSuccessful(QVUser kickedMember)
    {
        // The answer and the pushed news both lead here. The first removes the member, so the
        // second stops at this line and the count falls from 30 to 29, not to 28.
        if (!allianceMembers.Contains(kickedMember)) return;
        mateMenu.OrNull()?.Close();
        kickedMember.AllianceMembership = AllianceMembership.None;
        // With no fleet id, MemberSelected ignores this member from now on.
        kickedMember.AllianceId = 0;
        QvAlliance!.NumberOfMembers--;
        QvAlliance.Trophy -= kickedMember.ShownTrophy;
        ShowMembers([.. allianceMembers.Where(member => member != kickedMember)]);
        UpdateAllianceInfo();
    }

    public void ShowMemberProfile(QVUser member)
    {
        AlertController.ShowWaitPanel("Please wait...".Translate());
        AllianceManager.Instance.GetAllianceUser(member.Id, ShowMemberProfileComplete);
    }

    public void ShowMemberProfileComplete(QVServerMessage? error, QVUser? user)
    {
        AlertController.HideWaitPanel();
        // An answer without a user counts as a failure even if it brings no error; the alert then
        // has an empty message.
        if (error != null || user == null)
        {
            AlertController.ShowAlert("Oops".Translate(), error?.Message ?? "", isError: true);
            return;
        }
        ShowPage(memberProfilePanel.Object, "Fleet");
        memberProfilePanel.UpdateProfile(user);
    }

    /// <summary>Sends a new rank without waiting for further taps.</summary>
    public void CheckIfNeedUpdateMembership()
    {
        if (updatingMember is not { } member) return;
        // Cleared before sending, so that a second call finds nothing to send.
        updatingMember = null;
        waiting?.Stop();
        // A promotion taken back within the second ends at the held rank, and nothing is sent.
        if (member.PendingAllianceMembership != member.AllianceMembership) UpdateMembershipOnServer(member);
    }

    /// <summary>A refusal leaves everything as it was.</summary>
    /// <param name="rank">The rank that was asked for. By now further taps may have chosen another one.</param>
    public void UpdateMembershipComplete(QVServerMessage? error, QVUser member, AllianceMembership rank)
    {
        if (error != null) AlertController.ShowRefusal(error);
        else member.AllianceMembership = rank;
        UpdateAllianceMembers();
    }

    /// <summary>
    /// A member out of view may have no cell here.
    /// </summary>
    private IEnumerable<AllianceMenuMembersSelection> Cells =>
        membersList.Object.GetAll<AllianceMenuMembersSelection>().Where(static cell => cell.Object.ActiveInScene);

    /// <summary>
    /// Lists the members, whom the server has ordered by rank. In the finals of a tournament, those with the same rank
    /// are ordered by what each has done for it.
    /// </summary>
    private void ShowMembers(List<QVUser> members)
    {
        // The sort is stable, so members with equal rank and score keep the server's order.
        if (TournamentManager.IsLastTournamentPhase)
            members = [.. members.OrderByDescending(static member => member.AllianceMembership)
                .ThenByDescending(static member => member.AllianceScore)];
        // Outside the finals this changes the caller's own list, which must not be needed
        // unchanged afterwards.
        members.RemoveAll(static member => member.UserType == UserType.UserTypeAlliance);
        // A list without the player, such as another fleet's, passes no rank on.
        if (members.Find(static member => member.Id == Self.Id) is { } self)
            AllianceManager.TakeRank(self.Id, self.AllianceMembership);
        allianceMembers = members;
        membersList.Refresh(members.Select((member, index) => new FleetMate(index + 1, member, this)).ToList(),
            static row => row.Panel.MemberSelected(row.Member));
        FleetFigures.Stand(photographed, members);
    }

    /// <summary>Scrolls until the options fit below the row, as far as the list goes.</summary>
    private void MakeRoomBelow(int row)
    {
        var list = membersList.Get<RecyclingList>()!;
        list.StopMovement();
        // The smallest offset at which the options fit. If row 9 starts at 396, row 10 at 440, the
        // gap is 4, the options are 60 high and the list 300, it is 440 - 4 + 60 - 300 = 196. An
        // offset of 100 becomes 196, 250 stays, and 420 becomes 396. Clamp throws if the row and
        // the options together are higher than the list.
        var needed = list.TopOf(row + 1) - list.Gap + mateMenu!.strip.Height - list.Object.Height;
        list.Along = Math.Min(Math.Clamp(list.Along, needed, list.TopOf(row)), list.Farthest);
    }

    private void ChangeRank(QVUser member, AllianceMembership rank)
    {
        member.PendingAllianceMembership = rank;
        updatingMember = member;
        // Each tap starts the delay again: taps at 0, 0.6 and 1.2 seconds give one request at
        // about 2.2 seconds.
        waiting?.Stop();
        waiting = Run(SendSoon());
        UpdateAllianceMembers();
    }

    private IEnumerator<Wait> SendSoon()
    {
        yield return Wait.Seconds(SendDelay);
        // Cleared first, so that the call below does not stop the task it runs in.
        waiting = null;
        CheckIfNeedUpdateMembership();
    }

    /// <summary>
    /// The optional action runs only if the server accepts, after the member's rank has been
    /// updated.
    /// </summary>
    private void UpdateMembershipOnServer(QVUser member, Action? then = null)
    {
        var rank = member.PendingAllianceMembership;
        AllianceManager.Instance.SetMembership(member.Id, rank.ToString(), error =>
        {
            UpdateMembershipComplete(error, member, rank);
            if (error == null) then?.Invoke();
        }, shown: member);
    }

    /// <summary>
    /// Shows a member's new rank. Another officer may have changed it,
    /// or the player's own change was pushed before its answer came.
    /// </summary>
    private void TakeRank(QVUser member, AllianceMembership rank)
    {
        if (rank == AllianceMembership.None)
        {
            KickSuccessful(member);
            return;
        }
        // Compared before the held rank changes. If both ranks are Ensign, the news moves both; if
        // the player has already chosen another rank, that choice stays pending.
        if (member.PendingAllianceMembership == member.AllianceMembership) member.PendingAllianceMembership = rank;
        member.AllianceMembership = rank;
        UpdateAllianceMembers();
    }

    private static void Ask(string question, QVUser member, Action then) =>
        AlertController.ShowOptionPanel("Fleet Membership".Translate(),
            question.Filled(Markup.Plain(member.ShownName)),
            yes =>
            {
                if (yes) then();
            }, countdownTime: TimeToThink);
}

/// <summary>
/// One row of the list. Place counts from 1, and Panel lets the static tap handler reach
/// MemberSelected.
/// </summary>
public sealed record FleetMate(int Place, QVUser Member, AllianceMenuPanel Panel);
