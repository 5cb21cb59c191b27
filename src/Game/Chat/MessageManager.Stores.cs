using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Every message that the game holds, by its id. Panels show these very records.</summary>
public sealed partial class MessageManager
{
    /// <summary>What was said in the player's language.</summary>
    public OrderedDictionary<int, QVMessage> publicMessageDict { get; } = [];
    public OrderedDictionary<int, QVMessage> globalMessageDict { get; } = [];
    public OrderedDictionary<int, QVMessage> allianceMessageDict { get; } = [];

    /// <summary>In both directions.</summary>
    public OrderedDictionary<int, QVMessage> privateMessageDict { get; } = [];
    public OrderedDictionary<int, QVMessage> marketMessageDict { get; } = [];
    public OrderedDictionary<int, QVMessage> inboxMessageDict { get; } = [];

    /// <summary>News of tournaments and missions. They are shown one by one before the player reaches the ship, and lie in the inbox as well.</summary>
    public OrderedDictionary<int, QVMessage> importantMessageDict { get; } = [];

    /// <summary>Where players speak.</summary>
    private OrderedDictionary<int, QVMessage>[] Talks => [publicMessageDict, globalMessageDict, allianceMessageDict, privateMessageDict];

    /// <summary>Of all that players have said; 0 when nobody has.</summary>
    public int NewestId => Talks.SelectMany(static talk => talk.Keys).DefaultIfEmpty().Max();

    /// <summary>Those whose lines so far have been asked for.</summary>
    public HashSet<ChatChannel> loadedChannels { get; } = [];

    /// <summary>Those whose lines are on their way, with who waits for them.</summary>
    private readonly Dictionary<ChatChannel, List<QVSDownloadCompletionHandler>> underWay = [];

    public bool IsLoading(ChatChannel channel) => underWay.ContainsKey(channel);

    /// <summary>True once, then the channel counts as loaded.</summary>
    public bool shouldLoadMessagesForChatChannel(ChatChannel channel) => Enum.IsDefined(channel) && loadedChannels.Add(channel);

    public static void RemoveMessage(OrderedDictionary<int, QVMessage> store, int messageId) => store.Remove(messageId);

    /// <summary>Another player may log in next.</summary>
    public void ClearAllMessages()
    {
        foreach (var type in new[] { MessageType.Public, MessageType.Global, MessageType.Private, MessageType.System, MessageType.Alliance, MessageType.Market }) StoreOf(type).Clear();
        loadedChannels.Clear();
    }

    public override void ClearData()
    {
        ClearAllMessages();
        importantMessageDict.Clear();
    }

    /// <summary>Empty for kinds that aren't kept.</summary>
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

    /// <summary>False when it was there: then the held one has taken its values.</summary>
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
