using System.Text.Json;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// What the server sends unasked: chat, inbox, events, changes to the player's records. There is one connection; it
/// reconnects by itself and joins its channels again. All of this runs on the main thread.
/// </summary>
public sealed partial class PusherManager : SingletonManager<PusherManager>
{
    private const string MessageEvent = "message";

    private readonly Dictionary<string, string> _channels = [];
    private PushConnection? _pusher;
    private string _joinedAs = "";

    public enum PusherChannelType
    {
        Public = 0, Alliance = 1, Market = 2, User = 3, Inbox = 4, Battle = 5, Catalog = 6, Task = 7
    }

    /// <summary>Raised for every event, in the order in which the server sent them.</summary>
    public Signal<PusherMessageObject> eventReceivedDelegate { get; } = new();

    /// <summary>Raised whenever the connection opens, closes or is retried.</summary>
    public Signal<PushState> eventPusherStateChanged { get; } = new();

    /// <summary>Raised when all wanted channels are joined: nothing that is said from now on is missed.</summary>
    public Signal eventChannelsJoined { get; } = new();

    public QVSPusherAuthorizer? PusherAuthorizer { get; private set; }

    /// <summary>Whether all wanted channels are joined.</summary>
    public bool HasJoinedAll => _pusher is { HasJoinedAll: true };

    /// <summary>Connects as the player who is logged in, and joins the channels that all players listen to.</summary>
    public void SetupPusher()
    {
        // Once it exists it hears all events.
        _ = MessageManager.Instance;
        if (PusherAuthorizer == null)
            PusherAuthorizer = new QVSPusherAuthorizer(Configuration.SSLServerURL, Login.AccessToken);
        else PusherAuthorizer.RefreshState(Configuration.SSLServerURL, Login.AccessToken);
        _pusher ??= new PushConnection(this, PusherAuthorizer, _channels.Keys);
        // The server has closed the channels of the previous login, so a new one joins them again. Otherwise they stay
        // open, and nothing is missed.
        PusherChannelType[] own = [PusherChannelType.Public, PusherChannelType.User, PusherChannelType.Alliance];
        var joinsAs = string.Join(' ', own.SelectMany(static type => Names(type, "")).Prepend(Login.AccessToken));
        if (joinsAs != _joinedAs) foreach (var type in own) UnsubscribeFromChannel(type);
        _joinedAs = joinsAs;
        SubscribeToPrimaryChannels();
        Connect();
    }

    public void Connect() => _pusher?.Open();

    /// <summary>Drops the connection for good: the next set-up makes another, perhaps to another server.</summary>
    public void ResetPusher()
    {
        DisconnectPusher();
        _pusher = null;
    }

    public void DisconnectPusher()
    {
        if (_pusher == null) return;
        Log.Info("Pusher: Forced Pusher Disconnecting");
        _pusher.Close();
    }

    /// <summary>Hands an event on. One that can't be read is reported and dropped.</summary>
    public void HandlePusherChannelEvent(string messageJson)
    {
        try
        {
            if (JsonSerializer.Deserialize<PusherMessageObject>(messageJson, Json.Wire) is { } news)
                eventReceivedDelegate.Raise(news);
        }
        catch (Exception e)
            when (e is JsonException or System.Xml.XmlException or ArgumentException or InvalidOperationException)
        {
            SharedManager.LogException(messageJson, e);
        }
    }

    internal void EventReceived(string eventName, string channel, string json)
    {
        if (_channels.TryGetValue(channel, out var wanted) && wanted == eventName) HandlePusherChannelEvent(json);
    }

    /// <summary>
    /// Forgets a channel that the server has refused, so that the next set-up can ask for it again, perhaps as another
    /// player.
    /// </summary>
    internal void Refused(string channel) => _channels.Remove(channel);

    internal void StateChanged(PushState state)
    {
        Log.Info("Pusher: Connection state changed: " + state);
        eventPusherStateChanged.Raise(state);
    }

    protected override void OnQuit() => ResetPusher();
}
