using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

/// <summary>The chat of a player at home, by clicks.</summary>
public sealed class ChatAtHomeTests : IDisposable
{
    private readonly HomeGame game = new();
    private int id = 900_000;

    public void Dispose() => game.Dispose();

    /// <summary>The letter's goods were given, but nobody heard: they come once.</summary>
    [Fact]
    public void Goods_arrive_once_even_if_the_answer_is_lost()
    {
        UserManager.Instance.RedeemCode("FIRSTLIGHT", null);
        game.Until(static () => World.Current.Find<InboxNotification>() != null);
        var before = UserManager.Vorazir;
        game.Game.Frames(60);
        game.Server.Trouble = static path =>
            path.Contains("CollectReward2", StringComparison.Ordinal) ? new Trouble(IsCutOff: true) : null;
        game.Click("Collect");
        game.Until(static () => AlertController.IsAnyAlertOpen);
        game.Server.Trouble = static _ => null;
        AlertController.ForceDisconnect();
        foreach (var scene in (string[])["LoadingScene", "MainScene"])
            game.Game.Until(() => Scenes.Current.ActiveName == scene);
        game.ArriveAtHome();
        Assert.Equal(before + 25, UserManager.Vorazir);
        Assert.Equal(0, MessageManager.GetInboxMessages());
        game.BothCountTheSame();
    }

    /// <summary>The panel that asked may be closed by then, so the manager itself undoes the mark.</summary>
    [Fact]
    public void A_refused_letter_is_still_there()
    {
        UserManager.Instance.RedeemCode("FIRSTLIGHT", null);
        game.Until(static () => MessageManager.Instance.inboxMessageDict.Values.Any(static letter => letter.IsReward));
        game.Settle();
        var letter = MessageManager.Instance.inboxMessageDict.Values.Single(static letter => letter.IsReward);
        game.Server.Trouble = static path => path.Contains("CollectReward2", StringComparison.Ordinal)
            ? new Trouble(Instead: "<CollectReward errorMessage=\"No.\" />")
            : null;
        MessageManager.Instance.BeginInboxClaim(letter, static _ => { }, static () => { }, static () => { });
        Assert.Equal(ActivityType.RewardCollected, letter.ActivityType);
        game.Settle();
        Assert.Equal(ActivityType.Reward, letter.ActivityType);
    }

    [Fact]
    public void A_refused_message_returns_to_the_chat_that_it_was_written_in()
    {
        // Late enough for a click before the answer.
        game.Server.Trouble = static path => path.Contains("SendPrivateMessage3", StringComparison.Ordinal)
            ? new Trouble(Instead: "<SendPrivateMessage errorMessage=\"Too fast.\" />",
                Before: TimeSpan.FromSeconds(0.5))
            : null;
        MenuPanelController.Open<ChatMenuPanel>(static chat => chat.SetCurrentTab(ChatMenuTab.Friends));
        game.Settle();
        var tab = World.Current.Find<FriendsChatTab>()!;
        UserManager.Instance.userFriends.AddRange(new[] { 4, 5 }.Select(static friend => new QVFriend
        {
            Id = friend, FriendUserId = friend, Name = $"Friend {friend}", FriendType = FriendType.Friend
        }));
        tab.ForceReload();
        game.Click("Friend 4");
        foreach (var (typed, next, left) in new[]
        {
            ("hello", "", "hello"), ("hello", "wait", "wait"), ("hello", "Friend 5", "")
        })
        {
            tab.chatTextField!.Text = typed;
            tab.SendChatMessage();
            Assert.Equal("", tab.chatTextField.Text);
            if (next == "Friend 5") game.Click(next);
            else tab.chatTextField.Text = next;
            game.Game.Until(static () => AlertController.IsAnyAlertOpen);
            game.Game.Frames(5);
            Assert.Equal(left, tab.chatTextField.Text);
            AlertController.HideAlert();
        }
    }

    /// <summary>With dozens of friends the row of the open conversation would otherwise be far below.</summary>
    [Fact]
    public void A_friend_stays_in_place_while_being_read_and_the_chat_opens_at_the_latest_writer()
    {
        MenuPanelController.Open<ChatMenuPanel>(static chat => chat.SetCurrentTab(ChatMenuTab.Friends));
        game.Settle();
        UserManager.Instance.userFriends.AddRange(Enumerable.Range(4, 4).Select(static friend => new QVFriend
        {
            Id = friend, FriendUserId = friend, Name = $"Friend {friend}", FriendType = FriendType.Friend,
            UnreadMessages = friend, LastInteractionDate = new DateTime(2027, 1, 30 - friend),
        }));
        var tab = World.Current.Find<FriendsChatTab>()!;
        tab.ForceReload();
        foreach (var read in new[] { 4, 5 })
        {
            game.Click($"Friend {read}");
            Assert.Equal(0, UserManager.Instance.userFriends.Single(friend => friend.Id == read).UnreadMessages);
            Assert.Equal(["Friend 4", "Friend 5", "Friend 6", "Friend 7"],
                World.Current.FindAll<FriendCell>().OrderByDescending(static cell => cell.Object.Position.Y)
                    .Select(static cell => cell.cellUsernameText.Text));
        }
        MessageManager.Instance.AddNewMessage(new QVMessage
        {
            MessageId = ++id, MessageType = MessageType.Private, UserId = 7, ToUserId = UserManager.Instance.user.Id,
            MessageString = "Not for Friend 5", MessageDate = SharedManager.CurrentTime(),
        }, isPusher: true);
        Assert.Empty(tab.chatList!.Messages);
        Assert.True(World.Current.Find<ChatMenuPanel>()!.ShowUnread());
        Assert.Equal(6, tab.currentSelectedFriendUserId);
    }

    [Fact]
    public void A_declined_request_isnt_announced_as_a_lost_friend()
    {
        MenuPanelController.Open<ChatMenuPanel>(static chat => chat.SetCurrentTab(ChatMenuTab.Friends));
        game.Settle();
        var tab = World.Current.Find<FriendsChatTab>()!;
        UserManager.Instance.userFriends.Add(
            new QVFriend { Id = 4, FriendUserId = 4, Name = "Friend 4", FriendType = FriendType.Invited });
        tab.ForceReload();
        game.Click("Friend 4");
        MessageManager.newMessageDelegate.Raise((new QVMessage
        {
            MessageType = MessageType.Private, ActivityType = ActivityType.FriendRequestDecline, UserId = 4
        }, true));
        // News of another friend redraws the page.
        tab.ForceReload();
        Assert.Equal("Your friend request has been declined", tab.chatFriendInfoPanelText.Text);
    }

    [Theory]
    [InlineData(AllianceMembership.Candidate)]
    [InlineData(AllianceMembership.Commander)]
    public void Without_a_fleet_the_fleet_chat_has_no_input_line(AllianceMembership rank)
    {
        (UserManager.Instance.user.AllianceId, UserManager.Instance.user.AllianceMembership) = (7, rank);
        AllianceManager.Instance.ResetCurrentAlliance();
        MenuPanelController.Open<ChatMenuPanel>(static chat => chat.SetCurrentTab(ChatMenuTab.Alliance));
        game.Settle();
        var tab = World.Current.Find<AllianceChatTab>()!;
        Assert.False(tab.inputRow.Active);
        Assert.StartsWith("You may only chat here", tab.allianceChatNoticeText.Text, StringComparison.Ordinal);
    }

    [Fact]
    public void A_lost_message_doesnt_end_the_game_even_if_the_chat_is_closed()
    {
        game.Server.Trouble = static path => path.Contains("SendPrivateMessage3", StringComparison.Ordinal)
            ? new Trouble(IsCutOff: true, After: TimeSpan.FromSeconds(1))
            : null;
        MenuPanelController.Open<ChatMenuPanel>(static chat => chat.SetCurrentTab(ChatMenuTab.Friends));
        game.Settle();
        UserManager.Instance.userFriends.Add(
            new QVFriend { Id = 4, FriendUserId = 4, Name = "Friend 4", FriendType = FriendType.Friend });
        World.Current.Find<FriendsChatTab>()!.ForceReload();
        game.Click("Friend 4");
        game.Type("hello");
        game.Hand.Key(Key.Return);
        MenuPanelController.CloseAllMenuPanels();
        game.Game.Until(static () => AlertController.IsAnyAlertOpen);
        AlertController.HideAlert();
        game.Game.Frames(60);
        Assert.Equal("MainScene", Scenes.Current.ActiveName);
    }

    [Fact]
    public void Messages_are_shown_as_typed_and_those_of_blocked_players_never()
    {
        UserManager.Instance.userFriends.Add(
            new QVFriend { Id = 5, FriendUserId = 5, Name = "Free Vorazir Guy", FriendType = FriendType.Ignore });
        const string typed = "<b>{0}</b> & <color=red>more";
        Say(4, Markup.Plain(typed));
        Say(5, "Buy now!");
        Assert.Equal("Umo: " + typed, game.Hud.messageLine.starDateText.Text);
        game.Click(Hand.Middle(game.Hud.messageLine.Object));
        var list = World.Current.Find<PublicChatTab>()!.chatList!;
        var line = list.scroller.Cells.Single().Cell.Get<ChatCell>()!;
        Assert.Equal(typed, Markup.Strip(line.theirs.said.Text));

        game.Click(Hand.Middle(line.theirs.said.Object));
        // It closes only the small menu.
        game.Hand.Key(Key.Escape);
        game.Settle();
        game.Click(Hand.Middle(line.theirs.said.Object));
        game.Click("Mention");
        game.Type("hello");
        Assert.Equal("@Umo hello", World.Current.Find<PublicChatTab>()!.chatTextField!.Text);
        // Nobody speaks in public without an account.
        game.Click("Send");
        Assert.Equal("Feature Locked", World.Current.Find<FeatureLockedPanel>()?.titleText.Text);
        // Players who register find their message again, and so do those who change their minds.
        foreach (var way in (string[])["Cancel", "Register"])
        {
            if (World.Current.Find<FeatureLockedPanel>() is not { IsRunning: true }) game.Click("Send");
            game.Click("Register");
            var options = World.Current.Find<OptionsMenuPanel>()!;
            (options.emailField.Text, options.passwordField.input.Text) = ("umo@oskwell.example", "correct horse");
            game.Click(way);
            if (way == "Register") game.Click("OK");
            Assert.True(options.mainPanel.ActiveInScene);
            options.HandleClose();
            game.Settle();
            Assert.Equal("@Umo hello", World.Current.Find<PublicChatTab>()!.chatTextField!.Text);
        }
        Assert.True(UserManager.Instance.user.HasUserRegisterAccount);
    }

    [Fact]
    public void Nobody_is_said_to_be_silent_while_their_messages_are_still_loading()
    {
        var answer = new TaskCompletionSource();
        MessageManager.Instance.ClearAllMessages();
        game.Server.Trouble = path =>
            path.Contains("/MessageService/List", StringComparison.Ordinal) ? new Trouble(Until: answer.Task) : null;
        game.Hand.Click(Hand.Middle(game.Hud.messageButton));
        game.Game.Frames(60);
        var list = World.Current.Find<PublicChatTab>()!.chatList!.Object.Get<ChatSilence>()!;
        Assert.Equal((true, false), (list.silence.spinner.Active, list.silence.words.Active));
        var chat = MenuPanelController.GetOpenMenuPanelOfType<ChatMenuPanel>()!;
        chat.ShowTab((int)ChatMenuTab.Inbox, playSound: false);
        game.Game.Frames(10);
        var inbox = World.Current.Find<InboxChatTab>()!.inboxListContainer.Object.Get<ChatSilence>()!;
        Assert.Equal((true, false), (inbox.silence.spinner.Active, inbox.silence.words.Active));
        answer.SetResult();
        game.Settle();
        Assert.False(inbox.silence.spinner.Active);
        chat.ShowTab((int)ChatMenuTab.Public, playSound: false);
        game.Game.Frames(1);
        Assert.Equal((false, true), (list.silence.spinner.Active, list.silence.words.Active));
    }

    [Fact]
    public void A_player_who_looks_at_a_speakers_ship_returns_to_the_chat()
    {
        Say(4, "Has anybody seen my ship?");
        game.Click(Hand.Middle(game.Hud.messageLine.Object));
        game.Click(Hand.Middle(World.Current.Find<PublicChatTab>()!.chatList!.scroller.Cells.Single()
            .Cell.Get<ChatCell>()!.theirs.said.Object));
        game.Click("View Ship");
        game.Game.Until(static () => Scenes.Current.ActiveName == "InspectScene");
        game.Settle();
        game.Click("Back");
        game.ArriveAtHome();
        game.Game.Until(static () =>
            MenuPanelController.GetVisibleMenuPanel() is ChatMenuPanel { currentTab: (int)ChatMenuTab.Public });
    }

    [Fact]
    public void A_request_is_sent_only_when_the_server_says_so()
    {
        Say(987_654, "I have deleted my account.");
        game.Click(Hand.Middle(game.Hud.messageLine.Object));
        game.Click(Hand.Middle(World.Current.Find<PublicChatTab>()!.chatList!.scroller.Cells.Single()
            .Cell.Get<ChatCell>()!.theirs.said.Object));
        game.Click("Add Friend");
        game.Settle();
        Assert.NotEqual("Friend Request Sent", World.Current.Find<AlertPanel>()!.title.Text);
        var menu = World.Current.Find<ChatCellControlPanel>()!;
        Assert.Equal(("Add Friend", true), (menu.friendButtonText.Text, menu.friendButton.Interactable));
    }

    /// <summary>The server takes them once the code from the letter was typed.</summary>
    [Fact]
    public void A_typed_message_stays_until_the_mail_address_is_confirmed()
    {
        UserManager.Instance.user.Email = "umo@oskwell.example";
        game.Click(Hand.Middle(game.Hud.messageButton));
        World.Current.Find<PublicChatTab>()!.chatTextField!.Focus();
        game.Type("hello");
        game.Click("Send");
        Assert.Equal("hello", World.Current.Find<PublicChatTab>()!.chatTextField!.Text);
        Assert.Equal("A verification e-mail has been sent to your e-mail address.",
            World.Current.Find<FeatureLockedPanel>()?.descriptionText.Text);
    }

    /// <summary>
    /// The key press that sends the message would also submit the empty code, and the refusal would hide the letter.
    /// </summary>
    [Fact]
    public void A_player_who_sends_with_Return_can_still_read_the_code()
    {
        UserManager.Instance.RegisterAccount("umo@oskwell.example", "correct horse", false, null);
        game.Game.Until(static () => UserManager.Instance.user.EmailStatus == EmailVerificationStatus.IsEmailVerified);
        // As on a server that sends mail: there the address isn't verified yet.
        UserManager.Instance.user.EmailStatus = EmailVerificationStatus.IsEmailValid;
        game.Click(Hand.Middle(game.Hud.messageButton));
        World.Current.Find<PublicChatTab>()!.chatTextField!.Focus();
        game.Type("hello");
        game.Hand.Key(Key.Return);
        game.Game.Until(static () => World.Current.Find<AlertPanel>()?.IsOpen() == true);
        game.Settle();
        Assert.StartsWith("Your code", World.Current.Find<AlertPanel>()!.message.Text);
    }

    [Fact]
    public void Escape_closes_the_list_of_channels_before_the_chat()
    {
        game.Click(Hand.Middle(game.Hud.messageButton));
        var list = World.Current.Find<PublicChatTab>()!.chatChannelsDropdownList;
        game.Click("English");
        Assert.True(list.ActiveInScene);
        game.Hand.Key(Key.Escape);
        game.Settle();
        Assert.False(list.Active);
        Assert.True(MenuPanelController.IsMenuPanelOpen);
    }

    [Fact]
    public void A_player_who_reads_further_up_stays_there_and_sees_how_much_is_new()
    {
        for (var i = 0; i < 60; i++) Say(4, $"Line {i}");
        game.Click(Hand.Middle(game.Hud.messageButton));
        var list = World.Current.Find<PublicChatTab>()!.chatList!;
        Assert.Equal(("Line 20", "Line 59"), (list.Messages.First().MessageString, list.Messages.Last().MessageString));
        Say(4, "At the end");
        game.Game.Frames(10);
        Assert.True(list.scroller.IsAtEnd);
        list.scroller.Along = 100;
        game.Game.Frames(5);
        Say(4, "Unseen");
        Say(4, "Unseen, too");
        game.Game.Frames(30);
        Assert.Equal(100, list.scroller.Along);
        game.Click("2 new message(s)");
        game.Game.Frames(5);
        Assert.True(list.scroller.IsAtEnd);
        Assert.False(list.newest.Object.Active);
    }

    [Fact]
    public void A_friends_messages_count_as_new_until_they_are_read()
    {
        var player = UserManager.Instance.user.Id;
        using (var other = new HomeGame(on: game))
        {
            Befriend(other, player);
            MessageManager.Instance.sendPrivateMessage("I found your sock.", player);
            other.Settle();
        }

        using var turn = game.Turn();
        game.Game.Until(() => MessageManager.GetPrivateMessages() == 1);
        game.Game.Frames(5);
        Assert.Equal("1", game.Hud.newMessagesIcon.number.Text);
        game.Click(Hand.Middle(game.Hud.messageButton));
        game.Click("Friends");
        game.Click(Hand.Middle(World.Current.Find<FriendCell>()!.Object));
        Assert.Equal(["We are friends now.", "I found your sock."],
            World.Current.Find<FriendsChatTab>()!.chatList!.Messages.Select(static message => message.MessageString));
        Assert.False(game.Hud.newMessagesIcon.Object.Active);
        Assert.Equal(0, MessageManager.GetPrivateMessages());
        game.Type("Keep it.");
        game.Hand.Key(Key.Return);
        game.Game.Until(static () =>
            World.Current.Find<FriendsChatTab>()!.chatList!.Messages.Last().MessageString == "Keep it.");
    }

    /// <summary>A lost message would be sent again, and the friend would read it twice.</summary>
    [Fact]
    public void A_sent_message_stays_sent_even_if_the_answer_is_lost()
    {
        var player = UserManager.Instance.user.Id;
        using (var other = new HomeGame(on: game)) Befriend(other, player);

        using var turn = game.Turn();
        game.Settle();
        game.Click(Hand.Middle(game.Hud.messageButton));
        game.Click("Friends");
        game.Click(Hand.Middle(World.Current.Find<FriendCell>()!.Object));
        var tab = World.Current.Find<FriendsChatTab>()!;
        // The first is heard, the second never arrives.
        foreach (var (trouble, left, isTold) in new[] { (new Trouble(IsCutOff: true, After: TimeSpan.FromSeconds(0.5)),
            "", false), (new Trouble(IsLost: true), "<3 & so", true) })
        {
            game.Server.Trouble =
                path => path.Contains("SendPrivateMessage3", StringComparison.Ordinal) ? trouble : null;
            game.Type("<3 & so");
            game.Hand.Key(Key.Return);
            game.Settle();
            Assert.Equal((left, isTold), (tab.chatTextField!.Text, AlertController.IsAnyAlertOpen));
            Assert.Single(tab.chatList!.Messages, static line => Markup.Strip(line.MessageString) == "<3 & so");
        }
    }

    /// <summary>The count beside a friend leads to a message.</summary>
    [Fact]
    public void An_accepted_friend_request_is_announced_in_the_chat()
    {
        var player = UserManager.Instance.user.Id;
        using var other = new HomeGame(on: game);
        Befriend(other, player);
        other.Game.Until(static () => MessageManager.GetPrivateMessages() == 1);
        Assert.EndsWith(": We are friends now.", other.Hud.messageLine.starDateText.Text, StringComparison.Ordinal);
        other.Click(Hand.Middle(other.Hud.messageButton));
        other.Click("Friends");
        Assert.Equal("We are friends now.", World.Current.Find<FriendCell>()!.lastPrivateMessage.Text);
        other.Click(Hand.Middle(World.Current.Find<FriendCell>()!.Object));
        var line = Assert.Single(World.Current.Find<FriendsChatTab>()!.chatList!.Messages);
        // With the same face as all other messages from this friend.
        Assert.Equal(("We are friends now.", UserManager.Instance.userFriends[0].UserSpriteId),
            (line.MessageString, line.UserSpriteId));

        // Below the friend's name it would look as if the friend had lost.
        var result = new QVMessage
        {
            MessageId = 909, MessageType = MessageType.Private, ActivityType = ActivityType.Replay,
            ActivityArgument = "1", UserId = UserManager.Instance.user.Id, UserName = "Kit", ToUserId = player,
            MessageDate = SharedManager.CurrentTime().AddSeconds(1)
        };
        result.SetResult(OutcomeType.DefenderWon, "Juno");
        MessageManager.Instance.AddNewMessage(result, isPusher: true);
        other.Game.Frames(5);
        Assert.Equal("Kit: LOST against Juno", World.Current.Find<FriendCell>()!.lastPrivateMessage.Text);
    }

    /// <summary>Nothing else tells a player at home that there is one.</summary>
    [Fact]
    public void A_friend_request_counts_at_home_until_it_is_answered()
    {
        var player = UserManager.Instance.user.Id;
        using var other = new HomeGame(on: game);
        var friend = Invite(other, player);
        using var turn = game.Turn();
        game.Game.Until(() => game.Hud.newMessagesIcon.Object.Active && game.Hud.newMessagesIcon.number.Text == "1");
        UserManager.Instance.DeclineFriend(friend);
        game.Settle();
        Assert.False(game.Hud.newMessagesIcon.Object.Active);
    }

    [Fact]
    public void A_request_opens_by_itself_and_so_does_the_chat_after_a_fight()
    {
        var player = UserManager.Instance.user.Id;
        using var other = new HomeGame(on: game);
        var friend = Invite(other, player);
        using var turn = game.Turn();
        game.Game.Until(static () => MessageManager.GetFriendRequests() == 1);
        game.Click(Hand.Middle(game.Hud.messageButton));
        game.Click("Friends");
        game.Click("Accept");
        game.Type("Hello!");
        game.Hand.Key(Key.Return);
        game.Game.Until(static () =>
            World.Current.Find<FriendsChatTab>()!.chatList!.Messages.LastOrDefault()?.MessageString == "Hello!");
        game.Click(Hand.Middle(World.Current.Find<FriendsChatTab>()!.chatFriendBattleButton.Object));
        game.Until(static () => Scenes.Current.ActiveName == "InspectScene");
        game.Settle();
        game.Click("Run Away");
        game.ArriveAtHome();
        game.Until(() => World.Current.Find<FriendsChatTab>() is { inputRow.Active: true } tab
            && tab.currentSelectedFriendUserId == friend);
        game.Type("Again?");
        game.Hand.Key(Key.Return);
        game.Game.Until(static () =>
            World.Current.Find<FriendsChatTab>()!.chatList!.Messages.LastOrDefault()?.MessageString == "Again?");
    }

    /// <summary>Somebody takes a piece of a gift, or a line is blocked.</summary>
    [Fact]
    public void A_player_who_reads_further_up_in_the_fleets_chat_stays_there_whatever_changes()
    {
        (UserManager.Instance.user.AllianceId, UserManager.Instance.user.AllianceMembership) =
            (1, AllianceMembership.Commander);
        foreach (var channel in Enum.GetValues<ChatChannel>()) MessageManager.Instance.loadedChannels.Add(channel);
        for (var i = 0; i < 30; i++) Tell(910 + i, ActivityType.None, "Hello?", "");
        Tell(905, ActivityType.Gift, "", "item:70x3");
        MenuPanelController.Open<ChatMenuPanel>(static chat => chat.SetCurrentTab(ChatMenuTab.Alliance));
        // The messages appear once the gift's picture is loaded.
        game.Settle();
        var list = World.Current.Find<AllianceChatTab>()!.chatList!.scroller;
        Assert.True(list.IsAtEnd);
        list.Along = 100;
        game.Game.Frames(5);
        Tell(905, ActivityType.Gift, "Umo", "item:70x2");
        game.Game.Frames(5);
        Assert.Equal(100, list.Along);

        static void Tell(int message, ActivityType what, string words, string goods) =>
            MessageManager.Instance.AddNewMessage(new QVMessage
            {
                MessageId = message, MessageType = MessageType.Alliance, ActivityType = what, ActivityArgument = goods,
                UserId = message, MessageString = words, MessageDate = SharedManager.CurrentTime(), AllianceId = 1,
            }, isPusher: true);
    }

    [Fact]
    public void Messages_no_longer_count_as_new_once_their_writer_is_blocked()
    {
        const int Neeva = 7;
        UserManager.Instance.userFriends.Add(
            new QVFriend { Id = Neeva, FriendUserId = Neeva, FriendType = FriendType.Friend, UnreadMessages = 1 });
        Say(Neeva, "Soup!");
        MenuPanelController.Open<ChatMenuPanel>(static chat => chat.SetCurrentTab(ChatMenuTab.Public));
        game.Settle();
        var count = World.Current.Find<ChatMenuPanel>()!.friendsCount;
        Assert.True(count.Object.Active);
        var line = game.Hud.messageLine.starDateText;
        Assert.EndsWith("Soup!", line.Text, StringComparison.Ordinal);
        UserManager.Instance.ParseXMLFriend(
            new QVFriend { Id = Neeva, FriendUserId = Neeva, FriendType = FriendType.Ignore }.Serialize());
        Assert.False(count.Object.Active);
        Assert.StartsWith("Stardate #", line.Text, StringComparison.Ordinal);

        // It advances at midnight.
        var today = line.Text;
        game.PlayOn(TimeSpan.FromDays(1));
        game.Game.Frames(2);
        Assert.NotEqual(today, line.Text);
    }

    /// <summary>Nobody pushes it: the chat is closed, and still the player must learn of it.</summary>
    [Fact]
    public void What_a_friend_says_while_the_connection_is_broken_is_not_missed()
    {
        var player = UserManager.Instance.user.Id;
        using (var other = new HomeGame(on: game))
        {
            Befriend(other, player);
            game.Server.Trouble =
                static path => path.StartsWith("/app/", StringComparison.Ordinal) ? new Trouble(IsLost: true) : null;
            game.Server.BreakConnections();
            using (game.Turn())
                game.Game.Until(static () => PusherManager.Instance.ConnectionState != PushState.Connected);
            MessageManager.Instance.sendPrivateMessage("Are you there?", player);
            other.Settle();
        }

        using var turn = game.Turn();
        Assert.Equal(0, MessageManager.GetPrivateMessages());
        game.Server.Trouble = static _ => null;
        game.Game.Until(() => game.Hud.newMessagesIcon.number.Text == "1" && game.Hud.newMessagesIcon.Object.Active,
            frame: 1 / 64.0);
        game.Game.Until(static () => MessageManager.Instance.privateMessageDict.Values.Any(static message =>
            message.MessageString == "Are you there?"));
    }

    /// <summary>The market pays in full, even beyond what the stores hold; any other letter waits for room.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void Only_money_from_the_market_fits_into_a_full_store(int sale, bool isAsked)
    {
        game.Give($"mineral:{ShipManager.Instance.PlayerShip!.MineralCapacity}");
        MessageManager.Instance.BeginInboxClaim(new QVMessage
        {
            MessageId = 1, MessageType = MessageType.System, ActivityType = ActivityType.Reward,
            ActivityArgument = "mineral:5", SaleId = sale
        },
            static _ => { }, static () => { }, static () => { });
        game.Settle();
        lock (game.Server.Asked)
            Assert.Equal(isAsked,
                game.Server.Asked.Exists(static path => path.Contains("CollectReward2", StringComparison.Ordinal)));
    }

    [Fact]
    public void Older_letters_can_be_asked_for_after_newer_ones_were_emptied()
    {
        foreach (var channel in Enum.GetValues<ChatChannel>()) MessageManager.Instance.loadedChannels.Add(channel);
        for (var i = 0; i < 25; i++)
        {
            MessageManager.Instance.AddNewMessage(new QVMessage
            {
                MessageId = ++id, MessageType = MessageType.System,
                ActivityType = i < 20 ? ActivityType.RewardCollected : ActivityType.None, MessageString = "Letter"
            }, isPusher: false);
        }
        MenuPanelController.Open<ChatMenuPanel>(static chat => chat.SetCurrentTab(ChatMenuTab.Inbox));
        game.Game.Frames(30);
        Assert.True(World.Current.Find<InboxChatTab>()!.loadMoreButton.Object.Active);
    }

    /// <summary>A row shows one letter after another.</summary>
    [Fact]
    public void Only_the_age_of_very_old_letters_is_red()
    {
        var letter = Templates.Current.Get("Cells/InboxChatCell").Make(game.Hud.Object).GetAll<Letter>().Single();
        foreach (var days in (int[])[101, 99])
        {
            letter.Show(new QVMessage { MessageDate = SharedManager.CurrentTime().AddDays(-days) });
            Assert.Equal(days > 100, letter.timeText!.Color == Markup.Red);
        }
    }

    [Fact]
    public void Messages_are_shown_in_the_order_in_which_they_were_sent()
    {
        Say(4, "First");
        game.Click(Hand.Middle(game.Hud.messageButton));
        id++;
        Say(4, "Third");
        id -= 2;
        Say(4, "Second");
        id++;
        Assert.Equal(["First", "Second", "Third"],
            World.Current.Find<PublicChatTab>()!.chatList!.Messages.Select(static message => message.MessageString));
    }

    /// <summary>An officer who comes back later must not be asked again.</summary>
    [Fact]
    public void An_application_shows_what_became_of_it_and_whose_it_is()
    {
        (UserManager.Instance.user.AllianceId, UserManager.Instance.user.AllianceMembership) =
            (1, AllianceMembership.Commander);
        foreach (var channel in Enum.GetValues<ChatChannel>()) MessageManager.Instance.loadedChannels.Add(channel);
        Tell(5, ActivityType.Application, "");
        Tell(6, ActivityType.Application, "");
        Tell(5, ActivityType.MembershipChanged, nameof(AllianceMembership.Ensign));
        MenuPanelController.Open<ChatMenuPanel>(static chat => chat.SetCurrentTab(ChatMenuTab.Alliance));
        game.Game.Frames(30);
        var cells = World.Current.Find<AllianceChatTab>()!.chatList!.scroller.Cells.OrderBy(static cell => cell.Row)
            .Select(static cell => cell.Cell.Get<AllianceChatCell>()!).ToList();
        Assert.Equal([("MembershipChanged", false), ("Application", true)],
            cells.Take(2).Select(static cell => (cell.newsText.Text, cell.answerButtons.Active)));

        game.Click("Application");
        Assert.True(World.Current.Find<ChatCellControlPanel>()!.friendButton.Interactable);
        MenuPanelController.GoBack();
        Tell(0, ActivityType.AllianceSettingsUpdated, "");
        MenuPanelController.Open<ChatMenuPanel>(static chat => chat.SetCurrentTab(ChatMenuTab.Alliance));
        game.Click("AllianceSettingsUpdated");
        Assert.Null(World.Current.Find<ChatCellControlPanel>());

        void Tell(int player, ActivityType what, string rank) => MessageManager.Instance.AddNewMessage(new QVMessage
        {
            MessageId = ++id, MessageType = MessageType.Alliance, ActivityType = what, ActivityArgument = rank,
            UserId = player, ToUserId = player, UserName = $"Player {player}",
            MessageString = what.ToString(), MessageDate = SharedManager.CurrentTime(),
        }, isPusher: false);
    }

    [Fact]
    public void In_the_fleets_classic_chat_all_messages_are_aligned()
    {
        FeatureManager.useClassicChatUI = true;
        (UserManager.Instance.user.AllianceId, UserManager.Instance.user.AllianceMembership) =
            (1, AllianceMembership.Commander);
        foreach (var channel in Enum.GetValues<ChatChannel>()) MessageManager.Instance.loadedChannels.Add(channel);
        foreach (var name in (string[])["Ooma", "Grandma Bolt"])
            MessageManager.Instance.AddNewMessage(new QVMessage
            {
                MessageId = ++id, MessageType = MessageType.Alliance, UserId = id, UserName = name,
                MessageString = "Soup!", MessageDate = SharedManager.CurrentTime()
            }, isPusher: false);
        MenuPanelController.Open<ChatMenuPanel>(static chat => chat.SetCurrentTab(ChatMenuTab.Alliance));
        game.Game.Frames(30);
        var lines = World.Current.Find<AllianceChatTab>()!
            .chatList!.scroller.Cells.Select(static cell => cell.Cell.Get<AllianceChatCell>()!.theirs).ToList();
        Assert.Equal(2, lines.Count);
        Assert.All(lines, static line => Assert.InRange(line.who.Object.Width, 105, 200));
        Assert.Equal(lines[0].said.Object.Position.X, lines[1].said.Object.Position.X, 0.01f);
    }

    /// <summary>
    /// Somebody takes a piece of another gift in the meantime. And what the fleet announces is no longer news once it
    /// has been read.
    /// </summary>
    [Fact]
    public void In_the_fleets_tab_the_chosen_gift_stays_chosen_and_the_button_counts_unread_messages()
    {
        (UserManager.Instance.user.AllianceId, UserManager.Instance.user.AllianceMembership) =
            (1, AllianceMembership.Commander);
        foreach (var channel in Enum.GetValues<ChatChannel>()) MessageManager.Instance.loadedChannels.Add(channel);
        Tell(901, ActivityType.AllianceAnnouncement, "Tea at four.", "");
        Tell(UserManager.Instance.user.Id, ActivityType.AllianceAnnouncement, "Whoever has said it knows it.", "");
        Tell(905, ActivityType.Gift, "", "item:70x3");
        Tell(906, ActivityType.Gift, "", "item:70x4");
        Assert.Equal("1", game.Hud.newMessagesIcon.number.Text);
        MenuPanelController.Open<ChatMenuPanel>(static chat => chat.SetCurrentTab(ChatMenuTab.Alliance));
        game.Game.Frames(30);
        Assert.False(game.Hud.newMessagesIcon.Object.Active);

        game.Click(Hand.Middle(World.Current.Find<AllianceChatTab>()!
            .chatList!.scroller.Cells.First(static cell => cell.Row == 2).Cell));
        game.Settle();
        Assert.Equal(905, World.Current.Find<ChatAllianceGiftMenuPanel>()!.GiftId);
        Tell(906, ActivityType.Gift, "Umo", "item:70x3");
        Assert.Equal(905, World.Current.Find<ChatAllianceGiftMenuPanel>()!.GiftId);

        void Tell(int message, ActivityType what, string words, string goods) =>
            MessageManager.Instance.AddNewMessage(new QVMessage
            {
                MessageId = message, MessageType = MessageType.Alliance, ActivityType = what, ActivityArgument = goods,
                UserId = message, MessageString = words, MessageDate = SharedManager.CurrentTime(), AllianceId = 1,
            }, isPusher: true);
    }

    /// <summary>The gift comes again as news with each piece that somebody takes, the player's own too.</summary>
    [Fact]
    public void News_of_a_gift_leads_to_it_and_ends_once_the_player_has_taken_a_piece()
    {
        (UserManager.Instance.user.AllianceId, UserManager.Instance.user.AllianceMembership) =
            (1, AllianceMembership.Commander);
        foreach (var channel in Enum.GetValues<ChatChannel>()) MessageManager.Instance.loadedChannels.Add(channel);
        Tell("", 3);
        Assert.True(game.Hud.messageLine.ShowsGift);
        Assert.Equal(ChatMenuTab.Alliance, OpenChat());
        Tell($"{UserManager.Instance.user.Id}", 2);
        Assert.False(game.Hud.messageLine.ShowsGift);
        Assert.Equal(ChatMenuTab.Public, OpenChat());
        // A player who leaves the fleet leaves its gift behind.
        Tell("", 3);
        AllianceManager.Instance.ResetCurrentAlliance();
        Assert.False(game.Hud.messageLine.ShowsGift || game.Hud.notices.ShowsGift);

        ChatMenuTab OpenChat()
        {
            game.Hud.ChatButtonClicked();
            game.Settle();
            var tab = (ChatMenuTab)World.Current.Find<ChatMenuPanel>()!.currentTab;
            MenuPanelController.CloseAllMenuPanels();
            game.Settle();
            return tab;
        }

        static void Tell(string takers, int left) => MessageManager.Instance.AddNewMessage(new QVMessage
        {
            MessageId = 905, MessageType = MessageType.Alliance, ActivityType = ActivityType.Gift,
            ActivityArgument = $"item:70x{left}", Argument = takers, UserId = 905,
            MessageDate = SharedManager.CurrentTime(), AllianceId = 1,
        }, isPusher: true);
    }

    [Fact]
    public void A_piece_of_a_gift_is_marked_as_new_even_in_an_existing_stack()
    {
        game.SkipComparison();
        var ship = ShipManager.Instance.PlayerShip!;
        var held = ship.AddItemToShip(
            new QVMainItem { ItemId = 905, ItemDesignId = 70, ShipId = ship.ShipId, Quantity = 1 });
        game.Server.Trouble = path => path.EndsWith("CollectGiftReward", StringComparison.Ordinal)
            ? new Trouble(Instead: $"<CollectGiftReward><Item ItemId='905' ItemDesignId='70' ShipId='{ship.ShipId}' Quantity='2' /></CollectGiftReward>")
            : null;
        MessageManager.Instance.CollectGiftRewardFromFleet(905, static (_, _) => { });
        game.Game.Until(() => held.Quantity == 2);
        Assert.True(held.IsNew);
    }

    [Theory]
    [InlineData(MessageType.Private, ChatMenuTab.Friends)]
    [InlineData(MessageType.Alliance, ChatMenuTab.Alliance)]
    [InlineData(MessageType.Public, ChatMenuTab.Public)]
    public void The_newest_message_leads_to_the_chat_that_it_is_in(MessageType where, ChatMenuTab expected)
    {
        const int Friend = 4;
        (UserManager.Instance.user.AllianceId, UserManager.Instance.user.AllianceMembership) =
            (1, AllianceMembership.Commander);
        foreach (var channel in Enum.GetValues<ChatChannel>()) MessageManager.Instance.loadedChannels.Add(channel);
        UserManager.Instance.userFriends.Add(
            new QVFriend { Id = Friend, FriendUserId = Friend, Name = "Ada", FriendType = FriendType.Friend });
        MessageManager.Instance.AddNewMessage(new QVMessage
        {
            MessageId = 907, MessageType = where, UserId = Friend, ToUserId = UserManager.Instance.user.Id,
            UserName = "Ada", MessageString = "Again?", MessageDate = SharedManager.CurrentTime(), AllianceId = 1,
        }, isPusher: true);
        game.Hud.MessageLineClicked();
        game.Settle();
        var chat = World.Current.Find<ChatMenuPanel>()!;
        Assert.Equal(expected, (ChatMenuTab)chat.currentTab);
        if (where == MessageType.Private)
            Assert.Equal(Friend, World.Current.Find<FriendsChatTab>()!.currentSelectedFriendUserId);
    }

    /// <summary>The number leads there even if something has been said in public since.</summary>
    [Theory]
    [InlineData(MessageType.System, ChatMenuTab.Inbox)]
    [InlineData(MessageType.Private, ChatMenuTab.Friends)]
    [InlineData(MessageType.Alliance, ChatMenuTab.Alliance)]
    public void The_chats_number_leads_to_what_it_counts(MessageType what, ChatMenuTab expected)
    {
        const int Quiet = 4, Waiting = 5;
        (UserManager.Instance.user.AllianceId, UserManager.Instance.user.AllianceMembership) =
            (1, AllianceMembership.Commander);
        foreach (var channel in Enum.GetValues<ChatChannel>()) MessageManager.Instance.loadedChannels.Add(channel);
        foreach (var friend in (ReadOnlySpan<int>)[Quiet, Waiting])
            UserManager.Instance.userFriends.Add(new QVFriend
            {
                Id = friend, FriendUserId = friend, Name = "Ada", FriendType = FriendType.Friend,
                UnreadMessages = friend == Waiting && what == MessageType.Private ? 1 : 0
            });
        if (what != MessageType.Private) MessageManager.Instance.AddNewMessage(new QVMessage
        {
            MessageId = 907, MessageType = what,
            ActivityType = what == MessageType.Alliance ? ActivityType.AllianceAnnouncement : ActivityType.None,
            UserId = Waiting, MessageString = "Tonight!", MessageDate = SharedManager.CurrentTime().AddSeconds(2),
            AllianceId = 1,
        }, isPusher: true);
        Say(Quiet, "Nice weather.");
        game.Hud.ChatButtonClicked();
        game.Settle();
        Assert.Equal(expected, (ChatMenuTab)World.Current.Find<ChatMenuPanel>()!.currentTab);
        if (what == MessageType.Private)
            Assert.Equal(Waiting, World.Current.Find<FriendsChatTab>()!.currentSelectedFriendUserId);
    }

    [Fact]
    public void A_player_who_cancels_a_friend_request_is_told_so()
    {
        using var other = new HomeGame(on: game);
        var player = UserManager.Instance.user.Id;
        using var turn = game.Turn();
        UserManager.Instance.AddFriend(player);
        game.Settle();
        MenuPanelController.Open<ChatMenuPanel>(static chat => chat.SetCurrentTab(ChatMenuTab.Friends));
        game.Settle();
        game.Click(Hand.Middle(World.Current.Find<FriendCell>()!.Object));
        game.Click("Cancel");
        game.Click("Yes");
        game.Settle();
        Assert.Equal("Friend Request Cancelled", World.Current.Find<FriendsChatTab>()!.chatFriendInfoPanelText.Text);
    }

    /// <summary>The letter alone says what the prize was for.</summary>
    [Fact]
    public void A_letter_about_the_tournament_outlasts_the_next_login()
    {
        for (var login = 0; login < 2; login++)
        {
            MessageManager.Instance.ClearAllMessages();
            MessageManager.Instance.AddNewMessage(new QVMessage
            {
                MessageId = 7, MessageType = MessageType.Tournament, ActivityType = ActivityType.Reward
            }, isPusher: false);
            Assert.Equal(1, MessageManager.GetInboxMessages());
        }
    }

    /// <summary>Asks a player to be the other one's friend, and returns the other's number.</summary>
    private static int Invite(HomeGame other, int player)
    {
        UserManager.Instance.AddFriend(player);
        other.Settle();
        return UserManager.Instance.user.Id;
    }

    /// <summary>The other player asks, and this one accepts.</summary>
    private void Befriend(HomeGame other, int player)
    {
        var friend = Invite(other, player);
        using var turn = game.Turn();
        game.Game.Until(() => UserManager.Instance.userFriends.Exists(request => request.FriendUserId == friend));
        UserManager.Instance.AcceptFriend(friend);
        game.Settle();
    }

    private void Say(int player, string words) => MessageManager.Instance.AddNewMessage(new QVMessage
    {
        MessageId = ++id, UserId = player, UserName = "Umo", MessageString = words,
        MessageDate = SharedManager.CurrentTime().AddSeconds(id - 900_100),
    }, isPusher: true);
}
