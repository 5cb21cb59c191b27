namespace Quorvane.Game;

public sealed partial class PusherManager
{
    public void SubscribeToPrimaryChannels()
    {
        foreach (var type in new[]
        {
            PusherChannelType.Public, PusherChannelType.User, PusherChannelType.Inbox, PusherChannelType.Alliance
        })
            SubscribeToChannel(type, MessageEvent);
    }

    /// <param name="channelArgument">The battle's id, for its channel.</param>
    public void SubscribeToChannel(PusherChannelType type, string eventName, string channelArgument = "")
    {
        foreach (var name in Names(type, channelArgument))
            SubscribeToChannel(name, eventName, type == PusherChannelType.User);
    }

    /// <summary>Does nothing for a channel that is joined already, so that each event comes once.</summary>
    /// <param name="isPrivate">Not needed: a private channel says so in its name.</param>
    public void SubscribeToChannel(string channelName, string eventName, bool isPrivate)
    {
        if (_pusher == null || !_channels.TryAdd(channelName, eventName)) return;
        _pusher.Join(channelName);
    }

    /// <summary>
    /// Leaves the type's channels, including channels of another language, a previous fleet or an earlier battle.
    /// </summary>
    public void UnsubscribeFromChannel(PusherChannelType type)
    {
        var prefix = type switch
        {
            PusherChannelType.Public => ChannelNames.OfLanguage,
            PusherChannelType.Alliance => ChannelNames.OfFleet,
            PusherChannelType.User => ChannelNames.OfPlayer,
            PusherChannelType.Battle => ChannelNames.OfBattle,
            _ => null,
        };
        var names = prefix == null
            ? Names(type, "")
            : _channels.Keys.Where(name => name.StartsWith(prefix, StringComparison.Ordinal));
        foreach (var name in names.ToArray()) UnsubscribeFromChannel(name);
    }

    public void UnsubscribeFromChannel(string channelName)
    {
        if (_channels.Remove(channelName)) UnsubscribeChannel(channelName);
    }

    /// <summary>Leaves a channel only on this connection. The next one joins it again if it is still wanted.</summary>
    public void UnsubscribeChannel(string channel) => _pusher?.Leave(channel);

    private static string[] Names(PusherChannelType type, string argument)
    {
        var user = UserManager.Instance.user;
        return type switch
        {
            PusherChannelType.Public => [Configuration.PublicChatChannelName, Configuration.GlobalChatChannel],
            // Candidates don't hear the fleet's channel yet.
            PusherChannelType.Alliance => user.AllianceId > 0 && user.AllianceMembership != AllianceMembership.Candidate
                ? [ChannelNames.Fleet(user.AllianceId)]
                : [],
            PusherChannelType.Market => [ChannelNames.Market],
            PusherChannelType.User => [ChannelNames.Player(user.Id)],
            PusherChannelType.Inbox => [ChannelNames.All],
            PusherChannelType.Battle => [ChannelNames.OfBattle + argument],
            PusherChannelType.Catalog => [ChannelNames.Catalog],
            PusherChannelType.Task => [ChannelNames.Task],
            _ => [],
        };
    }
}
