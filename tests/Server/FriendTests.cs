using Quorvane.Game;

namespace Quorvane.Server.Tests;

public sealed class FriendTests : IDisposable
{
    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void Both_sides_know_what_they_are_to_each_other()
    {
        var (one, two) = (server.Player("device-of-one"), server.Player("device-of-two"));
        string Ask(TestPlayer who, string action, TestPlayer whom) =>
            who.Ask("/UserService/" + action, ("friendUserId", whom.Id)).Message;
        string Relation(TestPlayer of) =>
            System.Xml.Linq.XElement.Parse(of.Ask("/UserService/ListFriends", ("UserId", of.Id)).Text)
                    .Descendants("Friend").Select(static f => f.Attribute("FriendType")!.Value).SingleOrDefault()
            ?? "";

        Assert.NotEqual("", Ask(one, "AddFriend2", one));
        Assert.Equal("", Ask(one, "AddFriend2", two));
        Assert.Equal(("Invited", "Approval"), (Relation(one), Relation(two)));
        Assert.NotEqual("", Ask(one, "AcceptFriendRequest", two));
        Assert.Equal("", Ask(two, "AcceptFriendRequest", one));
        Assert.Equal(("Friend", "Friend"), (Relation(one), Relation(two)));
        // A player who was away reads it later. One without a name yet speaks as a captain, too.
        foreach (var side in new[] { one, two })
            Assert.Equal(("Captain", "We are friends now.", one.Id), server.As(side, static ask =>
                ask.World.All<QVMessage>(ask.PlayerId).Where(static line => line.MessageType == MessageType.Private)
                    .Select(static line => (line.UserName, line.MessageString, line.ToUserId)).Single()));

        var line = server.As(one, static ask => Messages.SayInPublic(ask, "public-en",
            Messages.Line(ask, ask.Player, MessageType.Public, "Buy my Vorazir!")).MessageId);
        Assert.Equal("", two.Ask("/UserService/ReportUser2", ("friendUserId", one.Id), ("messageId", line)).Message);
        Assert.Contains($"({one.Id}): Buy my Vorazir!", server.Log, StringComparison.Ordinal);
        Assert.Equal("Buy my Vorazir!",
            server.As(two, ask => ask.World.All<FriendActions.Complaint>(two.Id).Single().Text));
        Assert.Equal(("", "Ignore"), (Relation(one), Relation(two)));
        Assert.NotEqual("", Ask(one, "AddFriend2", two));
        Assert.Equal("", Ask(two, "UnignoreUser", one));
        Assert.Equal("", Ask(one, "AddFriend2", two));
        Assert.Equal("", Ask(two, "DeclineFriendRequest", one));
        Assert.Equal(("", ""), (Relation(one), Relation(two)));

        // Somebody who was blocked and has since deleted the account doesn't stay in the list.
        var gone = server.Player("device-of-three");
        Ask(one, "ReportUser2", gone);
        // Players whom they had blocked themselves are told neither that nor their name.
        Ask(gone, "ReportUser2", two);
        Assert.DoesNotContain(ChannelNames.Player(two.Id), server.As(gone, static ask =>
        {
            Players.Delete(ask);
            return ask.Pushed.ConvertAll(static news => news.Channel);
        }));
        Assert.Equal(("", ""), (Relation(one), Ask(one, "UnignoreUser", gone)));

        // Nobody would ever answer.
        var starbase =
            server.As(one, static ask => Starbases.Make(ask, Fleets.Make(ask, "The Rope Dancers", 0), "Harbour").Id);
        Assert.NotEqual("", one.Ask("/UserService/AddFriend2", ("friendUserId", starbase)).Message);
        // In an older world a starbase could ask somebody itself: that ends with the fleet, though nobody is at its
        // helm.
        server.As(one, ask =>
        {
            ask.World.Save(starbase,
                new QVFriend { Id = two.Id, FriendUserId = two.Id, FriendType = FriendType.Invited });
            return 0;
        });
        Assert.Equal("", one.Ask("/AllianceService/LeaveAlliance").Message);
        Assert.Equal(0, server.As(one, static ask => ask.Player.AllianceId));
    }

    /// <summary>This way players who know nobody can try a rule without a loss.</summary>
    [Fact]
    public void Captains_of_the_world_are_found_accept_at_once_and_practise_but_take_no_gifts()
    {
        const int cap = 40;
        var player = server.Captain("device-of-one");
        var captain = server.As(player, static ask => ask.World.Captains.Named("Gant"));
        Assert.Equal($"{captain}",
            System.Xml.Linq.XElement.Parse(player.Ask("/UserService/SearchUser", ("searchString", "gant")).Text)
                .Descendants("User").Single().Attribute("Id")!.Value);
        Assert.Equal("", player.Ask("/UserService/AddFriend2", ("friendUserId", captain)).Message);
        Assert.True(server.As(player, ask => FriendActions.AreFriends(ask, player.Id, captain)));
        Assert.Equal("", player.Ask("/BattleService/CreateFriendlyBattle6", call => call.With("friendUserId", captain)
            .Checked(ServerCall.Time, Configuration.ChecksumKey).Post().Token()).Message);

        var item =
            server.As(player, static ask => ask.Give(new QVResourceGroup(CurrencyType.Item, 1, cap)).First().ItemId);
        Assert.Equal("This captain doesn't accept gifts.",
            player.Play<string>(done => ItemManager.Instance.GiftItem(item,
                captain, failure => done(failure?.Message ?? ""))));
        Assert.Equal(1, server.As(player, ask => ask.World.Find<QVItem>(player.Id, item)?.Quantity));
    }

    /// <summary>Each start of a game reads them all.</summary>
    [Fact]
    public void Requests_and_friends_have_a_limit()
    {
        const int strangers = 1000;
        var (one, two) = (server.Player("device-of-one"), server.Player("device-of-two"));
        var waiting = server.Player("device-of-three");
        server.Trust(waiting);
        Assert.Equal("", waiting.Ask("/UserService/AddFriend2", ("friendUserId", one.Id)).Message);
        server.Pass(TimeSpan.FromHours(2));
        Know(199, FriendType.Approval, FriendType.Invited);
        // A crowd of new accounts pushes nobody out, and a player known by now pushes out no other known one.
        Assert.Equal("You can't be friends with this player.",
            two.Ask("/UserService/AddFriend2", ("friendUserId", one.Id)).Message);
        server.Trust(two);
        Assert.Equal("", two.Ask("/UserService/AddFriend2", ("friendUserId", one.Id)).Message);
        Assert.Equal((200, true, true, false, false), server.As(one, ask => (ask.World.All<QVFriend>(one.Id).Count,
            Knows(ask, one.Id, two.Id), Knows(ask, one.Id, waiting.Id), Knows(ask, one.Id, strangers),
            Knows(ask, strangers, one.Id))));

        Know(500, FriendType.Friend, FriendType.Friend);
        Assert.Equal("You can't be friends with this player.",
            one.Ask("/UserService/AcceptFriendRequest", ("friendUserId", two.Id)).Message);
        Assert.Equal("You can't be friends with this player.",
            two.Ask("/UserService/AddFriend2", ("friendUserId", one.Id)).Message);

        // A player can always block somebody, but can report people only so often.
        Know(1000, FriendType.Ignore, FriendType.Ignore);
        server.As(one, static ask => Enumerable.Range(0, 50).Sum(_ => ask.World.RaiseCount(ask.PlayerId, "ReportUser",
            ask.Now)));
        Assert.Equal("", one.Ask("/UserService/ReportUser2", ("friendUserId", two.Id)).Message);
        Assert.Equal((1000, true, false, true, 0), server.As(one, ask => (
            ask.World.All<QVFriend>(one.Id).Count(static relation => relation.FriendType == FriendType.Ignore),
            FriendActions.HasBlocked(ask, one.Id, two.Id), Knows(ask, one.Id, strangers),
            Knows(ask, strangers, one.Id), ask.World.All<FriendActions.Complaint>(one.Id).Count)));

        static bool Knows(Ask ask, int owner, int other) => ask.World.Find<QVFriend>(owner, other) != null;

        void Know(int count, FriendType mine, FriendType theirs) => server.As(one, ask =>
        {
            foreach (var stranger in Enumerable.Range(strangers, count))
                foreach (var (owner, other, type) in ((int, int, FriendType)[])
                [
                    (one.Id, stranger, mine), (stranger, one.Id, theirs)
                ])
                    ask.World.Save(owner, new QVFriend
                    {
                        Id = other, FriendUserId = other, FriendType = type,
                        DateUpdated = ask.Now.AddSeconds(stranger - 5000)
                    });
            return 0;
        });
    }
}
