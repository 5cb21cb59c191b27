using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Below a member of the fleet: what the player's rank may do with them.</summary>
public sealed class MateMenu : Component, IPopup
{
    private const int IdleDays = 15;

    /// <summary>Where the arrow points, as a part of the row's width.</summary>
    private const float FaceAt = 0.26f;

    public SceneObject strip = null!;
    public SceneObject arrow = null!;
    public Label stateText = null!;
    public Button profileButton = null!;
    public Button approveButton = null!;
    public Button promoteButton = null!;
    public Button demoteButton = null!;
    public Image promoteIcon = null!, demoteIcon = null!;
    public Button founderButton = null!;
    public Button kickButton = null!;

    private AllianceMenuPanel panel = null!;
    private QVUser self = null!, member = null!;

    bool IPopup.IsOpen => true;

    public void Show(AllianceMenuPanel owner, QVUser viewer, QVUser chosen, SceneObject row)
    {
        panel = owner;
        self = viewer;
        member = chosen;
        // The menu is below the row, with an arrow to the face. At the list's end it is above the row.
        var corner = row.ToWorldPoint(new Vector3(row.Rect.X + row.Width * FaceAt, row.Rect.Y, 0));
        var at = Object.ToLocalPoint(new Vector2(corner.X, corner.Y));
        var list = owner.membersList.Object;
        var end = list.ToWorldPoint(new Vector3(list.Rect.X, list.Rect.Y, 0));
        arrow.Active = at.Y - strip.Height > Object.ToLocalPoint(new Vector2(end.X, end.Y)).Y - 1;
        strip.LocalPosition = new Vector3(at.X, arrow.Active ? at.Y : at.Y + row.Height + strip.Height, 0);
        Refresh();
    }

    public void Refresh()
    {
        var (rank, pending) = (member.AllianceMembership, member.PendingAllianceMembership);
        // While a new rank is waiting to be sent, the old one still decides, too.
        var lower = (rank < pending ? rank : pending) - 1;
        var higher = (rank > pending ? rank : pending) + 1;
        var isSelf = member.Id == self.Id;
        var isCandidate = rank == AllianceMembership.Candidate;
        // Captains that the computer plays can't be promoted, and in a fleet of theirs nothing can be changed.
        var isOurs = !isSelf && panel.QvAlliance is not { IsOfCaptains: true };
        var canPromote = isOurs && member.UserType != UserType.Mission;
        ShowState(isSelf);
        profileButton.Object.Active = isSelf || self.AllianceMembership > AllianceMembership.Candidate;
        founderButton.Object.Active = canPromote && self.MaySetRank(member, AllianceMembership.FleetAdmiral);
        approveButton.Object.Active = isCandidate && !isSelf;
        approveButton.Interactable = isOurs && self.MaySetRank(member, AllianceMembership.Ensign);
        promoteButton.Interactable = canPromote && higher < AllianceMembership.FleetAdmiral
            && self.MaySetRank(member, higher);
        demoteButton.Interactable = isOurs && lower >= AllianceMembership.Ensign && self.MaySetRank(member, lower);
        promoteButton.Object.Active = !approveButton.Object.Active;
        demoteButton.Object.Active = !approveButton.Object.Active;
        // Buttons that can't be used turn pale but keep their places, so that two presses in a row meet the same one.
        promoteIcon.Color = Shade(promoteButton);
        demoteIcon.Color = Shade(demoteButton);
        kickButton.Interactable = isOurs && self.MaySetRank(member, AllianceMembership.None);
    }

    private void CloseByHand()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        Close();
    }

    public void Close()
    {
        if (!this.IsAlive()) return;
        Object.Destroy();
        if (panel.IsAlive()) panel.CloseMembersOptionsPanel();
    }

    private static Color Shade(Button button) => Color.White.WithAlpha(button.Interactable ? 1 : 0.25f);

    private void ShowProfile() => Do(panel.ShowMemberProfile);
    private void Approve() => panel.ApproveMember(member);
    private void Promote() => panel.PromoteMember(member);
    private void Demote() => panel.DemoteMember(member);
    private void MakeFounder() => Do(panel.MakeMemberFounder);
    private void Kick() => Do(panel.KickMember);

    private void Do(Action<QVUser> action)
    {
        Close();
        action(member);
    }

    private void ShowState(bool isSelf)
    {
        var (state, color) = ("Active".Translate(), new Color(0, 1, 0));
        if (!isSelf && AllianceMenuMembersSelection.IsAway(member)) (state, color) = ("Away".Translate(), Markup.Red);
        else if (!isSelf && member.LastLoginDate > XmlValues.OriginDate
                && (SharedManager.CurrentTime() - member.LastLoginDate).TotalDays >= IdleDays)
            (state, color) = ("Idle".Translate(), new Color(0.5f, 0.5f, 0.5f));
        stateText.Text = state.Capitals();
        stateText.Color = color;
    }
}
