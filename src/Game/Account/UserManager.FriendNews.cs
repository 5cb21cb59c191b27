namespace Quorvane.Game;

public partial class UserManager
{
    /// <summary>The number of the latest news of friends, for <see cref="Received.IsNewer"/>.</summary>
    private int latestFriendNews;

    /// <summary>What another player has done to the relation, as the server pushes it.</summary>
    private void TakeFriendNews((QVMessage Message, bool IsPusher) news)
    {
        var message = news.Message;
        if (!news.IsPusher || message.MessageType != MessageType.Private) return;
        FriendNews++;
        latestFriendNews = Received.Note();
        switch (message.ActivityType)
        {
            case ActivityType.Invited when message.ActivityArgument.Length > 0:
                ParseXMLFriend(message.ActivityArgument);
                break;
            case ActivityType.FriendRequestAccept when Relation(message.UserId) is { } friend:
                friend.FriendType = FriendType.Friend;
                RaiseFriendsChanged();
                break;
            case ActivityType.Unfriended or ActivityType.FriendRequestDecline
                or ActivityType.FriendRequestCancel when Relation(message.UserId)
                    is { FriendType: not FriendType.Ignore } friend:
                userFriends.Remove(friend);
                RaiseFriendsChanged();
                break;
        }
    }
}
