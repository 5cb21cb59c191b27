using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Aboard a starbase a member acts for the fleet, as far as their own rank allows.</summary>
internal sealed partial class Ask
{
    /// <summary>The call acts for the whole fleet, whose credits pay.</summary>
    public bool IsStarbase => Player.UserType == UserType.UserTypeAlliance;

    /// <summary>The player at the game: aboard the starbase the member at its helm.</summary>
    public QVUser Member => field ??= IsStarbase ? Starbases.AtHelm(this, Player) ?? throw LoggedOut() : Player;

    /// <summary>The player belongs to a fleet. A candidate already has its id, but no share in it.</summary>
    public bool IsInFleet => Player.AllianceId != 0 && Member.AllianceMembership > AllianceMembership.Candidate;

    /// <summary>
    /// The fleet that the player is a member of; 0 for everybody else, including candidates. Unlike
    /// <see cref="IsInFleet"/> it also works for a call that has ended the login.
    /// </summary>
    public int OwnFleetId =>
        PlayerId != 0 && Player.AllianceMembership > AllianceMembership.Candidate ? Player.AllianceId : 0;

    /// <summary>
    /// The player was in this fleet before that date: what was begun for another one belongs to neither.
    /// </summary>
    public bool WasInFleet(DateTime date) => IsInFleet && Player.AllianceJoinDate < date;

    /// <summary>Refuses what the rank doesn't allow. On one's own ship everything is allowed.</summary>
    public void Need(Predicate<AlliancePermissions> right)
    {
        if (IsStarbase && !right(Member.AlliancePermissions)) throw new Refusal(AlliancePermissions.PermissionObstacle);
    }

    /// <summary>
    /// Refuses an action aboard the starbase that needs another rank. Without a right it is closed there, unless it
    /// only reads.
    /// </summary>
    public void CheckPermission(ActionList.Entry action)
    {
        if (!IsStarbase) return;
        if (Member.AllianceId != Player.AllianceId || !Member.AlliancePermissions.canView) throw LoggedOut();
        if (!action.IsReadOnly) Need(action.Right ?? (static _ => false));
    }

    private static Refusal LoggedOut() => new("Please log in again.", ErrorCode.CriticalError);
}
