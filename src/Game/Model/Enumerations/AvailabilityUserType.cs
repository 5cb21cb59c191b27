/*
 * Tells normal from alliance users; the default 0 has no name.
 */
namespace Quorvane.Game;

public enum AvailabilityUserType
{
    NormalUser = 1, AllianceUser = 2,
}
