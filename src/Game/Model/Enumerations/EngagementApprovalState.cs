/*
 * Tells approved from pending engagements; None is the default, 0.
 */
namespace Quorvane.Game;

public enum EngagementApprovalState
{
    None, Approved, Pending,
}
