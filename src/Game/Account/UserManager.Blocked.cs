using Quorvane.Engine;

namespace Quorvane.Game;

public partial class UserManager
{
    /// <summary>The list of blocked players may have changed.</summary>
    [PerSession(From = nameof(NewSignal))] public static partial Signal blockedFriendsUpdatedDelegate { get; }

    public List<QVFriend> BlockedFriends =>
        userFriends.FindAll(static friend => friend.FriendType == FriendType.Ignore);

    public bool IsUserBlocked(int userId) => BlockedFriends.Exists(friend => friend.FriendUserId == userId);

    /// <summary>Whether a blocked player has said this, even aboard a starbase.</summary>
    public bool IsBlocked(QVMessage message) => IsUserBlocked(message.UserId) || IsUserBlocked(message.SpeakerId);

    /// <param name="messageId">The chat message that is reported; 0 when it is the player.</param>
    public void ReportUser(int friendUserId, int messageId) => Report(friendUserId, messageId).Send(ShowFailure);

    /// <summary>Hides a player from now on, and reports them.</summary>
    public void BlockUser(int friendUserId, int messageId, string name, QVFriend? friend = null) =>
        Change(Report(friendUserId, messageId),
            Relation(friendUserId) ?? friend
                ?? new QVFriend { Id = QVFriend.UnknownId, FriendUserId = friendUserId, Name = name },
            FriendType.Ignore);

    /// <summary>A friend who was blocked is no longer a friend when the block ends.</summary>
    public void UnBlockUser(int friendUserId) => Change(Unignore(friendUserId), Relation(friendUserId),
        relation: null);

    private ServerCall Unignore(int friendUserId) => FriendCall("/UserService/UnignoreUser", friendUserId);

    private ServerCall Report(int friendUserId, int messageId)
    {
        var call = Call(messageId == 0 ? "/UserService/ReportUser" : "/UserService/ReportUser2", nameof(ReportUser))
            .With("friendUserId", friendUserId);
        if (messageId != 0) call.With("messageId", messageId);
        return call.Token().Post().Read<QVFriend>("Friend", TakeFriend);
    }

    private static Signal NewSignal() => new();
}
