using System.Text.Json;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Messages to players. Those who are connected hear them once the action is done.</summary>
internal sealed partial class Ask
{
    public List<PushedText> Pushed { get; private init; } = [];

    /// <summary>
    /// The accounts that a push reaches at this moment: members aboard a starbase through its account.
    /// </summary>
    public HashSet<int> Connected => channels.Players;

    /// <summary>Whether a player's game has joined a channel.</summary>
    public bool Hears(int player, string channel) => channels.Hears(player, channel);

    /// <summary>Saves everything done so far, even if the rest is refused, and tells connected players.</summary>
    public void Commit()
    {
        TellOthers();
        World.Commit();
        channels.Send(Pushed);
        Pushed.Clear();
    }

    /// <summary>
    /// Tells other players what has changed for them: this call has looked at them, and so settled what was due there.
    /// The answer goes only to its own player.
    /// </summary>
    private void TellOthers()
    {
        foreach (var other in others.Values)
        {
            other.TellOthers();
            TellMoved<QVTask>("Tasks");
            TellMoved<UserSeason>("Seasons");
            other.ToReport.Clear();

            void TellMoved<T>(string list) where T : QVObject
            {
                if (other.ToReport.OfType<T>().ToArray() is { Length: > 0 } moved)
                    Push(other.PlayerId, Change(other.PlayerId, list, moved));
            }
        }
    }

    /// <summary>Stores a message for a player and pushes it.</summary>
    public void Tell(int player, QVMessage message)
    {
        message.ToUserId = player;
        if (message.MessageDate == XmlValues.OriginDate) message.MessageDate = Now;
        World.Save(player, message);
        Push(player, message);
    }

    /// <summary>
    /// Pushes changed records to a player; no message is stored. The
    /// game takes those that one of its managers has registered for.
    /// </summary>
    public void TellChange(int player, params QVObject[] records) => Push(player, Change(player, "", records));

    /// <summary>Announces the change to everybody who listens to a channel: one push, however many they are.</summary>
    /// <param name="channel">Such as <see cref="ChannelNames.All"/>.</param>
    /// <param name="list">
    /// The element around the records, such as "StarSystemMarkers", or "" if they are sent bare.
    /// </param>
    public void TellChange(string channel, string list, params QVObject[] records) =>
        Push(channel, Change(player: 0, list, records));

    /// <summary>Announces the change to a fleet's members, including those aboard the starbase.</summary>
    /// <param name="list">As for other channels.</param>
    public void TellFleet(int fleet, string list, params QVObject[] records) =>
        Push(ChannelNames.Fleet(fleet), Change(player: 0, list, records, fleet));

    private static QVMessage Change(int player, string list, QVObject[] records, int fleet = 0)
    {
        var text = string.Concat(records.Select(record => Privacy.Seen(record, player, fleet).Serialize()));
        return new QVMessage
        {
            MessageType = MessageType.System, ActivityType = ActivityType.ModelUpdate, UserId = player,
            ToUserId = player,
            // Records travel as a text within a text.
            ActivityArgument = (list.Length == 0 ? text : $"<{list}>{text}</{list}>").Replace("\\", @"\\",
                StringComparison.Ordinal).Replace("\"", "\\\"", StringComparison.Ordinal),
        };
    }

    /// <param name="isLast">The game hears nothing more on the player's own channel until it joins that again.</param>
    /// <param name="endsFleet">The same message also ends what the game hears on the fleet's channel.</param>
    public void Push(int player, QVMessage message, bool isLast = false, bool endsFleet = false) =>
        Push(ChannelNames.Player(player), message, isLast, endsFleet);

    /// <summary>
    /// Pushes a message as it is now, to one channel. The game keeps no message without an id, so those for players get
    /// one.
    /// </summary>
    public void Push(string channel, QVMessage message, bool isLast = false, bool endsFleet = false)
    {
        if (message.MessageId == 0 && message.MessageType is not (MessageType.System or MessageType.Task))
            message.MessageId = World.NextId<QVMessage>();
        Pushed.Add(new PushedText(channel, JsonSerializer.Serialize(message, Game.Json.Wire), isLast, endsFleet));
    }
}
