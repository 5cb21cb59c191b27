/*
 * Tells an initial hazard from an interval one, with None as zero.
 */
namespace Quorvane.Game;

public enum HazardCategory
{
    None, Initial, Interval,
}
