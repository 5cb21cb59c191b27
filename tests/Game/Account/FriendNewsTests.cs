using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Tests;

public sealed class FriendNewsTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(FriendType.Invited, ActivityType.FriendRequestAccept, FriendType.Friend)]
    [InlineData(FriendType.Invited, ActivityType.FriendRequestDecline, null)]
    [InlineData(FriendType.Approval, ActivityType.FriendRequestCancel, null)]
    [InlineData(FriendType.Friend, ActivityType.Unfriended, null)]
    [InlineData(FriendType.Ignore, ActivityType.Unfriended, FriendType.Ignore)]
    [InlineData(FriendType.Friend, ActivityType.Replay, FriendType.Friend)]
    public void News_of_what_others_do_changes_the_friend_list(FriendType before, ActivityType news, FriendType? after)
    {
        UserManager.Instance.userFriends.Add(new QVFriend { Id = 4, FriendUserId = 7, FriendType = before });
        Tell(news, isPusher: false);
        Assert.Equal(before, UserManager.Instance.userFriends.Single().FriendType);
        Tell(news, isPusher: true);
        Assert.Equal(after, UserManager.Instance.userFriends.SingleOrDefault()?.FriendType);
    }

    [Fact]
    public void A_pushed_friend_request_replaces_the_known_record()
    {
        UserManager.Instance.userFriends.Add(new QVFriend { Id = -1, FriendUserId = 7 });
        Tell(ActivityType.Invited, isPusher: true,
            """<Friend Id="9" FriendUserId="7" FriendType="Approval" Name="Ada" />""");
        var friend = UserManager.Instance.userFriends.Single();
        Assert.Equal((9, FriendType.Approval, "Ada"), (friend.Id, friend.FriendType, friend.Name));
    }

    /// <summary>Without any list, pages would wait for one until they are closed.</summary>
    [Fact]
    public void An_outdated_friend_list_is_better_than_none()
    {
        var requests = 0;
        using var gate = new ManualResetEventSlim();
        using var server = new WebStub(_ =>
        {
            if (Interlocked.Increment(ref requests) > 1) return new WebAnswer("", Status: 502);
            gate.Wait();
            return """<ListFriends><Friends><Friend Id="4" FriendUserId="8" FriendType="Friend" /></Friends></ListFriends>""";
        });
        ServerAddress.Current = server.Url;
        UserManager.Instance.GetFriends();
        game.Until(() => requests == 1);
        Tell(ActivityType.Invited, isPusher: true, """<Friend Id="9" FriendUserId="7" FriendType="Approval" />""");
        gate.Set();
        game.Until(static () => UserManager.Instance.HasFriendList);
        Assert.Equal(8, UserManager.Instance.userFriends.Single().FriendUserId);
    }

    /// <summary>As in an open conversation, which marks its messages as read.</summary>
    [Fact]
    public void Reading_a_message_when_the_friend_list_arrives_doesnt_request_the_list_again()
    {
        using var server = new WebStub(static _ =>
            """<ListFriends><Friends><Friend Id="4" FriendUserId="8" UnreadMessages="1" /></Friends></ListFriends>""");
        ServerAddress.Current = server.Url;
        MessageManager.newFriendDelegate.Add(UserManager.Instance,
            static _ => MessageManager.Instance.CheckUnreadPrivateMessage(8));
        UserManager.Instance.GetFriends();
        game.Until(() => server.Calls.Count > 1 && !SimpleManager.IsAsking);
        Assert.Single(server.Calls, static call => call.Path.EndsWith("ListFriends", StringComparison.Ordinal));
    }

    private static void Tell(ActivityType news, bool isPusher, string argument = "") =>
        MessageManager.newMessageDelegate.Raise((new QVMessage
        {
            MessageType = MessageType.Private, ActivityType = news, ActivityArgument = argument, UserId = 7
        }, isPusher));
}
