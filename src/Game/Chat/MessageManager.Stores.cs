namespace Quorvane.Game;

/// <summary>All messages that the game keeps, by their ids. Panels show these very records.</summary>
public sealed partial class MessageManager
{
    /// <summary>Public messages in the player's language.</summary>
    public OrderedDictionary<int, QVMessage> publicMessageDict { get; } = [];
    public OrderedDictionary<int, QVMessage> globalMessageDict { get; } = [];
    public OrderedDictionary<int, QVMessage> allianceMessageDict { get; } = [];

    /// <summary>Private messages in both directions.</summary>
    public OrderedDictionary<int, QVMessage> privateMessageDict { get; } = [];
    public OrderedDictionary<int, QVMessage> marketMessageDict { get; } = [];
    public OrderedDictionary<int, QVMessage> inboxMessageDict { get; } = [];

    /// <summary>
    /// News of tournaments and missions. They are shown one by one
    /// before the player reaches the ship, and are in the inbox, too.
    /// </summary>
    public OrderedDictionary<int, QVMessage> importantMessageDict { get; } = [];

    /// <summary>The conversations in which players write.</summary>
    private OrderedDictionary<int, QVMessage>[] Conversations =>
        [publicMessageDict, globalMessageDict, allianceMessageDict, privateMessageDict];

    /// <summary>The id of the newest message by a player; 0 if there is none.</summary>
    public int NewestId => Conversations.SelectMany(static conversation => conversation.Keys).DefaultIfEmpty().Max();

    /// <summary>Channels whose earlier messages were asked for.</summary>
    public HashSet<ChatChannel> loadedChannels { get; } = [];

    /// <summary>Channels whose messages are being fetched, with the handlers waiting for them.</summary>
    private readonly Dictionary<ChatChannel, List<QVSDownloadCompletionHandler>> pendingLoads = [];

    /// <summary>Why channels weren't loaded when they were last asked for.</summary>
    private readonly Dictionary<ChatChannel, string> failures = [];

    public bool IsLoading(ChatChannel channel) => pendingLoads.ContainsKey(channel);
    public string? FailureOf(ChatChannel channel) => failures.GetValueOrDefault(channel);

    /// <summary>True the first time. After that the channel counts as loaded.</summary>
    public bool shouldLoadMessagesForChatChannel(ChatChannel channel) =>
        Enum.IsDefined(channel) && loadedChannels.Add(channel);

    public static void RemoveMessage(OrderedDictionary<int, QVMessage> store, int messageId) => store.Remove(messageId);

    /// <summary>Forgets all messages but the important ones, since another player may log in next.</summary>
    public void ClearAllMessages()
    {
        foreach (var type in new[]
            {
                MessageType.Public, MessageType.Global, MessageType.Private, MessageType.System, MessageType.Alliance,
                MessageType.Market
            })
            StoreOf(type).Clear();
        loadedChannels.Clear();
        failures.Clear();
    }

    public override void ClearData()
    {
        ClearAllMessages();
        importantMessageDict.Clear();
    }

    /// <summary>The messages of a type; empty for types that aren't kept.</summary>
    public OrderedDictionary<int, QVMessage> StoreOf(MessageType type) => type switch
    {
        MessageType.Public => publicMessageDict,
        MessageType.Global => globalMessageDict,
        MessageType.Private => privateMessageDict,
        MessageType.System => inboxMessageDict,
        MessageType.Alliance => allianceMessageDict,
        MessageType.Market => marketMessageDict,
        MessageType.Tournament or MessageType.Mission => importantMessageDict,
        _ => [],
    };

    /// <summary>Keeps a message. False if it was known: then the known record takes over its values.</summary>
    private bool Keep(ref QVMessage message)
    {
        var store = StoreOf(message.MessageType);
        if (store.TryAdd(message.MessageId, message)) return true;
        var held = store[message.MessageId];
        held.MapFrom(message);
        message = held;
        return false;
    }
}
