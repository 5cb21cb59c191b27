using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>News of tournaments and missions. They are shown one by one before the player reaches the ship, and lie in the inbox as well.</summary>
public sealed partial class MessageManager
{
    /// <summary>In the order in which they came.</summary>
    public OrderedDictionary<int, QVMessage> importantMessageDict { get; } = [];
    public OrderedDictionary<int, QVMessage> inboxMessageDict { get; } = [];

    /// <summary>A mission that nobody has asked for waits to be taken.</summary>
    public bool HasSurpriseMission => importantMessageDict.Values.Any(static message => message.MessageType != MessageType.Tournament && MissionOf(message) != null);

    /// <summary>The mission that a message offers, while it is to be had.</summary>
    public static MissionDesign? MissionOf(QVMessage message) =>
        message.MessageType == MessageType.Mission && int.TryParse(message.Argument, out var id) && MissionManager.GetMissionDesignById(id) is { IsAvailable: true } mission ? mission : null;

    public void Drop(QVMessage message)
    {
        importantMessageDict.Remove(message.MessageId);
        inboxMessageDict.Remove(message.MessageId);
    }

    /// <summary>The server never sends it again.</summary>
    public void ActionMessage(int messageId) => Later.Answer();

    private void Keep(QVMessage message)
    {
        if (importantMessageDict.TryAdd(message.MessageId, message)) inboxMessageDict[message.MessageId] = message;
    }
}
