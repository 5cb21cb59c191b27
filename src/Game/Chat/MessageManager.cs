namespace Quorvane.Game;

public sealed partial class MessageManager
{
    protected override void OnCreated()
    {
        PusherManager.Instance.eventReceivedDelegate.Add(this, HandlePusherMessage);
        PusherManager.Instance.eventPusherStateChanged.Add(this, NoteBreak);
        PusherManager.Instance.eventChannelsJoined.Add(this, OnChannelsJoined);
    }

    public void HandlePusherMessage(PusherMessageObject news)
    {
        if (news.pusherMessage is { } message) AddNewMessage(message, isPusher: true);
    }

    /// <summary>Registers for messages in replies, such as the goods of a purchase.</summary>
    public static void TrackMessages()
    {
        Received.Take("Message", static xml => ParseXMLMessage(xml, isPusher: true));
        Received.Take("Messages", static xml => ParseXMLMessages(xml));
    }

    public static void ParseXMLMessage(string xml, bool isPusher = false) =>
        Instance.AddNewMessage(QVObject.Deserialize<QVMessage>(xml), isPusher);
    public static void ParseXMLMessages(string xml, bool isPusher = false) =>
        Instance.AddMessages(QVObject.DeserializeList<QVMessage>(xml), isPusher);

    /// <summary>Takes over a new message, whether it was pushed or came with a reply.</summary>
    public void AddNewMessage(QVMessage? message, bool isPusher)
    {
        if (message == null) return;
        var isNews = AddToStore(ref message, isPusher);
        if (isPusher && message.IsReward) inboxMessageNotificationQueue.Enqueue(message);
        if (isNews) newMessageDelegate.Raise((message, isPusher));
    }

    private void AddMessages(List<QVMessage> messages, bool isPusher)
    {
        foreach (var message in messages) AddNewMessage(message, isPusher);
        if (messages.Count > 0) messagesUpdatedDelegate.Raise(messages[0].MessageType);
    }

    /// <summary>Files a message with the others of its type. False if it needn't be announced again.</summary>
    /// <param name="message">Becomes the known record if there is one, with the newest values.</param>
    private bool AddToStore(ref QVMessage message, bool isPusher)
    {
        if (message.MessageId <= 0)
        {
            TakeTask(message);
            return true;
        }
        switch (message.MessageType)
        {
            case MessageType.Public or MessageType.Global:
                return StoreOf(message.MessageType).TryAdd(message.MessageId, message);
            case MessageType.Private:
                if (!Keep(ref message)) return false;
                if (isPusher) AddUnread(message);
                return true;
            case MessageType.System when message.ActivityType is ActivityType.DeviceLogin or ActivityType.ModelUpdate:
                return true;
            // What the server takes back may be in the open inbox, and in the count beside it.
            case MessageType.System: return Keep(ref message) || message.ActivityType == ActivityType.Actioned;
            case MessageType.Alliance: return Keep(ref message) || message.ActivityType == ActivityType.Gift;
            case MessageType.Market:
                Keep(ref message);
                return true;
            case MessageType.Tournament or MessageType.Mission:
                importantMessageDict.TryAdd(message.MessageId, message);
                // A new login clears the inbox. Important messages are put back.
                inboxMessageDict.TryAdd(message.MessageId, importantMessageDict[message.MessageId]);
                return true;
            default: return true;
        }
    }

    private static void TakeTask(QVMessage message)
    {
        if (message is not
            {
                MessageType: MessageType.Task, ActivityType: ActivityType.ModelUpdate,
                ActivityArgument.Length: > 0
            })
            return;
        if (message.Argument == nameof(AllianceTask)) TaskManager.Instance.ParseAllianceTask(message.ActivityArgument);
        else TaskManager.Instance.ParseTaskDesign(message.ActivityArgument);
    }

    private static void AddUnread(QVMessage message)
    {
        var users = UserManager.Instance;
        if (message.ToUserId != users.user.Id) return;
        users.FriendNews++;
        foreach (var friend in users.userFriends.Where(friend => friend.FriendUserId == message.UserId))
        {
            friend.UnreadMessages++;
            friend.LastInteractionDate = SharedManager.CurrentTime();
        }
    }
}
