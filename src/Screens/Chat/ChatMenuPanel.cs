using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Everything that players and the game say to each other. Earlier messages are loaded when it is first opened.
/// </summary>
public sealed class ChatMenuPanel : TabbedMenuPanel
{
    private const int FirstLetters = 25;

    /// <summary>Counts of what is new behind each tab.</summary>
    public CountBadge allianceCount = null!, friendsCount = null!, inboxCount = null!;

    /// <summary>The sign that the connection for new messages is interrupted.</summary>
    public SceneObject pusherLoadIcon = null!;

    private static MessageManager Messages => MessageManager.Instance;
    private AllianceChatTab allianceTab => tabPanels[(int)ChatMenuTab.Alliance].Get<AllianceChatTab>()!;
    private FriendsChatTab friendsTab => tabPanels[(int)ChatMenuTab.Friends].Get<FriendsChatTab>()!;
    private InboxChatTab inboxTab => tabPanels[(int)ChatMenuTab.Inbox].Get<InboxChatTab>()!;
    private ChatTab?[] Tabs => [.. tabPanels.Select(static panel => panel.Get<ChatTab>())];

    /// <summary>Opens the same conversation again.</summary>
    public override Action WayBack
    {
        get
        {
            var tab = (ChatMenuTab)Math.Max(0, currentTab);
            var friend = friendsTab.currentSelectedFriendUserId;
            return () => MenuPanelController.Open<ChatMenuPanel>(chat =>
            {
                chat.friendsTab.Choose(friend);
                chat.SetCurrentTab(tab);
            });
        }
    }

    public override void ShowMenu()
    {
        base.ShowMenu();
        var isAboard = UserManager.stationLogin;
        foreach (var tab in new[] { ChatMenuTab.Friends, ChatMenuTab.Settings })
            tabButtons[(int)tab].Active = !isAboard;
        tabButtons[(int)ChatMenuTab.Market].Active = !isAboard && (!FeatureManager.marketButtonDisabledNoResearch
            || ResearchManager.GetHighestCompletedResearchOfType(ResearchDesignType.TradeCapacity) != null);
        if (isAboard) SetCurrentTab(ChatMenuTab.Alliance);
        else
        {
            // Listings on the market change while the chat is closed, so they are always requested again.
            Messages.marketMessageDict.Clear();
            Messages.loadedChannels.Remove(ChatChannel.Market);
            PusherManager.Instance.SubscribeToChannel(PusherManager.PusherChannelType.Market, "message");
        }
        LoadChannels();
        ShowTab(Math.Max(0, currentTab), playSound: false);
        RefreshBadges();
    }

    public override void CloseMenu()
    {
        foreach (var tab in Tabs) tab?.DisableTab();
        if (!UserManager.stationLogin)
            PusherManager.Instance.UnsubscribeFromChannel(PusherManager.PusherChannelType.Market);
        base.CloseMenu();
    }

    public override void ShowTab(int tabIndex, bool playSound)
    {
        if (currentTab >= 0 && currentTab < tabPanels.Length && currentTab != tabIndex) Tabs[currentTab]?.DisableTab();
        base.ShowTab(tabIndex, playSound);
        Tabs[tabIndex]?.FocusInput();
    }

    /// <summary>
    /// Opens what is waiting for the player: the fleet's announcement, the friend who has written last or asks to be
    /// one, or letters. Returns whether anything is.
    /// </summary>
    public bool ShowUnread()
    {
        if (UserManager.stationLogin) return false;
        ChatMenuTab tab;
        if (MessageManager.GetAnnouncementMessages() > 0) tab = ChatMenuTab.Alliance;
        else if (UserManager.Instance.userFriends.FindAll(static friend => friend.UnreadMessages > 0
                || friend.FriendType == FriendType.Approval)
            .MaxBy(static friend => friend.UnreadMessages > 0 ? friend.LastInteractionDate : default) is { } waiting)
        {
            friendsTab.Choose(waiting.FriendUserId);
            tab = ChatMenuTab.Friends;
        }
        else if (MessageManager.GetInboxMessages() > 0) tab = ChatMenuTab.Inbox;
        else return false;
        ShowTab((int)tab, playSound: false);
        return true;
    }

    /// <summary>
    /// Opens the tab in which a message was written. Aboard the starbase the fleet's chat is already open, and there is
    /// no tab of friends.
    /// </summary>
    public void ShowTalkOf(QVMessage message)
    {
        if (UserManager.stationLogin || message.MessageType is not (MessageType.Private or MessageType.Alliance))
            return;
        var isPrivate = message.MessageType == MessageType.Private;
        if (isPrivate) friendsTab.Choose(message.UserId);
        ShowTab((int)(isPrivate ? ChatMenuTab.Friends : ChatMenuTab.Alliance), playSound: false);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        allianceTab.newMessageIcon = allianceCount;
        friendsTab.newMessageIcon = friendsCount;
        inboxTab.newMessageIcon = inboxCount;
    }

    protected override void OnEnabled()
    {
        MessageManager.newMessageDelegate.Add(this, news =>
        {
            if (news.IsPusher) RefreshBadges();
        });
        PusherManager.Instance.eventPusherStateChanged.Add(this, EventPusherStateChanged);
        PusherManager.Instance.eventChannelsJoined.Add(this, LoadChannels);
        UserManager.blockedFriendsUpdatedDelegate.Add(this, () =>
        {
            Tabs[Math.Max(0, currentTab)]?.ForceReload();
            RefreshBadges();
        });
    }

    protected override void OnDisabled()
    {
        MessageManager.newMessageDelegate.RemoveFor(this);
        UserManager.blockedFriendsUpdatedDelegate.RemoveFor(this);
        if (!PusherManager.HasInstance) return;
        PusherManager.Instance.eventPusherStateChanged.RemoveFor(this);
        PusherManager.Instance.eventChannelsJoined.RemoveFor(this);
    }

    private void RefreshBadges()
    {
        allianceTab.UpdateAnnouncementMessageAvailable();
        inboxTab.UpdateInboxMessageAvailable();
        friendsTab.RefreshNewPrivateMessagesBadge();
    }

    private void LoadChannels()
    {
        Messages.LoadChannel(ChatChannel.Public, handler =>
        {
            // The public chat has two channels, and is loaded once both have answered.
            var missing = 2;
            foreach (var key in (string[])[Configuration.PublicChatChannelName, Configuration.GlobalChatChannel])
                Messages.ListMessagesInChannelFromServer(key,
                    Then(new QVSDownloadCompletionHandler(Messages.Object, (message, success, code, source) =>
                    {
                        missing--;
                        if (missing == 0 || !success) handler.Invoke(message, success, code, source);
                    })));
        });
        if (UserManager.Instance.user.AllianceId != 0)
            Messages.LoadChannel(ChatChannel.Alliance,
                handler => Messages.ListAllianceMessagesFromServer(Then(handler)));
        Messages.LoadChannel(ChatChannel.Private, handler => Messages.ListPrivateMessagesFromServer(Then(handler)));
        if (!UserManager.stationLogin) Messages.LoadMarket(Then(new QVSDownloadCompletionHandler()));
        Messages.LoadChannel(ChatChannel.Inbox,
            handler => Messages.ListSystemMessageFromServer(fromMessageId: 0, FirstLetters, Then(handler)));
    }

    /// <summary>Shows what has come, or that it didn't, if the chat is still open.</summary>
    private QVSDownloadCompletionHandler Then(QVSDownloadCompletionHandler handler) =>
        new(Messages.Object, (message, success, code, source) =>
        {
            handler.Invoke(message, success, code, source);
            if (!this.IsAlive() || !isShown) return;
            if (currentTab >= 0) Tabs[currentTab]?.ForceReload();
            RefreshBadges();
        });

    private void EventPusherStateChanged(PushState state) =>
        pusherLoadIcon.Active = state != PushState.Connected && UserManager.Instance.user.HasSpecialDebugAccess;
}
