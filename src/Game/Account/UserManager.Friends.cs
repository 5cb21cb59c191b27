namespace Quorvane.Game;

public partial class UserManager
{
    /// <summary>Friends, open requests in either direction and blocked players.</summary>
    public List<QVFriend> userFriends { get; private set; } = [];

    /// <summary>Whether the server has sent the list since the login. Before that an empty one says nothing.</summary>
    public bool HasFriendList { get; private set; }

    /// <summary>
    /// Counts the player's changes to these relations and the news of them. A list that was asked for
    /// before the last of them is out of date.
    /// </summary>
    internal int FriendNews { get; set; }

    public void GetFriends(QVSDownloadCompletionHandler? handler = null)
    {
        var known = FriendNews;
        Call("/UserService/ListFriends").With("UserId", user.Id).Token().Read<FriendContainer>("Friends", all =>
        {
            // Checked first: an open conversation marks the new list's messages as read, which counts as news, too.
            var isOutdated = known != FriendNews;
            // An outdated list is better than none: the next request may fail.
            if (!isOutdated || !HasFriendList) TakeFriends(all);
            if (isOutdated) GetFriends();
        }).Send(Named(handler, "ListFriends"));
    }

    /// <summary>A blocked player isn't a friend; an open request counts.</summary>
    public bool IsCurrentUserFriendsWithUser(int userId) =>
        userFriends.Exists(friend => friend.FriendUserId == userId && friend.FriendType != FriendType.Ignore);

    /// <param name="done">Reports a refusal; if null, the refusal is shown here.</param>
    public void AddFriend(int friendUserId, Action<QVServerMessage?>? done = null) =>
        Call("/UserService/AddFriend2").Shared().With("friendUserId", friendUserId).Token().Post()
            .Read<QVFriend>("Friend", TakeFriend).Send(done ?? ShowFailure);

    public void AcceptFriend(int friendUserId) =>
        Change(FriendCall("/UserService/AcceptFriendRequest", friendUserId), Relation(friendUserId), FriendType.Friend);
    public void DeclineFriend(int friendUserId) =>
        Change(FriendCall("/UserService/DeclineFriendRequest", friendUserId), Relation(friendUserId),
            relation: null);
    public void CancelFriend(int friendUserId) =>
        Change(FriendCall("/UserService/CancelFriendRequest", friendUserId), Relation(friendUserId),
            relation: null);

    public void RemoveFriend(int friendUserId) =>
        Change(FriendCall("/UserService/RemoveFriend", friendUserId), Relation(friendUserId), relation: null,
            () => MessageManager.removeFriendDelegate.Raise(friendUserId));

    /// <summary>Takes a relation that the server pushed.</summary>
    public void ParseXMLFriend(string xml) => TakeFriend(QVObject.Deserialize<QVFriend>(xml));

    private void TakeFriend(QVFriend newest)
    {
        if (Received.IsNewer(latestFriendNews))
        {
            GetFriends();
            return;
        }
        FriendNews++;
        var known = userFriends.Find(friend => friend.Id == newest.Id) ?? Relation(newest.FriendUserId);
        if (known != null) userFriends.Remove(known);
        userFriends.Add(newest);
        RaiseFriendsChanged(newest);
    }

    private void TakeFriends(FriendContainer all)
    {
        userFriends = all.friends;
        HasFriendList = true;
        RaiseFriendsChanged();
    }

    /// <param name="newest">A new friend or request; null after other changes.</param>
    private static void RaiseFriendsChanged(QVFriend? newest = null)
    {
        MessageManager.newFriendDelegate.Raise(newest);
        blockedFriendsUpdatedDelegate.Raise();
    }

    private QVFriend? Relation(int userId) => userFriends.Find(friend => friend.FriendUserId == userId);

    private ServerCall FriendCall(string path, int friendUserId) =>
        CallByPath(path).With("friendUserId", friendUserId).Token().Post();

    /// <summary>
    /// Shows a change at once. If the server refuses it, the player is told why, and the list is requested: the other
    /// player may have changed it, too.
    /// </summary>
    /// <param name="relation">Null ends the relation.</param>
    private void Change(ServerCall call, QVFriend? friend, FriendType? relation, Action? done = null)
    {
        FriendNews++;
        if (friend != null)
        {
            if (relation is { } type)
            {
                friend.FriendType = type;
                if (!userFriends.Contains(friend)) userFriends.Add(friend);
            }
            else userFriends.Remove(friend);
            RaiseFriendsChanged();
        }
        call.Failed(failure =>
        {
            GetFriends();
            ShowFailure(failure);
        }).Send((_, success, _) =>
        {
            if (success) done?.Invoke();
        });
    }
}
