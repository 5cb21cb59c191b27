/*
 * Stages the chat with invented players and messages, one scenario for each page or state.
 * ChatOpen.Open fills UserManager and MessageManager with the player, friends and public talk, and
 * calls Prepare, where a subclass adds its own data. Only then does it create the panel on the
 * chosen tab, and after a delay Change acts on what is shown. Messages go through Say, which
 * numbers and dates them, so the order of the calls is the order of the talk. LetterComes and
 * BattleChatting stand apart from ChatOpen: one hands a letter straight to the notification, the
 * other adds its lines during a battle.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The chat in a fleet, with friends and letters.</summary>
public abstract class ChatOpen(ChatMenuTab tab) : Scenario
{
    protected static QVUser Player => UserManager.Instance.user;
    /// <summary>
    /// An empty Who makes the line the player's own. The lines differ on purpose: with and without
    /// ribbon or fleet, one long enough to wrap, one with colour markup in its words.
    /// </summary>
    private static readonly (string Who, string Ribbon, int Trophies, string Fleet, string Badge, string Words)[] Talk =
    [
        ("Umo", "ribbon.amber", 1740, "Friends of the Court", "fleet.badge.2",
                "Is it still piracy if they wave first?"),
        ("Ting", "", 90, "Night Shift", "fleet.badge.3",
            "Looking for a quiet lane. Found three, all very loud about it."),
        ("", "ribbon.violet", 480, "", "", "Try the one behind the bakery."),
        ("Gant", "ribbon.green", 1050, "Last Orders", "fleet.badge.10",
            "That is my lane. The bakery is also mine. Bring your own plate, your own chair, and if at all possible your own lane."),
        ("Zero", "", 20, "Last Orders", "fleet.badge.10", "<color=red>Closed</color> for lunch."),
    ];

    /// <summary>
    /// The number of the last message. Say raises it first, so the first message is 1.
    /// </summary>
    private int id;

    public override int Frames => 60;

    public override void Open(SceneObject canvas)
    {
        // Must come before the first Say, which copies the player's name into lines without a
        // speaker. The fleet is 1 because Say puts all its messages in fleet 1.
        Player.Name = "Juno";
        Player.AllianceId = 1;
        Player.AllianceMembership = AllianceMembership.Commander;
        (string Name, int Trophies, int Unread)[] friends =
            [("Moth", 30, 2), ("Hale", 180, 0), ("Pell", 50, 0), ("Tab", 230, 0)];
        // The position gives the id: Moth is 900, Hale 901, Pell 902, Tab 903. ChatFriends relies
        // on the first two. Each was last active a minute before the one above, which keeps this
        // order in a list sorted by date.
        UserManager.Instance.userFriends.AddRange(friends.Select(static (friend, at) => new QVFriend
        {
            Id = at + 900, FriendUserId = at + 900, Name = friend.Name, FriendTrophy = friend.Trophies,
            UnreadMessages = friend.Unread, LastInteractionDate = SharedManager.CurrentTime().AddMinutes(-at),
        }));
        // FriendType.Ignore keeps this one out of the list on the friends page, which filters that
        // type.
        UserManager.Instance.userFriends.Add(new QVFriend
        {
            Id = 950, FriendUserId = 950, Name = "Baron von Caps Lock", FriendTrophy = 812,
            FriendType = FriendType.Ignore
        });
        // Takes the ids 1 to 5, so the first message from Prepare is 6.
        foreach (var (who, ribbon, trophies, fleet, badge, words) in Talk)
            Say(MessageType.Public, who, words, message =>
            {
                message.RibbonSpriteId = IdOf(ribbon);
                message.Trophy = trophies;
                message.AllianceName = fleet;
                message.AllianceSpriteId = IdOf(badge);
            });
        Prepare();
        // The scenario already has all the messages. The panel must not ask the server for others.
        foreach (var channel in Enum.GetValues<ChatChannel>()) MessageManager.Instance.loadedChannels.Add(channel);
        var panel = MenuPanelController.CreateMenuPanel(nameof(ChatMenuPanel), canvas)!.Get<ChatMenuPanel>()!;
        panel.SetCurrentTab(tab);
        panel.Object.Active = true;
        panel.ShowMenu();
        // Change needs finished rows: ChatPerson takes a cell from the scroller, and ChatFriends
        // clicks on one.
        Motion.After(panel, 0.5, () => Change(panel));
    }

    /// <summary>
    /// For data and settings that must be there before the panel is created.
    /// </summary>
    protected virtual void Prepare() { }
    /// <summary>
    /// For steps on the open panel, such as a tap.
    /// </summary>
    protected virtual void Change(ChatMenuPanel panel) { }
    /// <summary>
    /// A key without a design gives 0 rather than an error.
    /// </summary>
    protected static int IdOf(string picture) => SpriteDesign.ByKey(picture)?.SpriteId ?? 0;

    /// <param name="who">Empty for the player.</param>
    protected void Say(MessageType type, string who, string words, Action<QVMessage>? change = null)
    {
        id++;
        // The dates are three minutes apart and end at the present: message 1 is 87 minutes old,
        // message 11 is 57, and message 30 would be from now. Other speakers get 900 plus the
        // message's id, so the same name twice has two user ids unless the caller sets them.
        var message = new QVMessage
        {
            MessageId = id, MessageType = type, UserId = who.Length == 0 ? Player.Id : 900 + id,
            UserName = who.Length == 0 ? Player.Name : who,
            MessageString = words, MessageDate = SharedManager.CurrentTime().AddMinutes(id * 3 - 90), AllianceId = 1,
        };
        // Runs after the defaults, so it can replace them, and before the manager gets the
        // message, which thus arrives complete.
        change?.Invoke(message);
        MessageManager.Instance.AddNewMessage(message, isPusher: false);
    }
}

public sealed class ChatPublic() : ChatOpen(ChatMenuTab.Public);

/// <summary>The menu after a tap on a player's words.</summary>
public sealed class ChatPerson() : ChatOpen(ChatMenuTab.Public)
{
    protected override void Change(ChatMenuPanel panel)
    {
        var list = panel.tabPanels[(int)ChatMenuTab.Public].Get<PublicChatTab>()!.chatList!;
        var line = list.scroller.Cells.Last();
        // Raises the list's own signal with the message and its cell, so its listeners react as
        // they do to a tap.
        list.Tapped.Raise((line.Cell.Get<ChatCell>()!.QvMessageModel, line.Cell));
    }
}

/// <summary>
/// Six messages, of which only Brack's has no activity type. The gift must stay last, because
/// ChatGift opens the last message of the list.
/// </summary>
public class ChatFleet() : ChatOpen(ChatMenuTab.Alliance)
{
    protected override void Prepare()
    {
        Say(MessageType.Alliance, "Neeva", "Soup on the starbase at eight. Bring a spoon, we have the soup.",
            static message => message.ActivityType = ActivityType.AllianceAnnouncement);
        Say(MessageType.Alliance, "Brack", "Whoever borrowed the long spoon: it was holding up a shelf.");
        Say(MessageType.Alliance, "Hale", "Hale has been promoted to Major",
            static message => message.ActivityType = ActivityType.MembershipChanged);
        Say(MessageType.Alliance, "Tab",
            "How I lost to a bakery. Please watch with sound, and to the end: that is where the buns come in, and with them my whole crew.",
            static message =>
            {
                message.ActivityType = ActivityType.Replay;
                message.ActivityArgument = "7";
            });
        Say(MessageType.Alliance, "Ooma", "Ooma has requested to join the Fleet.",
            static message => message.ActivityType = ActivityType.Application);
        Say(MessageType.Alliance, "Neeva", "Tab,Brack",
            static message =>
            {
                message.ActivityType = ActivityType.Gift;
                message.ActivityArgument = "item:70x3";
                // These are the ids of the two players named in the words. ChatGift adds fleet
                // members with the same ids.
                message.Argument = "8,9";
            });
    }
}

/// <summary>Two have taken their piece of a gift.</summary>
public sealed class ChatGift : ChatFleet
{
    protected override void Change(ChatMenuPanel panel)
    {
        // Has to be set before the gift panel is filled, so that the ids 8 and 9 from the gift's
        // Argument belong to members.
        AllianceManager.Instance.userFleetMembers =
        [
            new QVUser { Id = 8, Name = "Tab", RibbonSpriteId = IdOf("ribbon.violet") },
            new QVUser { Id = 9, Name = "Brack" }
        ];
        // Opened beside the chat, not inside it, because the chat is switched off below and would
        // take a child with it.
        var gift = MenuPanelController.OpenMenuPanel("AllianceGiftMenuPanel", panel.Object.Parent)!
            .Get<ChatAllianceGiftMenuPanel>()!;
        gift.UpdateUI(panel.tabPanels[(int)ChatMenuTab.Alliance].Get<AllianceChatTab>()!.chatList!.Messages.Last(),
            reload: false);
        panel.Object.Active = false;
    }
}

/// <summary>The fleet's chat as the server's settings can have it.</summary>
public sealed class ChatFleetClassic : ChatFleet
{
    public override void Open(SceneObject canvas)
    {
        // Set before the base creates the panel, so that the panel is built under this setting.
        FeatureManager.useClassicChatUI = true;
        base.Open(canvas);
    }

    protected override void Prepare()
    {
        // The fleet's messages come first, so these two get the ids 12 and 13 and later dates, and
        // read as answers.
        base.Prepare();
        Say(MessageType.Alliance, "", "Then the shelf has to come, too. Somebody hold the soup.");
        Say(MessageType.Alliance, "Baron von Caps Lock", "I AM HOLDING THE SOUP.");
    }
}

public sealed class ChatFriends() : ChatOpen(ChatMenuTab.Friends)
{
    protected override void Prepare()
    {
        // The server doesn't know these friends, so all calls go to an address that refuses them.
        FeatureManager.ApiUrl = ServerAddress.Current + "/nowhere";
        // Must match the positions of Moth and Hale in the friends that Open adds.
        const int moth = 900, hale = 901;
        Write("Hale", "I found your sock. It has a crew now.", hale, Player.Id, minutes: 0);
        Write("", "Keep it. They seem happy.", Player.Id, hale, minutes: 3);
        Write("Hale", "Deal. You bring the ladder.", hale, Player.Id, minutes: 14);
        Write("Moth", "The door was open. Before I came.", moth, Player.Id, minutes: 20);

        void Write(string who, string words, int from, int to, int minutes) =>
            Say(MessageType.Private, who, words, message =>
            {
                // Replaces the sender from Say. The friends page finds a conversation by these two
                // ids, not by the name.
                message.UserId = from;
                message.ToUserId = to;
                // Counted from midnight, so the minutes of the hour don't depend on when the
                // scenario runs. Hale's lines are at 7:20, 7:23 and 7:34 of the day before: 3
                // minutes bring no time line, 11 bring one that shows 7:23.
                message.MessageDate = SharedManager.CurrentTime().Date.AddMinutes(minutes - 1000);
            });
    }

    protected override void Change(ChatMenuPanel panel)
    {
        var list = panel.tabPanels[(int)ChatMenuTab.Friends].Get<FriendsChatTab>()!
            .friendScrollPanelController.Get<RecyclingList>()!;
        // Row 1 is Hale: Moth has unread messages and comes first, then the rest follow by their
        // last activity.
        list.CellOf(1)!.Get<FriendCell>()!.CellClicked();
    }
}

public sealed class ChatInbox() : ChatOpen(ChatMenuTab.Inbox)
{
    protected override void Prepare()
    {
        // Nothing left to take, only something taken. Change looks for this letter.
        Write("Thank you for tasting. Most people answered from the ground.", "", "item:70x2");
        Write("The lanes are closed on Thursday for sweeping.", "", activity: ActivityType.None);
        Write("We found minerals with your name on them. Please stop writing your name on minerals.", "mineral:2000",
            "mineral:500");
        Write("You finished third, and the two before you are still arguing. Here is your share.",
            "vorazir:40|item:70x3|gas:500");
        Write("Somebody left this in your airlock.", "item:70x3");

        // The goods go to ActivityArgument and what was taken to Argument. Several goods are
        // separated by a bar.
        void Write(string words, string goods, string taken = "", ActivityType activity = ActivityType.Reward) =>
            Say(MessageType.System, "", words, message =>
            {
                message.ActivityType = activity;
                message.ActivityArgument = goods;
                message.Argument = taken;
            });
    }

    /// <summary>The player has just taken what the first one brought.</summary>
    protected override void Change(ChatMenuPanel panel)
    {
        // The letter about the lanes has no goods either, so the test for a reward is needed as
        // well. First throws if no letter fits.
        MessageManager.Instance.inboxMessageDict.Values.First(static letter => letter.ActivityArgument.Length == 0
            && letter.IsReward).ActivityType = ActivityType.RewardCollected;
        // The letter was changed in place, so the page is told to read it again.
        panel.tabPanels[(int)ChatMenuTab.Inbox].Get<InboxChatTab>()!.ForceReload();
    }
}

/// <summary>Everything that a challenge can bring comes at once.</summary>
public sealed class LetterComes : HomeScenario
{
    /// <summary>
    /// One kind comes three times, as 2, 3 and 10, with items between, so the notification gets
    /// repeated and mixed goods.
    /// </summary>
    protected override void Play() => AlertController.ShowNotification(new QVMessage
    {
        MessageType = MessageType.System, ActivityType = ActivityType.Reward,
        ActivityArgument = "vorazir:2|item:70|vorazir:3|item:131|vorazir:10",
        MessageString = "What you won in {0}.".Filled("Take a Number".Translate()),
    });
}

public sealed class ChatSettings() : ChatOpen(ChatMenuTab.Settings)
{
    /// <summary>
    /// Adds the flag to the others that the status holds, before the settings page is created.
    /// </summary>
    protected override void Prepare() => Player.UserStatus |= UserStatus.MutePublicChat;
}

/// <summary>Both sides of a live battle talk.</summary>
public sealed class BattleChatting : BattleScenario
{
    /// <summary>
    /// The battle arrives in a callback. Its type and challenge are set before Start gets it.
    /// </summary>
    public override void Open(SceneObject canvas) => PracticeBattle.Ask(Captain, Own, battle =>
    {
        battle.BattleType = BattleType.Friendly;
        battle.ChallengeDesignId =
            DesignTables.ChallengeDesigns.All.First(static design => design.IsRealTime).ChallengeDesignId;
        Start(battle);
    });

    protected override void Play()
    {
        var player = UserManager.Instance.user;
        var lines = new[]
        {
            (7, "Pim", "I can see you."),
            (player.Id, player.Name, "Then wave. My crew has been waving for an hour, and one of them is tired.")
        };
        // The index makes the ids 900 and 901, which keeps question and answer in order even if
        // their times are equal.
        foreach (var (at, (id, who, words)) in lines.Index())
            MessageManager.Instance.AddNewMessage(new QVMessage
            {
                MessageId = 900 + at, MessageType = MessageType.Battle, UserId = id, UserName = who,
                MessageString = words, MessageDate = SharedManager.CurrentTime()
            }, isPusher: true);
    }
}
