/*
 * Starts at Unknown, so a status that nobody has set isn't taken for Excluded.
 */
namespace Quorvane.Game;

public enum MatchingStatus
{
    Unknown, Excluded, Inactive, Active,
}
