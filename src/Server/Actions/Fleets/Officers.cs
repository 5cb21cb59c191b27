using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Decisions of members about each other. What counts is the rank of the member who is playing, aboard the starbase as
/// at home. Fleets of captains are run by the captains alone.
/// </summary>
internal static class Officers
{
    [Action("/AllianceService/ApproveApplicant", Right = nameof(AlliancePermissions.canApprove))]
    public static Reply Approve(Ask ask)
    {
        var applicant = ask.Int("applicantUserId");
        // Another officer may have accepted the player first, and promoted them since.
        if (ask.World.User(applicant) is not { AllianceMembership: > AllianceMembership.Ensign })
            Set(ask, applicant, AllianceMembership.Ensign);
        return [];
    }

    [Action("/AllianceService/SetMembership", Right = nameof(AlliancePermissions.canApprove))]
    public static Reply SetMembership(Ask ask)
    {
        Set(ask, ask.Int("userId"), ask.Enum<AllianceMembership>("allianceMembership"));
        return [];
    }

    private static void Set(Ask ask, int userId, AllianceMembership rank)
    {
        var (fleet, self) = (ask.Fleet, ask.Member);
        if (userId == self.Id || ask.World.User(userId) is not { } found
                || found.UserType == UserType.UserTypeAlliance || found.AllianceId != fleet.AllianceId)
            throw new Refusal("This player isn't a member of your fleet.");
        var member = ask.Of(found.Id).Player;
        // A double click, or another officer, has already set this rank.
        if (member.AllianceMembership == rank) return;
        if (!self.MaySetRank(member, rank) || CaptainFleets.Has(ask, fleet)
                || rank > AllianceMembership.Ensign && ask.World.Captains.HasApplied(member.Id))
            throw Denied();
        if (rank == AllianceMembership.None)
        {
            Fleets.CheckStillCandidate(ask, member);
            Fleets.Leave(ask, member, member.AllianceMembership == AllianceMembership.Candidate
                ? "{0} has been rejected"
                : "{0} has been kicked");
        }
        else
        {
            if (rank == AllianceMembership.FleetAdmiral)
                Fleets.Promote(ask, fleet, self, AllianceMembership.ViceAdmiral);
            Fleets.Promote(ask, fleet, member, rank);
        }
    }

    public static Refusal Denied() => new(AlliancePermissions.PermissionObstacle);
}
