/*
 * Names the states of a user relation; an unset value reads as Friend.
 */
namespace Quorvane.Game;

public enum FriendType
{
    Friend, Ignore, Invited, Approval, Abuse, FacebookFriend, Unfriended,
}
