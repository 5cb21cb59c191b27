/*
 * Ranks fleet members by rising number; Starbase stands apart at 100.
 */
namespace Quorvane.Game;

public enum AllianceMembership
{
    None = 0, Candidate = 1, Ensign = 2, Lieutenant = 3, Major = 4, Commander = 5, ViceAdmiral = 6, FleetAdmiral = 7,
    Starbase = 100,
}
