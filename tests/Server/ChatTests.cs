using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>Who hears and reads which words, and what letters bring.</summary>
public sealed class ChatTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly TestPlayer anna, ben, carl;

    public ChatTests()
    {
        (anna, ben, carl) =
            (server.Captain("device-of-anna"), server.Captain("device-of-ben"), server.Captain("device-of-carl"));
        foreach (var player in new[] { anna, ben, carl })
            Change(player, static user => user.LastPurchaseDate = TestServer.Noon);
        server.As(anna, static ask =>
        {
            ask.World.Save(World.OfFleet(7), new QVAlliance { AllianceId = 7, AllianceName = "Night Shift" });
            return 0;
        });
        (int Fleet, AllianceMembership Rank)[] members =
        [
            (7, AllianceMembership.Ensign), (7, AllianceMembership.ViceAdmiral), (7, AllianceMembership.Candidate)
        ];
        foreach (var (player, member) in new[] { anna, ben, carl }.Zip(members))
            Change(player, user => (user.AllianceId, user.AllianceMembership) = member);
    }

    public void Dispose() => server.Dispose();

    [Fact]
    public void Each_channel_is_read_by_those_it_is_for()
    {
        Befriend(anna, ben);
        Assert.Equal("",
            Say(anna, "SendMessage3", new SendMessageRequestApi { ChannelKey = "public-en", Message = "to all" }));
        Assert.Equal("", Say(anna, "SendMessage3",
            new SendMessageRequestApi { ChannelKey = "public-global", Message = "to the world" }));
        Assert.Equal("", Say(anna, "SendAllianceMessage2",
            new SendAllianceMessageRequestApi { AllianceId = 7, Message = "to the fleet" }));
        Assert.Equal("", Say(anna, "SendPrivateMessage3",
            new SendPrivateMessageRequestApi { ToUserId = ben.Id, Message = "to Ben%0a<color=red>&" }));

        Assert.Equal(["to all"], Read(carl, "public-en"));
        Assert.Equal(["to the world"], Read(carl, "public-global"));
        Assert.Equal(["to the fleet"], Read(ben, "alliance-7"));
        Assert.Null(Read(carl, "alliance-7"));
        Assert.Equal(["We are friends now.", "to Ben <color=red>&"], Read(ben, "private-user-" + ben.Id));
        Assert.Equal(["We are friends now.", "to Ben <color=red>&"], Read(anna, "private-user-" + anna.Id));
        Assert.Equal([], Read(carl, "private-user-" + carl.Id));
        Assert.Null(Read(carl, "private-user-" + ben.Id));
        Assert.Equal(1, Friend(ben, anna).UnreadMessages);
        ben.Ask("/MessageService/UpdateUnreadMessages", ("toUserId", anna.Id));
        Assert.Equal(0, Friend(ben, anna).UnreadMessages);
    }

    [Fact]
    public void Old_messages_are_deleted_without_anybody_reading_them()
    {
        var kept = server.As(anna, ask =>
        {
            for (var line = 0; line < 1700; line++)
                Messages.SayTo(ask, ben.Id, Messages.Line(ask, ask.Player, MessageType.Private, $"{line}"));
            return (ask.World.All<QVMessage>(anna.Id), ask.World.All<QVMessage>(ben.Id));
        });
        Assert.All([kept.Item1, kept.Item2],
            static lines => Assert.Equal((700, "1699"), (lines.Count, lines[^1].MessageString)));
    }

    /// <summary>
    /// Neither with words, even in battles, nor through other people's letters, such as the one that each new rank
    /// sends.
    /// </summary>
    [Fact]
    public void Nobody_pushes_out_what_others_have_sent()
    {
        var kept = server.As(anna, ask =>
        {
            var gift = Messages.Letter(ask, ben.Id, "A gift from {0}.", "item:70x1", ["Anna"]).MessageId;
            foreach (var (friend, lines) in ((TestPlayer, int)[])[(carl, 20), (anna, 700)])
                for (var line = 0; line < lines; line++)
                    Messages.SayTo(ask.Of(friend.Id), ben.Id,
                        Messages.Line(ask, ask.Of(friend.Id).Player, MessageType.Private, $"{line}"));
            for (var line = 0; line < 700; line++)
                Messages.KeepForReport(ask, ben.Id, Messages.Line(ask, ask.Player, MessageType.Battle, $"{line}"));
            Messages.Letter(ask, ben.Id, "A raid begins.", reward: "");
            for (var letter = 0; letter < 1300; letter++) Messages.Letter(ask, ben.Id, "New rank!", reward: "");
            Assert.InRange(ask.World.All<QVMessage>(ben.Id).Count, 1501, 2000);
            var all = Messages.Tidy(ask.Of(ben.Id));
            Assert.Equal(500, all.RemoveAll(static line => line.MessageType == MessageType.Battle));
            return (all.Count(line => line.UserId == carl.Id), all.Count(line => line.UserId == anna.Id),
                all.Exists(letter => letter.MessageId == gift),
                all.Exists(static letter => letter.MessageString == "A raid begins."), all.Count);
        });
        Assert.Equal((20, 480, true, true, 1001), kept);
    }

    /// <summary>Ten new accounts with ten lines each would otherwise fill it.</summary>
    [Fact]
    public void A_crowd_of_new_accounts_leaves_half_of_the_public_chat_to_the_others()
    {
        var said = server.As(anna, static ask =>
        {
            Say(speakers: 6, trophies: 500, "Anybody for a raid?");
            Say(speakers: 50, trophies: 0, "Spam");
            return ask.World.All<QVMessage>(ask.World.OfChannel("public-en")).CountBy(static line => line.MessageString)
                .ToDictionary();

            void Say(int speakers, int trophies, string text)
            {
                for (var line = 0; line < 10 * speakers; line++)
                    Messages.SayInPublic(ask, "public-en", new QVMessage
                    {
                        UserId = 1000 + trophies + line / 10, Trophy = trophies, MessageString = text,
                        MessageDate = ask.Now
                    });
            }
        });
        Assert.Equal((50, 50), (said["Anybody for a raid?"], said["Spam"]));
    }

    [Fact]
    public void Players_who_may_not_write_are_refused()
    {
        Befriend(anna, ben);
        Assert.NotEqual("", Say(anna, "SendPrivateMessage3",
            new SendPrivateMessageRequestApi { ToUserId = carl.Id, Message = "hello" }));
        Assert.NotEqual("", Say(carl, "SendAllianceMessage2",
            new SendAllianceMessageRequestApi { AllianceId = 7, Message = "let me in" }));
        Assert.NotEqual("", Say(anna, "SendAllianceMessage2",
            new SendAllianceMessageRequestApi { AllianceId = 8, Message = "spying" }));
        Assert.NotEqual("", Say(anna, "SendAllianceAnnouncementMessage",
            new SendAllianceAnnouncementMessageRequestApi { AllianceId = 7, Message = "I lead now" }));
        Assert.Equal("", Say(ben, "SendAllianceAnnouncementMessage",
            new SendAllianceAnnouncementMessageRequestApi { AllianceId = 7, Message = "" }));
        foreach (var channel in new[] { "private-user-" + ben.Id, "alliance-7", "public-xx", "battle-1", "market", "" })
            Assert.NotEqual("",
                Say(anna, "SendMessage3", new SendMessageRequestApi { ChannelKey = channel, Message = "hello" }));
        ben.Ask("/UserService/ReportUser", ("friendUserId", anna.Id));
        Assert.NotEqual("", Say(anna, "SendPrivateMessage3",
            new SendPrivateMessageRequestApi { ToUserId = ben.Id, Message = "still there?" }));

        var said = Enumerable.Range(0, 7).Count(_ => Say(anna, "SendMessage3",
            new SendMessageRequestApi { ChannelKey = "public-en", Message = "spam" }).Length == 0);
        Assert.Equal(5, said);
        server.Pass(TimeSpan.FromSeconds(11));
        Assert.NotEqual("", Say(anna, "SendMessage3",
            new SendMessageRequestApi { ChannelKey = "public-en", Message = new string('x', 301) }));
        Change(anna, static user => user.LastPurchaseDate = XmlValues.OriginDate);
        Assert.NotEqual("",
            Say(anna, "SendMessage3", new SendMessageRequestApi { ChannelKey = "public-en", Message = "unverified" }));
    }

    /// <summary>
    /// Each line goes to everybody, so that a crowd of accounts could hold up all calls. A few can't close the channel.
    /// </summary>
    [Fact]
    public void A_public_channel_limits_the_number_of_messages_from_everybody_together()
    {
        const string Full = "Please wait a moment.";
        OthersSay(30);
        Assert.Equal(("", Full, ""), (SayIn("public-en", ben), SayIn("public-en", ben), SayIn("public-de", ben)));
        OthersSay(29);
        Assert.Equal(Full, SayIn("public-en", carl));
        // New accounts cost nothing: they don't silence those who have played for some days.
        server.Trust(anna);
        Assert.Equal("", SayIn("public-en", anna));
        server.Pass(TimeSpan.FromSeconds(11));
        Assert.Equal("", SayIn("public-en", carl));

        void OthersSay(int lines) => server.As(anna, ask => Enumerable.Range(0, lines).Sum(_ => ask.World.RaiseCount(
            ask.World.OfChannel("public-en"), "SayNew", (int)((ask.Now - DateTime.UnixEpoch).TotalSeconds / 10))));
        string SayIn(string channel, TestPlayer player) =>
            Say(player, "SendMessage3", new SendMessageRequestApi { ChannelKey = channel, Message = "hello" });
    }

    /// <summary>Gifts and the fleet's news stay for the others.</summary>
    [Fact]
    public void Messages_from_silenced_banned_or_deleted_players_are_hidden()
    {
        Befriend(anna, ben);
        Assert.Equal("", Say(anna, "SendPrivateMessage3",
            new SendPrivateMessageRequestApi { ToUserId = ben.Id, Message = "I know where you live" }));
        Assert.Equal("",
            Say(ben, "SendMessage3", new SendMessageRequestApi { ChannelKey = "public-en", Message = "hello" }));
        Assert.Equal("",
            Say(anna, "SendMessage3", new SendMessageRequestApi { ChannelKey = "public-en", Message = "insult" }));
        server.As(anna, static ask =>
        {
            Fleets.Tell(ask, ask.Fleet,
                Messages.Line(ask, ask.Player, MessageType.Alliance, "gift", ActivityType.Gift));
            return 0;
        });
        // A fight's result doesn't count as words.
        server.As(anna, ask => Messages.SayTo(ask, ben.Id,
            Messages.Line(ask, ask.Player, MessageType.Private, "WON against Ben", ActivityType.Replay)));
        foreach (var line in (string[])["", "a", "b", "c"])
            server.As(anna, ask => Messages.SayTo(ask, ben.Id,
                Messages.Line(ask, ask.Player, MessageType.Private, "hello" + line)));
        ben.Ask("/UserService/ReportUser2", ("friendUserId", anna.Id), ("messageId", 0));
        Assert.Equal("I know where you live / hello / helloa / hellob / helloc",
            server.As(ben, ask => ask.World.All<FriendActions.Complaint>(ben.Id).Single().Text));

        Change(anna, static user => user.UserStatus |= UserStatus.ManuallyBannedFromChat);
        Assert.Equal("You may no longer chat.",
            Say(anna, "SendMessage3", new SendMessageRequestApi { ChannelKey = "public-en", Message = "again" }));
        Assert.Equal(["hello"], Read(carl, "public-en"));
        Change(anna, static user => user.UserStatus = default);
        Assert.Equal(["insult", "hello"], Read(carl, "public-en"));
        Change(anna, static user => user.UserType = UserType.Banned);
        Assert.Equal(["hello"], Read(carl, "public-en"));
        Change(anna, static user => user.UserType = default);

        server.As(anna, static ask =>
        {
            Players.Delete(ask);
            return 0;
        });
        Assert.Equal(["hello"], Read(carl, "public-en"));
        Assert.Equal(["gift"], Read(ben, "alliance-7"));
        // Ben's own are left.
        Assert.Equal(["We are friends now."], Read(ben, "private-user-" + ben.Id));

        // The list of members brings the fleet's words along.
        Assert.Equal("",
            Say(ben, "SendAllianceMessage2", new SendAllianceMessageRequestApi { AllianceId = 7, Message = "insult" }));
        Assert.Contains(OfMembers(), static line => line.MessageString == "insult");
        Change(ben, static user => user.UserStatus |= UserStatus.ManuallyBannedFromChat);
        Assert.DoesNotContain(OfMembers(), static line => line.MessageString == "insult");

        List<QVMessage> OfMembers() => Listed(ben.Ask("/AllianceService/ListUsers2", ("allianceId", 7)).Text);
    }

    [Theory]
    [InlineData(UserType.Administrator, UserType.Administrator)]
    [InlineData(UserType.UserTypeCommunityManager, UserType.UserTypeCommunityManager)]
    [InlineData(UserType.UserTypePaying, UserType.Unverified)]
    public void Staff_messages_are_marked_and_nobody_can_fake_the_mark(UserType speaker, UserType heard)
    {
        Change(anna, user => user.UserType = speaker);
        anna.Ask("/MessageService/SendMessage3", ("ChannelKey", "public-en"), ("Message", "hello"),
            ("UserType", UserType.Administrator), ("UserSpriteId", QVUser.StaffIcon));
        var line = Assert.Single(
            Listed(ben.Ask("/MessageService/ListMessagesForChannelKey", ("channelKey", "public-en")).Text));
        Assert.Equal(("hello", heard), (Markup.Strip(line.MessageString), line.UserType));
        Assert.NotEqual(QVUser.StaffIcon, line.UserSpriteId);
    }

    [Fact]
    public void A_letter_gives_what_fits_and_keeps_the_rest_and_nothing_twice()
    {
        var (capacity, had) = server.As(anna, static ask => (ask.Ship.MineralCapacity, ask.Ship.TotalMinerals));
        var letter = server.As(anna,
            ask => Messages.Letter(ask, anna.Id, "You finished third.", $"mineral:{capacity * 2}|item:70x3").MessageId);
        Assert.Equal([letter], Letters(anna).Select(static message => message.MessageId));

        var first = Collect(anna, letter);
        Assert.Equal((ActivityType.Reward, $"mineral:{(capacity * 2) - (capacity - had)}",
            $"mineral:{capacity - had}|item:70x3"), (first.ActivityType, first.ActivityArgument, first.Argument));
        Assert.Equal((capacity, 3), Owned());
        Assert.NotEqual("", anna.Ask("/MessageService/CollectReward2",
            call => call.With("messageId", letter).CheckedByLogin().Token()).Message);

        server.As(anna, ask =>
        {
            ask.Pay(CurrencyType.Mineral, capacity);
            return 0;
        });
        Collect(anna, letter);
        Assert.Equal((capacity, 3), Owned());
        server.As(anna, ask =>
        {
            ask.Pay(CurrencyType.Mineral, capacity);
            return 0;
        });
        // The answer was lost, so the game asks again.
        Assert.Equal(ActivityType.RewardCollected, Collect(anna, letter).ActivityType);
        Assert.Equal(ActivityType.RewardCollected, Collect(anna, letter).ActivityType);
        Assert.Equal((had, 3), Owned());
        Assert.Empty(Letters(anna));
        Assert.NotEqual("", ben.Ask("/MessageService/CollectReward2",
            call => call.With("messageId", letter).CheckedByLogin().Token()).Message);

        (int, int) Owned() => server.As(anna, static ask => (ask.Ship.TotalMinerals, ask.Item(70).Quantity));
    }

    /// <summary>Goods must be taken first. If the answer was lost, the game asks once more.</summary>
    [Fact]
    public void A_dismissed_letter_is_deleted()
    {
        var (news, goods) = server.As(anna, ask => (Messages.Letter(ask, anna.Id, "A raid begins.", "").MessageId,
            Messages.Letter(ask, anna.Id, "You finished third.", "item:70x3").MessageId));
        Assert.Equal(["", "", "This is no longer possible."], new[] { news, news, goods }.Select(
            letter => anna.Ask("/MessageService/ActionMessage", ("messageId", letter)).Message));
        Assert.Equal([goods], server.As(anna, ask => ask.World.All<QVMessage>(anna.Id)).Select(
            static letter => letter.MessageId));
    }

    [Fact]
    public void A_letter_that_is_too_old_is_no_longer_offered()
    {
        server.As(anna, ask => Messages.Letter(ask, anna.Id, "You finished third.", "item:70x3"));
        server.Pass(TimeSpan.FromDays(130));
        Assert.DoesNotContain(Letters(anna), static letter => letter.ActivityArgument == "item:70x3");
    }

    [Fact]
    public void A_letter_that_arrived_while_the_clock_was_slow_is_still_there()
    {
        server.Restart(TestServer.Noon.AddYears(-8));
        server.As(anna, ask => Messages.Letter(ask, anna.Id, "You finished third.", "item:70x3"));
        server.Restart();
        Assert.Contains(Letters(anna), static letter => letter.ActivityArgument == "item:70x3");
    }

    /// <summary>Rewards may fill the stores beyond their capacity.</summary>
    [Fact]
    public void The_goods_in_a_letter_never_grow()
    {
        var letter = server.As(anna, ask =>
        {
            ask.Give(new QVResourceGroup(CurrencyType.Mineral, ask.Ship.MineralCapacity * 3));
            return Messages.Letter(ask, anna.Id, "You finished third.", "mineral:100|item:70x3").MessageId;
        });
        Assert.Equal(("mineral:100", "item:70x3"),
            (Collect(anna, letter) is var left ? left.ActivityArgument : "", left.Argument));
    }

    [Fact]
    public void A_letter_can_bring_crew_rooms_research_and_looks()
    {
        var letter = server.As(anna, ask =>
            Messages.Letter(ask, anna.Id, "All of it.", "character:1|room:18|research:80|skin:1|vorazir:5").MessageId);
        var reply =
            anna.Ask("/MessageService/CollectReward2", call => call.With("messageId", letter).CheckedByLogin().Token());
        Assert.Equal((18, 80, 1), (reply.Record<QVMainRoom>("Room").RoomDesignId,
            reply.Record<QVResearch>("Research").ResearchDesignId, reply.Record<UserSkin>("UserSkin").SkinSetId));
        Assert.Equal(1, reply.Record<QVMainCharacter>("Character").CharacterDesignId);
        Assert.Equal(ActivityType.RewardCollected, reply.Record<QVMessage>("Message").ActivityType);
    }

    [Fact]
    public void Each_member_takes_one_piece_of_a_fleets_gift()
    {
        Change(carl, static user => user.AllianceMembership = AllianceMembership.Ensign);
        var gift = server.As(anna, static ask =>
        {
            var message = new QVMessage
            {
                MessageType = MessageType.Alliance, ActivityType = ActivityType.Gift, ActivityArgument = "item:70x1",
                UserId = ask.PlayerId, UserName = "Anna"
            };
            Fleets.Tell(ask, ask.Fleet, message);
            return message.MessageId;
        });
        Assert.NotEqual("", CollectGift(anna).Message);
        Assert.Equal((0, 1), Counts(CollectGift(ben).Record<QVMessage>("Message")));
        Assert.Equal((0, 1), Counts(CollectGift(ben).Record<QVMessage>("Message")));
        Assert.Equal("All gifts collected!", CollectGift(carl).Message);
        Assert.Equal(1, server.As(ben, static ask => ask.Item(70).Quantity));

        TestPlayer.Answer CollectGift(TestPlayer player) => player.Ask("/MessageService/CollectGiftReward",
            call => call.With("messageId", gift).CheckedByLogin().Token());
        static (int, int) Counts(QVMessage message) =>
            (message.GetCurrentFleetGiftQuantity(), message.GetMaxFleetGiftQuantity());
    }

    private static QVMessage Collect(TestPlayer player, int letter) =>
        player.Ask("/MessageService/CollectReward2", call => call.With("messageId", letter).CheckedByLogin().Token())
            .Record<QVMessage>("Message");

    private static List<QVMessage> Letters(TestPlayer player) =>
        Listed(player.Ask("/MessageService/ListSystemMessagesForUser3", ("fromMessageId", 0), ("take", 25)).Text);

    private static string Say(TestPlayer player, string action, MessageRequestApi line) =>
        player.Ask("/MessageService/" + action, call => call.Json(line).Token()).Message;

    /// <summary>Null if the channel is closed to the player.</summary>
    private static IEnumerable<string>? Read(TestPlayer player, string channel) =>
        player.Ask("/MessageService/ListMessagesForChannelKey", ("channelKey", channel)) is { Message: "" } answer
            ? Listed(answer.Text).Select(static line => Markup.Strip(line.MessageString)) : null;

    private static List<QVMessage> Listed(string reply) =>
        QVObject.DeserializeList<QVMessage>(System.Xml.Linq.XElement.Parse(reply).Element("Messages")!.ToString());

    private QVFriend Friend(TestPlayer of, TestPlayer friend) =>
        server.As(of, ask => ask.World.Find<QVFriend>(of.Id, friend.Id)!);

    private static void Befriend(TestPlayer one, TestPlayer other)
    {
        one.Ask("/UserService/AddFriend2", ("friendUserId", other.Id));
        other.Ask("/UserService/AcceptFriendRequest", ("friendUserId", one.Id));
    }

    private void Change(TestPlayer player, Action<QVUser> change) => server.As(player, ask =>
    {
        change(ask.Player);
        ask.Save(ask.Player);
        return 0;
    });
}
