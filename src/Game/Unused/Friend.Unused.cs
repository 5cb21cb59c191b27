/*
 * Records how one player stands to another, with dates and a count of unread messages. The Can
 * methods compare this side's FriendType with that of the inverse record, which the caller must
 * supply. They only answer whether a step is allowed and change nothing.
 */
namespace Quorvane.Game;

/// <summary>One side of a relationship between two players.</summary>
public class Friend : QVObject
{
    private DateTime lastLoginDate;

    public int Id { get; set; }
    [NotXml] public int UserId { get; set; }
    public int FriendUserId { get; set; }

    /// <summary>The date of the last change. The server sends it, but never accepts it from a game.</summary>
    [XmlReadOut] public DateTime DateUpdated { get; set; }
    public FriendType FriendType { get; set; }
    [XmlReadOut] public DateTime LastInteractionDate { get; set; }
    public int UnreadMessages { get; set; }

    public DateTime LastLoginDate
    {
        // Reading cuts off the fraction of a second, so 12:30:45.678 gives 12:30:45. The new date
        // also loses its kind.
        get => new(lastLoginDate.Year, lastLoginDate.Month, lastLoginDate.Day, lastLoginDate.Hour, lastLoginDate.Minute,
            lastLoginDate.Second);
        set => lastLoginDate = value;
    }

    /// <summary>
    /// Unlike the other two checks, this one also passes when the other side is already a Friend.
    /// </summary>
    public bool CanApprove(Friend inverseFriend) =>
        FriendType == FriendType.Approval
        && inverseFriend.FriendType is (FriendType.Friend or FriendType.Invited or FriendType.Approval);

    public bool CanReject(Friend inverseFriend) => FriendType == FriendType.Approval && IsOpen(inverseFriend);
    /// <summary>
    /// Cancelling belongs to the side marked Invited, rejecting to the side marked Approval.
    /// </summary>
    public bool CanCancel(Friend inverseFriend) => FriendType == FriendType.Invited && IsOpen(inverseFriend);

    private static bool IsOpen(Friend other) => other.FriendType is FriendType.Invited or FriendType.Approval;
}
