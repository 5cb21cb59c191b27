/*
 * Answers what a member may do by comparing one stored rank with the lowest rank that has each
 * right. The rank is set through SetAllianceUserPermissions, and the properties compare anew at
 * each read, so a new rank counts at once. This relies on the numeric order of AllianceMembership:
 * moving a value there would shift rights here.
 */
namespace Quorvane.Game;

/// <summary>The rights of a member by rank. A higher rank has all rights of a lower one.</summary>
public sealed class AlliancePermissions
{
    public const string PermissionObstacle = "You don't have permission to perform this action!";

    private AllianceMembership rank;

    public bool canApprove => rank >= AllianceMembership.Lieutenant;
    /// <summary>
    /// TakeRank checks this after a change of rank: a player aboard the starbase who lacks it has
    /// to leave.
    /// </summary>
    public bool canView => rank >= AllianceMembership.Lieutenant;
    public bool canDeployCrew => rank >= AllianceMembership.Lieutenant;

    public bool canMoveRoom => rank >= AllianceMembership.Major;
    public bool canBuyAmmo => rank >= AllianceMembership.Major;
    public bool canEditAI => rank >= AllianceMembership.Major;

    public bool canKick => rank >= AllianceMembership.Commander;
    public bool canRemoveRoom => rank >= AllianceMembership.Commander;
    public bool canDiscardAmmo => rank >= AllianceMembership.Commander;
    public bool canDeployItem => rank >= AllianceMembership.Commander;
    public bool canBuildRoom => rank >= AllianceMembership.Commander;
    public bool canPaint => rank >= AllianceMembership.Commander;
    public bool canSpeedUpAmmo => rank >= AllianceMembership.Commander;
    public bool canEditSquadrons => rank >= AllianceMembership.Commander;
    public bool canMoveStarbase => rank >= AllianceMembership.Commander;
    public bool canRaidSystem => rank >= AllianceMembership.Commander;

    /// <summary>
    /// A Commander passes the checks above but fails from here on; a Vice Admiral passes these too.
    /// </summary>
    public bool canSpeedUpBuild => rank >= AllianceMembership.ViceAdmiral;
    public bool canUpgradeShip => rank >= AllianceMembership.ViceAdmiral;
    public bool canResearch => rank >= AllianceMembership.ViceAdmiral;
    public bool canEditAlliance => rank >= AllianceMembership.ViceAdmiral;
    public bool canEditInfrastructure => rank >= AllianceMembership.ViceAdmiral;
    public bool canInvadeSystem => rank >= AllianceMembership.ViceAdmiral;

    public void SetAllianceUserPermissions(AllianceMembership allianceMembership) => rank = allianceMembership;
}
