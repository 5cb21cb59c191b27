/*
 * Numbers the kinds of vote from Vote, 0, to ApproveLog, 6.
 */
namespace Quorvane.Game;

public enum UGCVoteType
{
    Vote, Report, Ban, BanLog, UnbanLog, DeleteLog, ApproveLog,
}
