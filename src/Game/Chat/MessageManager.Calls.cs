using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Sending messages, and fetching earlier ones.</summary>
public sealed partial class MessageManager
{
    /// <summary>The names of these calls in reports of lost ones. Some reports have a space before them.</summary>
    private const string Query = "DownloadQueryMessages", Letters = " DownloadSystemMessages";

    public void sendMessageToPublicChannel(string message, string channelKey,
        Action<QVServerMessage?>? endAction = null) => sendMessageToChannel(channelKey, message, endAction);

    public void sendMessageToChannel(string channelKey, string message, Action<QVServerMessage?>? endAction = null) =>
        Say("/MessageService/SendMessage3", new SendMessageRequestApi { ChannelKey = channelKey, Message = message },
            endAction);

    public void sendPrivateMessage(string message, int toUserId, Action<QVServerMessage?>? endAction = null) =>
        Say("/MessageService/SendPrivateMessage3",
            new SendPrivateMessageRequestApi { ToUserId = toUserId, Message = message }, endAction);

    public void sendAllianceMessage(string message, int toAllianceId, Action<QVServerMessage?>? endAction = null) =>
        Say("/MessageService/SendAllianceMessage2",
            new SendAllianceMessageRequestApi { AllianceId = toAllianceId, Message = message }, endAction);

    public void sendAllianceAnnouncementMessage(string message, int toAllianceId, bool sendPushNotification,
        Action<QVServerMessage?>? endAction = null) =>
            Say("/MessageService/SendAllianceAnnouncementMessage", new SendAllianceAnnouncementMessageRequestApi
            {
                AllianceId = toAllianceId, Message = message, IsPushNotification = sendPushNotification
            }, endAction);

    public void ListMessagesInChannelFromServer(string channelKey, QVSDownloadCompletionHandler? handler = null) =>
        Lines("/MessageService/ListMessagesForChannelKey").With("channelKey", channelKey).Token().Send(handler);

    public void ListAllianceMessagesFromServer(QVSDownloadCompletionHandler? handler = null) =>
        ListMessagesInChannelFromServer(ChannelNames.Fleet(UserManager.Instance.user.AllianceId), handler);
    public void ListPrivateMessagesFromServer(QVSDownloadCompletionHandler? handler = null) =>
        Lines("/MessageService/ListPrivateMessages").Token().Send(handler);

    /// <summary>Fetches the newest letters below an id; 0 begins with the newest of all.</summary>
    public void ListSystemMessageFromServer(int fromMessageId, int take,
        QVSDownloadCompletionHandler? handler = null) =>
            Lines("/MessageService/ListSystemMessagesForUser3", Letters).With("fromMessageId", fromMessageId)
                .With("take", take).Token().Send(handler);

    public void ListImportantMessagesFromServer(QVSDownloadCompletionHandler? handler = null) =>
        Lines("/MessageService/ListImportantMessagesForUser", Letters)
            .With("clientDateTime", SharedManager.CurrentTime()).Token().Send(handler);

    /// <summary>
    /// Fetches offers on the market. Without a filter they are added to the other messages; with one, only
    /// <paramref name="endAction"/> gets them.
    /// </summary>
    public void ListActiveMarketplaceMessagesFromServerBySubType(ItemSubType type, Rarity rarity,
        CurrencyType currencyType, int itemDesignId, bool myListingSearch, QVSDownloadCompletionHandler? handler,
        Action<List<QVMessage>>? endAction) =>
            ListOffers(Call("/MessageService/ListActiveMarketplaceMessages5", Query).With("itemSubType", type),
                type != ItemSubType.None, rarity, currencyType, itemDesignId, myListingSearch, handler, endAction);

    public void ListActiveMarketplaceMessagesFromServerByCategory(MarketFilterItemCategory category, int type,
        Rarity rarity, CurrencyType currencyType, int itemDesignId, bool myListingSearch,
        QVSDownloadCompletionHandler? handler, Action<List<QVMessage>>? endAction) =>
            ListOffers(Call("/MessageService/ListActiveMarketplaceMessages6", Query).With("category", (int)category)
                .With("type", type),
                category != MarketFilterItemCategory.All || type != 0, rarity, currencyType, itemDesignId,
                myListingSearch, handler, endAction);

    /// <summary>Marks a message as dealt with: the server doesn't send it again.</summary>
    public void ActionMessage(int messageId, Action<QVServerMessage?>? endAction = null) =>
        Call("/MessageService/ActionMessage", " ActionMessage").With("messageId", messageId).Token().Send(endAction);

    /// <summary>Shares a battle in the conversation with a friend, who can watch it there.</summary>
    public void ShareFriendReplay(int toUserId, string message, int battleId, Action<QVServerMessage?>? endAction) =>
        Call("/MessageService/ShareReplayFriend")
            .Lost(static (error, status) => $"(MessageManager: ShareFriendReplay) {error} Response Code: {status}")
            .Field("toUserId", toUserId).Field("message", message).Field("battleId", battleId).Token().Send(endAction);

    public void ShareAllianceReplay(int allianceId, string message, int battleId,
        Action<QVServerMessage?>? endAction) =>
            Call("/MessageService/SendAllianceReplay").Lost(static (error, status) =>
                $"(MessageManager: ShareAllianceReplay) {error} Response Code: {status}")
                .Field("allianceId", allianceId).Field("message", message).Field("battleId", battleId).Token()
                .Send(endAction);

    /// <summary>Marks a friend's messages as read.</summary>
    public void CheckUnreadPrivateMessage(int friendId, QVSDownloadCompletionHandler? handler = null)
    {
        var friends = UserManager.Instance.userFriends.FindAll(friend => friend.FriendUserId == friendId);
        friends.ForEach(static friend => friend.UnreadMessages = 0);
        UserManager.Instance.FriendNews++;
        if (friends.Count > 0) PostUpdateUnreadMessage(friendId, handler);
    }

    public void PostUpdateUnreadMessage(int toFriendId, QVSDownloadCompletionHandler? handler = null) =>
        Call("/MessageService/UpdateUnreadMessages", "UpdateUnreadMessage").With("toUserId", toFriendId).Post().Token()
            .Harmless().Failed(static failure =>
                AlertController.ShowAlert("Error".Translate(), failure.Message, isError: true)).Send(handler);

    /// <summary>Fetches the earlier messages of a channel, once. After a failure they can be asked for again.</summary>
    public void LoadChannel(ChatChannel channel, Action<QVSDownloadCompletionHandler> load)
    {
        if (!shouldLoadMessagesForChatChannel(channel)) return;
        pendingLoads.TryAdd(channel, []);
        failures.Remove(channel);
        load(new QVSDownloadCompletionHandler(Object, (message, success, code, source) =>
        {
            if (!success)
            {
                loadedChannels.Remove(channel);
                failures[channel] = message;
            }
            if (pendingLoads.Remove(channel, out var others))
                others.ForEach(other => other.Invoke(message, success, code, source));
        }));
    }

    /// <summary>Fetches the market's current offers, unless they are known.</summary>
    public void LoadMarket(QVSDownloadCompletionHandler loaded) => LoadChannel(ChatChannel.Market, mark =>
    {
        var both = Both(mark, loaded);
        if (FeatureManager.useAdvancedMarketFilters)
            ListActiveMarketplaceMessagesFromServerByCategory(MarketFilterItemCategory.All, type: 0, Rarity.None,
                CurrencyType.Unknown, itemDesignId: 0, myListingSearch: false, both, endAction: null);
        else ListActiveMarketplaceMessagesFromServerBySubType(ItemSubType.None, Rarity.None, CurrencyType.Unknown,
            itemDesignId: 0, myListingSearch: false, both, endAction: null);
    });

    // The home display fetches letters each time it is shown, to count unread ones. Only unknown ones are worth a call.
    // These three don't need the owner: the handler itself knows when its owner is gone.
    public void FetchInboxMessages(SceneObject owner, QVSDownloadCompletionHandler? handler) =>
        Fetch(ChatChannel.Inbox, handler, mark => ListSystemMessageFromServer(fromMessageId: 0, take: 10000, mark));

    /// <summary>
    /// Fetches the list of friends, unless it is known. It has the numbers of their unread messages.
    /// </summary>
    public void FetchPrivateMessages(SceneObject owner, QVSDownloadCompletionHandler? handler)
    {
        if (UserManager.Instance.userFriends.Count == 0) UserManager.Instance.GetFriends(handler);
        else handler?.Invoke("", success: true, ErrorCode.NoError, "");
    }

    public void FetchAnnouncementMessages(SceneObject owner, QVSDownloadCompletionHandler? handler)
    {
        if (UserManager.Instance.user.AllianceId != 0)
            Fetch(ChatChannel.Alliance, handler, ListAllianceMessagesFromServer);
        else handler?.Invoke("", success: true, ErrorCode.NoError, "");
    }

    private QVSDownloadCompletionHandler Both(QVSDownloadCompletionHandler first,
        QVSDownloadCompletionHandler? second) => new(Object, (message, success, code, source) =>
        {
            first.Invoke(message, success, code, source);
            second?.Invoke(message, success, code, source);
        });

    /// <summary>
    /// Fetches a channel, and calls the handler once its messages are there, even if another caller asked a moment
    /// before.
    /// </summary>
    private void Fetch(ChatChannel channel, QVSDownloadCompletionHandler? handler,
        Action<QVSDownloadCompletionHandler> load)
    {
        LoadChannel(channel, load);
        if (handler == null) return;
        if (pendingLoads.TryGetValue(channel, out var others)) others.Add(handler);
        else handler.Invoke("", success: true, ErrorCode.NoError, "");
    }

    /// <summary>
    /// Sends a message. The server's own copy of it comes back, often before it is pushed. A refusal is shown here,
    /// even if the caller is gone. The caller keeps the text.
    /// </summary>
    private void Say(string path, MessageRequestApi request, Action<QVServerMessage?>? done)
    {
        var before = NewestId;
        Call(path, "SendMessage").Json(request).Token().Harmless()
            .Read<QVMessage>("Message", message => AddNewMessage(message, isPusher: false)).Failed(failure =>
        {
            // A chat line that may have been lost is no reason to restart the game.
            if (failure.IsRefusal) AlertController.ShowRefusal(failure);
            else if (!WasSaid(request.Message ?? "", before))
                AlertController.ShowAlert("Error".Translate(), failure.Message, isError: true);
        }).Send(done);
    }

    /// <summary>
    /// Whether the words were sent and only the answer was lost: then they have been pushed, after the message with
    /// that id. Without this check, the player would be told of a failure and send them twice.
    /// </summary>
    public bool WasSaid(string words, int after) =>
        Conversations.SelectMany(static conversation => conversation.Values).Any(line => line.MessageId > after
            && line.UserId == UserManager.Instance.user.Id && Markup.Strip(line.MessageString) == words.Trim());

    private void ListOffers(ServerCall call, bool isFiltered, Rarity rarity, CurrencyType currency, int design,
        bool isOwn, QVSDownloadCompletionHandler? handler, Action<List<QVMessage>>? endAction)
    {
        isFiltered |= rarity != Rarity.None || currency != CurrencyType.Unknown || design != 0 || isOwn;
        call.With("rarity", rarity).With("currencyType", currency).With("itemDesignId", design)
            .With("userId", isOwn ? UserManager.Instance.user.Id : 0).Token().ReadList<QVMessage>("Messages", offers =>
            {
                if (isFiltered) endAction?.Invoke(offers);
                else AddMessages(offers, isPusher: false);
            }).Send(handler);
    }

    private ServerCall Lines(string path, string action = "DownloadMessages") =>
        Call(path, action).ReadList<QVMessage>("Messages", messages => AddMessages(messages, isPusher: false));
}
